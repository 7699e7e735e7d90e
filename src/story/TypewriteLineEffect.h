#pragma once

#include "engine/core/Component.h"

#include <functional>
#include <string>
#include <vector>

class Label;
class ScrollView;
template <class T>
class TypeBuilder;

// Lets the text of its label appear line by line, on real time.
class TypewriteLineEffect : public Component
{
public:
    float fadeInTime = 0.5f;          // of each line; 0: it is there at once
    float delayNewLine = 0.2f;        // between the starts of two lines
    ScrollView* scrollView = nullptr; // in which the text lies, or null
    bool keepFullDimensions = false;  // it scrolls through the whole text from the beginning
    std::function<void()> onFinished;

    void ResetToBeginning();  // the text that was appearing, or the label's own
    void ResetToBeginning2(); // the label's own, also where another one was still appearing
    void Finish();            // all of it is there
    bool isActive() const { return mActive; }

    void OnEnable() override;
    void OnDisable() override { Finish(); }
    void Update() override;
    static void Describe(TypeBuilder<TypewriteLineEffect>& type);

private:
    struct FadeEntry
    {
        std::size_t index;
        float alpha;
    };

    void TakeText(const Label& label);
    bool StartLines(double now); // true: at least one
    void FadeLines(float seconds);
    void WriteLines(Label& label) const;
    void FitScrollView() const;
    void End();

    std::string mFullText;
    std::vector<std::string> textLineList;
    std::vector<FadeEntry> mFade;
    std::size_t mCurrentLine = 0; // the next to start
    double mNextLine = 0;         // when it may; 0: now
    bool mReset = true, mActive = false;
};
