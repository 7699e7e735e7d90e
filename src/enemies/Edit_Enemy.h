#pragma once

#include "engine/core/Component.h"

#include <string>

// A mark that a developer puts where a foe is to stand. When the scene starts, all of them write their places into the
// log, a line each, ready for the table, and vanish.
class Edit_Enemy : public Component
{
public:
    void OnCreate() override;

private:
    static inline std::string logString; // what hasn't been written yet
};
