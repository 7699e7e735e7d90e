#include "framework/Localize.h"

#include "engine/core/Engine.h"
#include "engine/draw/Glyphs.h"
#include "engine/scene/Layout.h"
#include "engine/ui/Label.h"
#include "gamedata/GameDataManager.h"

#include <algorithm>
#include <array>

// In the order of eLanguages
static constexpr std::size_t kLanguages = 4;
static constexpr std::array<std::string_view, kLanguages> kNames{"Korean", "English", "Japanese", "Chinese_Simplified"};
static constexpr std::array<std::string_view, kLanguages> kCodes{"ko", "en", "ja", "zh"};

static eLanguages FindIn(const std::array<std::string_view, kLanguages>& list, std::string_view word)
{
    const auto found = std::find(list.begin(), list.end(), word);
    return found == list.end() ? eLanguages::ENGLISH : static_cast<eLanguages>(found - list.begin());
}

std::string_view LanguageName(eLanguages language) { return kNames.at(static_cast<std::size_t>(language)); }
eLanguages LanguageNamed(std::string_view name) { return FindIn(kNames, name); }

eLanguages LanguageAtStart()
{
    const std::string chosen = GameSettings().GetText("Language");
    return chosen.empty() ? FindIn(kCodes, SystemLanguage()) : LanguageNamed(chosen);
}

static eLanguages Selected() { return GameDataManager::Instance().selectLanguage; }

void ChangeLanguage(eLanguages language)
{
    GameDataManager::Instance().selectLanguage = language;
    SetGlyphLanguage(kCodes.at(static_cast<std::size_t>(language)));
    Layouts::RefreshTexts();
}

void SetBoldForLanguage(Label& label)
{
    label.SetBold(Selected() == eLanguages::KOREAN || Selected() == eLanguages::ENGLISH);
}

// Captions are in the language table under their English words. What the code of a window writes itself starts empty.
static std::string CaptionOf(std::string_view layout, std::string_view widget, std::string_view sample)
{
    const GameDataManager& data = GameDataManager::Instance();
    if (data.languageDict.contains(sample))
        return data.CheckAndSetLanguageStr(sample);
    const ComponentType* type = FindComponentType(layout);
    return type && type->Field(widget.substr(0, widget.find('['))) ? std::string() : std::string(sample);
}

void TranslateLayouts() { Layouts::SetTextSource(CaptionOf); }

// ---- Localize_Gameobject -----------------------------------------------------------------------------------------

void Localize_Gameobject::Refresh()
{
    if (prevLanguage == Selected())
        return;
    prevLanguage = Selected();
    const std::array<const std::vector<Object*>*, kLanguages> lists{&koreanList, &englishList, &japaneseList,
                                                                    &chinese_SimplifiedList};
    const auto* shown = lists.at(static_cast<std::size_t>(*prevLanguage));
    for (const auto* list : lists)
        if (list != shown)
            for (Object* other : *list)
                other->SetActive(false);
    for (Object* own : *shown) // some may be made for several languages
        own->SetActive(true);
}

void Localize_Gameobject::Describe(TypeBuilder<Localize_Gameobject>& type)
{
    FIELDS(type, koreanList, englishList, japaneseList, chinese_SimplifiedList);
}

// ---- Localize_NGUIFont -------------------------------------------------------------------------------------------

void Localize_NGUIFont::OnCreate()
{
    if (!label)
        label = object->Get<Label>();
    if (!label)
        return SetEnabled(false);
    for (float* size : {&koreanFontSize, &englishFontSize, &japaneseFontSize, &chineseSimplifiedFontSize})
        if (*size <= 0)
            *size = label->FontSize();
    for (float* scale : {&koreanXScale, &englishXScale, &japaneseXScale, &chineseSimplifiedXScale})
        if (*scale == 0)
            *scale = object->LocalScale().x;
}

void Localize_NGUIFont::Refresh()
{
    if (!label)
        return;
    const std::array<float, kLanguages> sizes{koreanFontSize, englishFontSize, japaneseFontSize,
                                              chineseSimplifiedFontSize};
    const std::array<float, kLanguages> scales{koreanXScale, englishXScale, japaneseXScale, chineseSimplifiedXScale};
    const auto language = static_cast<std::size_t>(Selected());
    const Vec3 scale = object->LocalScale();
    if (label->FontSize() != sizes.at(language))
        label->SetFontSize(sizes.at(language));
    if (scale.x != scales.at(language))
        object->SetLocalScale({scales.at(language), scale.y, scale.z});
}

void Localize_NGUIFont::Describe(TypeBuilder<Localize_NGUIFont>& type)
{
    FIELDS(type, koreanFontSize, englishFontSize, japaneseFontSize, chineseSimplifiedFontSize, koreanXScale,
           englishXScale, japaneseXScale, chineseSimplifiedXScale, label);
}
