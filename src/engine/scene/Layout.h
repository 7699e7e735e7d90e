#pragma once

#include "engine/core/Object.h"

#include <functional>
#include <string>
#include <string_view>
#include <vector>

class World;

// The layouts of content/scenes/: one file for each window, screen or element, in the form that
// tools/art/screens/README.md describes. They are read as they are.
namespace Layouts {

// Builds the widgets of a layout below a new object, with the component of its class if that is known. Widgets are
// bound to the component's fields and buttons to its handlers by name. Without a parent it stands on the canvas. Null,
// with a log line, without a file.
Object* Build(std::string_view name, Object* parent = nullptr);
bool Exists(std::string_view name);

// Applies one of the layout's named states, as the pictures show them; none: the layout as it is.
bool ShowState(Object& root, std::string_view state);

// Shows the sample texts: for the gallery and for pictures.
void ShowSamples(Object& root);

// The layout as its picture shows it: in a state, with sample texts, over what its file names behind it. A still one
// doesn't move by itself.
Object* BuildPicture(std::string_view name, std::string_view state = {}, bool isStill = true);
std::vector<std::string> States(std::string_view name);

// The texts of labels that no code writes are asked for by layout and widget; the sample is what the pictures show.
// Without a source they stay empty.
using TextSource =
    std::function<std::string(std::string_view layout, std::string_view widget, std::string_view sample)>;
void SetTextSource(TextSource source);
void RefreshTexts(); // after a change of the language: all those that code hasn't written over
std::string TextOf(std::string_view layout, std::string_view widget, std::string_view sample);

// Everything that a file leaves out or misspells, with file and widget. Empty: all is well. A class that isn't
// registered is no fault.
std::vector<std::string> Check(std::string_view name);

std::vector<std::string> Names();
void Reread(); // the files as they are now; what is built stays

// Templates and scenes come from these files. A scene file lists the layouts that the scene is made of:
// content/scenes/ingame.scene.json = {"scene": "ingame", "parts": ["GameProcess", "WindowMessageBox"]}
void Connect(World& world);
} // namespace Layouts
