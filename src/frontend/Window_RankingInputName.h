#pragma once

#include "framework/BaseWindow.h"
#include "persistence/RankingData.h"

class Label;
class TextInput;

// The name under which the best journey enters the ranking. It is sent in two steps, and counts as registered after
// both.
class Window_RankingInputName : public BaseWindow<Window_RankingInputName>
{
public:
    static bool CheckAndRegsiterRanking(); // opens it, if there is something to register
    static std::string OfferedName();      // the last one, if it may be written in this language

    void Show(const RankingData& record);
    void Hide();
    void OnClick();
    void OnClick_SendCancel();
    bool OnBackKey() override;
    static void Describe(TypeBuilder<Window_RankingInputName>& type);

    Label *label_Score = nullptr, *caption = nullptr;
    TextInput* input_Name = nullptr;
    Object* sending = nullptr; // covers the window meanwhile
    RankingData data;

private:
    void PointAtCaption();
    static void NoteRegistered();
    void EndAttempt(int ended, bool isRegistered);
    void TellRegistered();
    void Failed();

    int attempt = 0; // the newest one; called off, it is none
};
