#pragma once

#include "engine/core/Component.h"

#include <vector>

class Sprite;
template <class T>
class TypeBuilder;

// How far the run has come: a lantern on a bar, with a mark for each chapter.
class ChapterGauge : public Component
{
public:
    void Show(int chapter, int maxChapter);
    static float Value(int chapter, int maxChapter);

    Sprite* fill = nullptr;
    Object* thumb = nullptr;
    std::vector<Sprite*> dots;

    static void Describe(TypeBuilder<ChapterGauge>& type);
};
