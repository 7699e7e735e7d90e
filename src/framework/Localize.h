#pragma once

#include "engine/core/Component.h"
#include "gamedata/Languages.h"

#include <optional>
#include <string_view>
#include <vector>

class Label;
template <class T>
class TypeBuilder;

// How settings and files name a language: "Korean", "English", "Japanese", "Chinese_Simplified".
std::string_view LanguageName(eLanguages language);
eLanguages LanguageNamed(std::string_view name); // English for any other name

eLanguages LanguageAtStart(); // the player's choice, else the system's

// Makes a language that of the whole game: its texts, its way of writing, and what the layouts on the screen show.
void ChangeLanguage(eLanguages language);

// Bold letters in Korean and English. The signs of Japanese and Chinese are dense enough.
void SetBoldForLanguage(Label& label);

// From now on layouts show their captions in the game's language.
void TranslateLayouts();

// Shows the objects that were made for the selected language, and hides those for the others.
class Localize_Gameobject : public Component
{
public:
    std::vector<Object*> koreanList, englishList, japaneseList, chinese_SimplifiedList;

    void Refresh();
    void OnEnable() override { Refresh(); }
    void Update() override { Refresh(); }
    static void Describe(TypeBuilder<Localize_Gameobject>& type);

private:
    std::optional<eLanguages> prevLanguage;
};

// Gives a label a font size and a width in each language. 0 stands for what the label had at first.
class Localize_NGUIFont : public Component
{
public:
    float koreanFontSize = 0, englishFontSize = 0, japaneseFontSize = 0, chineseSimplifiedFontSize = 0;
    float koreanXScale = 0, englishXScale = 0, japaneseXScale = 0, chineseSimplifiedXScale = 0;
    Label* label = nullptr; // that of its object if none is given

    void Refresh();
    void OnCreate() override;
    void OnEnable() override { Refresh(); }
    void Update() override { Refresh(); }
    static void Describe(TypeBuilder<Localize_NGUIFont>& type);
};
