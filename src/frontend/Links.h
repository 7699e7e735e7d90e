#pragma once

#include <string>
#include <string_view>
#include <vector>

class Object;

// Addresses outside of the game stand among its texts. A text that is missing or empty switches off what leads there.
std::string AddressOf(std::string_view key);

// Of a row of equal buttons those that lead somewhere are shown, in its middle.
struct LinkButton
{
    Object* button;
    bool isShown;
};
void ShowRow(const std::vector<LinkButton>& row, float distance);
