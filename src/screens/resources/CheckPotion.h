#pragma once

#include "engine/core/Component.h"

#include <optional>
#include <string>

template <class T>
class TypeBuilder;

// What something costs in potions, on its object's label; in a colour of its own while the run has fewer.
class CheckPotion : public Component
{
public:
    int checkCount = 1;
    std::string colorText = "dd3333";
    bool viewMinus = false;
    Object *ableViewObject = nullptr, *disableViewObject = nullptr; // shown while there are enough, and while not

    void Update() override;
    void OnDisable() override { prevCheckCount.reset(); }
    static void Describe(TypeBuilder<CheckPotion>& type);

private:
    std::optional<int> prevCheckCount; // the run's potions when it was written
};
