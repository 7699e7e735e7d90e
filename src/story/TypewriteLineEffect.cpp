/*
 * Lets a label's text appear by writing all of it again with an alpha code before each line, so
 * that lines not yet due are present but transparent. A reset only marks the effect; the next
 * Update takes the label's text, starts the lines that are due, raises their alpha and writes the
 * label. When all lines have started and none is fading, Finish puts the text back without codes
 * and calls onFinished.
 */
#include "story/TypewriteLineEffect.h"

#include "engine/core/Clock.h"
#include "engine/core/Text.h"
#include "engine/core/Type.h"
#include "engine/ui/Label.h"
#include "engine/ui/Lists.h"

#include <algorithm>
#include <cmath>
#include <cstdio>

void TypewriteLineEffect::OnEnable() { mReset = mActive = true; }

void TypewriteLineEffect::ResetToBeginning()
{
    // An unfinished effect first gives the label its full text back, or TakeText would start from
    // one with alpha codes in it. If it was active, onFinished is called on the way.
    Finish();
    mReset = mActive = true;
    Update();
}

void TypewriteLineEffect::ResetToBeginning2()
{
    mReset = true; // so the text that was appearing is left alone
    ResetToBeginning();
}

void TypewriteLineEffect::Finish()
{
    if (!mActive)
        return;
    // While a reset is pending, mFullText is still the earlier text and must not overwrite the
    // label's new one.
    if (auto* label = object->Get<Label>(); label && !mReset)
        label->SetText(mFullText);
    End();
}

void TypewriteLineEffect::FitScrollView() const
{
    if (keepFullDimensions && scrollView)
        scrollView->UpdatePosition();
}

void TypewriteLineEffect::End()
{
    // Cleared before onFinished is called, so that the callback can start the effect again.
    mActive = false;
    mFade.clear();
    FitScrollView();
    if (onFinished)
        onFinished();
}

void TypewriteLineEffect::Update()
{
    auto* label = object->Get<Label>();
    if (!mActive || !label)
        return;
    if (mReset)
        TakeText(*label);
    if (mFullText.empty())
        return;
    // Asked before new lines start, so the label is written only in frames where a line starts or
    // was already fading.
    const bool isChanged = !mFade.empty();
    if (StartLines(RealTime()) || isChanged)
    {
        FadeLines(UnscaledFrameTime());
        WriteLines(*label);
    }
    if (mCurrentLine == textLineList.size() && mFade.empty())
        Finish();
}

void TypewriteLineEffect::TakeText(const Label& label)
{
    mReset = false;
    mFullText = label.ProcessedText();
    mFade.clear();
    mNextLine = 0;
    textLineList = Split(mFullText, "\n");
    const auto written = std::ranges::find_if(textLineList, [](const std::string& line) { return !line.empty(); });
    mCurrentLine = static_cast<std::size_t>(std::max<std::ptrdiff_t>(written - textLineList.begin() - 1, 0));
    FitScrollView();
}

bool TypewriteLineEffect::StartLines(double now)
{
    const std::size_t before = mCurrentLine;
    while (mCurrentLine < textLineList.size() && mNextLine <= now)
    {
        // Without a fade time nothing enters mFade, so FadeLines never divides by that 0.
        if (fadeInTime > 0)
            mFade.push_back({mCurrentLine, 0});
        ++mCurrentLine;
        // Counts from the planned time, not from the frame. With a delay of 0.2 and a first line
        // at 10.0, a frame at 10.5 starts the lines due at 10.2 and 10.4 together.
        mNextLine = (mNextLine == 0 ? now : mNextLine) + delayNewLine;
    }
    return mCurrentLine != before;
}

void TypewriteLineEffect::FadeLines(float seconds)
{
    for (FadeEntry& line : mFade)
        line.alpha += seconds / fadeInTime;
    // A line that has left mFade and lies before mCurrentLine is written with alpha 1.
    std::erase_if(mFade, [](const FadeEntry& line) { return line.alpha >= 1; });
}

void TypewriteLineEffect::WriteLines(Label& label) const
{
    std::string written;
    for (std::size_t i = 0; i < textLineList.size(); ++i)
    {
        const auto fading = std::ranges::find(mFade, i, &FadeEntry::index);
        const float alpha = fading != mFade.end() ? fading->alpha : i < mCurrentLine ? 1.0f : 0.0f;
        char code[8];
        // An alpha of 0.5 gives 127.5, rounded to 128, and so "[80]".
        std::snprintf(code, sizeof code, "[%02X]", static_cast<unsigned>(std::lround(alpha * 255)));
        written += (i > 0 ? "\n" : "") + (code + textLineList[i]);
    }
    label.SetText(written);
}

void TypewriteLineEffect::Describe(TypeBuilder<TypewriteLineEffect>& type)
{
    FIELDS(type, fadeInTime, delayNewLine, scrollView, keepFullDimensions);
}
