#pragma once

#include "framework/BaseWindow.h"

class Label;

// The benchmark: a short battle on its own measures the frame rate, and chooses the graphics settings.
class WindowSpeedCheck : public BaseWindow<WindowSpeedCheck>
{
public:
    void Show();
    void Hide();
    bool OnBackKey() override;
    static void Describe(TypeBuilder<WindowSpeedCheck>& type);

    Label *label_Start = nullptr, *label_Progress = nullptr, *label_End = nullptr;
    Object* button_Hide = nullptr; // shown when it is done

private:
    Routine coCheck();
    static void StartBattle();
    void Measure();
    void Choose();
    void ShowLabels(const Label* one, const Label* other = nullptr) const;

    float accum = 0; // of the frame rates measured
    int frames = 0;  // how many
};
