#pragma once

#include "framework/BaseWindow.h"

class Label;

// Tells the player at a camp that his run is being saved. The camp waits until it is gone. It steps back while anything
// else is asked or told.
class Window_Autosave : public BaseWindow<Window_Autosave>
{
public:
    void Show_Ready(); // announces it; Show or Hide must follow
    void Show(bool onlyProcess);
    void Hide();

    void Update() override;
    static void Describe(TypeBuilder<Window_Autosave>& type);

    Label* textMsg = nullptr;

private:
    Routine SaveAndHide(bool onlyProcess); // the camp's snapshot, else a new one
};
