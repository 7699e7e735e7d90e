#pragma once

#include "framework/BaseWindow.h"

// Why the game stores data, before a phone asks its owner.
class WindowPermission : public BaseWindow<WindowPermission>
{
public:
    void Show() { object->SetActive(true); }
    void Hide() { object->SetActive(false); }
    static void Describe(TypeBuilder<WindowPermission>& type) { HANDLERS(type, Hide); }
};
