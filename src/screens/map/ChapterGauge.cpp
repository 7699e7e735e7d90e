#include "screens/map/ChapterGauge.h"

#include "engine/core/Type.h"
#include "engine/ui/Sprite.h"

#include <algorithm>

// 1 at the beginning, 0 at the end. The marks of a long run don't stand at equal distances.
float ChapterGauge::Value(int chapter, int maxChapter)
{
    constexpr float kOfSeven[] = {1, 0.84f, 0.68f, 0.517f, 0.358f, 0.197f, 0.036f};
    if (maxChapter == 7)
        return kOfSeven[std::clamp(chapter, 1, 7) - 1];
    return maxChapter > 1 ? 1 - Clamp01(static_cast<float>(chapter - 1) / static_cast<float>(maxChapter - 1)) : 1;
}

void ChapterGauge::Show(int chapter, int maxChapter)
{
    const float length = object->Get<Widget>()->Size().x - 10; // between the ends of its frame
    auto placeOf = [&](int which) { return length * (0.5f - Value(which, maxChapter)); };
    const float here = placeOf(chapter);
    thumb->SetLocalX(here);
    fill->SetWidth(here + length / 2);
    fill->object->SetLocalX((here - length / 2) / 2);
    for (int i = 0; i < static_cast<int>(dots.size()); ++i)
    {
        Sprite& dot = *dots[static_cast<std::size_t>(i)];
        dot.object->SetActive(i < maxChapter);
        dot.object->SetLocalX(placeOf(i + 1));
        dot.SetPicture(i < chapter ? "page-dot-on" : "page-dot");
    }
}

void ChapterGauge::Describe(TypeBuilder<ChapterGauge>& type) { FIELDS(type, fill, thumb, dots); }
