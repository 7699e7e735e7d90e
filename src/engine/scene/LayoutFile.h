#pragma once

#include "engine/core/Colour.h"
#include "engine/core/Vector.h"

#include <memory>
#include <nlohmann/json.hpp>
#include <string>
#include <string_view>
#include <vector>

using Json = nlohmann::json;

// One file of content/scenes/, as it was read. Whatever is missing in it or of the wrong kind reads as its default: the
// checker names such places, the game goes on.
struct LayoutFile
{
    std::string name;
    std::string className; // whose widgets these are
    Json content;          // an object with a list "widgets", whatever the file holds
    std::string fault;     // why it can't be read

    const Json& Widgets() const { return content["widgets"]; }
};

// Null if there is no such file. Layouts that only stand behind others lie in behind/.
std::shared_ptr<const LayoutFile> FindLayout(std::string_view name);
void ForgetLayouts(); // the next FindLayout reads the files anew

// The widget's fields after some of them are changed, as states and templates do.
Json Changed(const Json& widget, const Json& changes);

// Reading with defaults
const Json* Member(const Json& json, const char* key); // null if absent
float ReadNumber(const Json& json, const char* key, float otherwise = 0);
bool ReadFlag(const Json& json, const char* key, bool otherwise = false);
std::string ReadText(const Json& json, const char* key, std::string_view otherwise = "");
Vec2 ReadPair(const Json& json, const char* key, Vec2 otherwise = {});
Colour ReadColour(const Json& json, const char* key, Colour otherwise = {});
std::vector<std::string> ReadNames(const Json& json, const char* key); // a text, "A+B" or a list
