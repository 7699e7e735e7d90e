#pragma once

#include <string>
#include <vector>

class PlayData_Area;

// The map of an area in lines of text, one for each site of the main route: the side routes upwards on its left, those
// downwards on its right.
class AreaText
{
public:
    explicit AreaText(const PlayData_Area& area);
    std::string Picture() const;

    // To the engine log and the play log, if that is kept
    static void TextViewArea(const PlayData_Area& area);

private:
    struct Row
    {
        std::string up, site, down;
    };
    std::vector<Row> rows;
};
