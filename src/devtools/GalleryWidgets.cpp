/*
 * Fills a screen of sample widgets with life: a list of 1000 numbered rows, a slider that drives
 * two gauges, a story text that starts over after each run, and a label that shows what was
 * clicked last.
 */
#include "devtools/GalleryWidgets.h"

#include "engine/core/Engine.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Lists.h"

void GalleryWidgets::OnStart()
{
    list->onRefresh = [](Object& row, int index) {
        auto* label = row.GetInChildren<Label>();
        label->SetWidth(280);
        label->SetText(Format("Line {0} of a thousand", index + 1));
    };
    list->onClick = [this](Object&, int index) { label_Clicked->SetText(Format("Line {0}", index + 1)); };
    list->SetCount(1000);
    story->onFinished = [this] { DelayedCall(2, [this] { story->ResetToBeginning(); }, {.owner = object}); };
    story->ResetToBeginning();
}

void GalleryWidgets::OnClick(Object& sender) { label_Clicked->SetText(sender.Name()); }

void GalleryWidgets::OnSlide()
{
    gauge->SetValue(slider->Value());
    cells->SetValue(slider->Value());
}

void GalleryWidgets::Describe(TypeBuilder<GalleryWidgets>& type)
{
    FIELDS(type, list, slider, gauge, cells, story, label_Clicked);
    HANDLERS(type, OnClick, OnSlide);
}
