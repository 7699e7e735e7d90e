#pragma once

#include "engine/core/Component.h"

template <class T>
class TypeBuilder;

// A portrait in the score window: a click tells more of that soldier.
class CheckClickUnit : public Component
{
public:
    void OnClick();
    static void Describe(TypeBuilder<CheckClickUnit>& type);
};
