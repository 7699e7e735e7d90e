/*
 * The widget pointers start as null and are listed in Describe; OnStart, OnClick and OnSlide use
 * them without a check, so they must be set before those run.
 */
#pragma once

#include "engine/core/Component.h"

class Gauge;
class Label;
class RecyclingList;
class Slider;
class TypewriterEffect;
template <class T>
class TypeBuilder;

// One of each kind of widget, all alive.
class GalleryWidgets : public Component
{
public:
    RecyclingList* list = nullptr;
    Slider* slider = nullptr;
    Gauge *gauge = nullptr, *cells = nullptr;
    TypewriterEffect* story = nullptr;
    Label* label_Clicked = nullptr;

    void OnStart() override;
    void OnClick(Object& sender);
    void OnSlide();
    static void Describe(TypeBuilder<GalleryWidgets>& type);
};
