#pragma once

#include "engine/core/Object.h"

#include <filesystem>
#include <string>
#include <string_view>
#include <vector>

// The layouts of content/scenes/: one file for each window, screen or element, in the form that
// tools/art/screens/README.md describes. They are read as they are.
namespace Layouts {

// Builds the widgets of a layout below a new object, with the component of its class if that is known. Widgets are
// bound to the component's fields and buttons to its handlers by name. Null, with a log line, without a file.
Object* Build(std::string_view name, Object* parent);

// Applies one of the layout's named states, as the pictures show them.
bool ShowState(Object& root, std::string_view state);

// Shows the sample texts: for the gallery and for pictures.
void ShowSamples(Object& root);

// Everything that a file leaves out or misspells, with file and widget. Empty: all is well.
std::vector<std::string> Check(std::string_view name);

std::vector<std::string> Names();
} // namespace Layouts
