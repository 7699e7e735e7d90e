#pragma once

#include "engine/core/Vector.h"
#include "story/StoryScene.h"

#include <optional>
#include <string>
#include <string_view>

// The text of a passage: where it stands by its length, and how it appears.
class StoryPage
{
public:
    explicit StoryPage(StoryScene& scene) : scene(scene) {}

    void OnStart();     // takes over what the layout says about the typewriters
    void SetSizeInit(); // sizes and fonts of the language
    void SetText(const std::string& text);
    int LineCount() const;

    // Over the map, or with the panels of the result and of a soldier around it. A text that its story has placed stays
    // where it is.
    void Place(bool overMap, bool showsUnit, bool isPlaced);
    void FitBoards(); // behind the text, from above it down to the edge of the screen

    // The text begins to appear. The buttons wait until most of it is there.
    struct Reveal
    {
        float delay = 0, step = 0, duration = 0;
    };
    Reveal StartTypewriter();
    void StopTypewriters();

    // What stories change
    void SetTextScroll(int charsPerSec, float fadeInTime, float delayOnNewLine);
    void SetTextLineScroll(float fadeInTime, float delayOnNewLine);
    void SetTextPos(int x, int y, std::string_view pivot);

private:
    void PlaceAlone(int lines, bool showsUnit);
    void PlaceWithResult(int lines, bool showsUnit);
    void PutResultOffText(bool overMap);

    StoryScene& scene;
    std::optional<Vec2> usualPivot; // of the text, while a story has placed it
    bool enableTypeWriteEffect = false, enableTypeWriteLineEffect = false;
    int typeWriteEffect_CharsPerSecond = 0;
    float typeWriteEffect_FadeInTime = 0, typeWriteEffect_DelayOnPeriod = 0, typeWriteEffect_DelayOnNewLine = 0;
    float typeWriteLineEffect_FadeInTime = 0, typeWriteLineEffect_DelayOnNewLine = 0;
};
