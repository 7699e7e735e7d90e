#include "story/StoryPage.h"

#include "engine/core/Text.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "gamedata/GameDataManager.h"
#include "screens/ResultAllGood.h"
#include "story/TypewriteLineEffect.h"

#include <algorithm>
#include <charconv>
#include <utility>

void StoryPage::OnStart()
{
    enableTypeWriteEffect = scene.typewriterEffect->IsEnabled();
    typeWriteEffect_CharsPerSecond = static_cast<int>(scene.typewriterEffect->charactersPerSecond);
    typeWriteEffect_FadeInTime = scene.typewriterEffect->fadeIn;
    typeWriteEffect_DelayOnPeriod = scene.typewriterEffect->delayOnPeriod;
    typeWriteEffect_DelayOnNewLine = scene.typewriterEffect->delayOnNewLine;
    enableTypeWriteLineEffect = scene.typewriterLineEffect->IsEnabled();
    typeWriteLineEffect_FadeInTime = scene.typewriterLineEffect->fadeInTime;
    typeWriteLineEffect_DelayOnNewLine = scene.typewriterLineEffect->delayNewLine;
}

// A number that the texts of a language hold for its letters.
template <class Number>
static float NumberOfLanguage(std::string_view key, Number usual)
{
    const std::string text = GameDataManager::Instance().GetLanguageText(key, false, true);
    const std::string_view written = Trim(text);
    Number number{};
    const auto [end, fault] = std::from_chars(written.data(), written.data() + written.size(), number);
    const bool isNumber = fault == std::errc{} && end == written.data() + written.size();
    return static_cast<float>(isNumber ? number : usual);
}

static float TextX() { return NumberOfLanguage("se_context_x", -256); }

void StoryPage::SetSizeInit()
{
    const float spacingX = NumberOfLanguage("se_context_fontspacingx", 0.4f);
    for (Label* label : {scene.label_content, scene.label_content2, scene.label_content_Lockpick})
    {
        label->SetWidth(NumberOfLanguage("se_context_maxwidth", 526));
        label->SetFontSize(NumberOfLanguage("se_context_fontsize", 32));
        label->SetLetterSpacing(spacingX);
        label->SetLineSpacing(NumberOfLanguage("se_context_fontspacingy", 34.0f));
    }
    for (Label* label : {scene.label_content, scene.label_content2})
        label->object->SetLocalX(TextX());
    for (Label* label : scene.label_buttons)
    {
        label->SetLetterSpacing(spacingX);
        label->SetFontSize(NumberOfLanguage("se_button_fontsize", 32));
    }
    scene.label_infoUnitName->SetFontSize(NumberOfLanguage("se_unitname_fontsize", 36));
}

void StoryPage::SetText(const std::string& text)
{
    constexpr float kMostLines = 6, kMostOverMap = 4;
    StopTypewriters();
    for (Label* label : {scene.label_content, scene.label_content2, scene.label_content_Lockpick})
    {
        const float most = label == scene.label_content2 ? kMostOverMap : kMostLines;
        label->SetText(text);
        label->SetHeight(most * (label->FontSize() + label->LineSpacing()));
        label->SetHeight(label->PrintedHeight());
    }
}

int StoryPage::LineCount() const { return scene.label_content->Text().empty() ? 0 : scene.label_content->LineCount(); }

void StoryPage::Place(bool overMap, bool showsUnit, bool isPlaced)
{
    constexpr int kMostWithResult = 6;
    const int lines = LineCount();
    if (!isPlaced && usualPivot) // an earlier passage had a place of its own
    {
        scene.label_content->SetPivot(*std::exchange(usualPivot, std::nullopt));
        scene.label_content->object->SetLocalX(TextX());
    }
    const bool hasResult = scene.resultAllGood->object->IsActive();
    if (!isPlaced && overMap)
        scene.label_content2->object->SetLocalY(lines < 4 ? -252 : -222);
    else if (!isPlaced && hasResult && lines <= kMostWithResult)
        return PlaceWithResult(lines, showsUnit);
    else if (!isPlaced)
        PlaceAlone(lines, showsUnit);
    if (hasResult)
        PutResultOffText(overMap);
}

// What was won and lost covers no text: it lies below it, or over the map above it.
void StoryPage::PutResultOffText(bool overMap)
{
    constexpr float kGap = 48; // also the frame of the text lies in it
    const Label& text = overMap ? *scene.label_content2 : *scene.label_content;
    const Sprite& card = *scene.resultAllGood->sprite_BG;
    const float top = card.object->ToWorld(Vec2{}).y, bottom = card.object->ToWorld(Vec2{0, -card.Size().y}).y;
    auto edge = [&](float side) { return text.object->ToWorld(Vec2{0, (side - text.Pivot().y) * text.Size().y}).y; };
    const float up = overMap ? edge(0.5f) + kGap - bottom : edge(-0.5f) - kGap / 2 - top;
    Object& result = *scene.resultAllGood->object;
    result.SetLocalY(result.Parent()->ToLocal(result.Position() + Vec3{0, up}).y);
}

void StoryPage::PlaceAlone(int lines, bool showsUnit)
{
    struct Heights
    {
        float content, unit;
    };
    static constexpr Heights kWithUnit[] = {{185, 345}, {185, 355}, {183, 385}, {200, 428}, {200, 468}, {200, 478}};
    static constexpr float kAlone[] = {251, 251, 240, 234, 234, 267}, kUnitAway = 350;
    const std::size_t row = static_cast<std::size_t>(std::clamp(lines, 1, 6) - 1);
    scene.label_content->object->SetLocalY(showsUnit ? kWithUnit[row].content : kAlone[row]);
    scene.sprite_infoUnit->object->SetLocalY(showsUnit ? kWithUnit[row].unit : kUnitAway);
}

void StoryPage::PlaceWithResult(int lines, bool showsUnit)
{
    struct Heights
    {
        float content, unit, result, resultKorean;
    };
    static constexpr Heights kWithUnit[] = {{254, 395, 205, 205}, {234, 395, 175, 175}, {252, 445, 165, 165},
                                            {257, 470, 138, 138}, {224, 470, 82, 82},   {191, 470, 15, 15}};
    static constexpr Heights kAlone[] = {{284, 350, 235, 235}, {284, 350, 210, 225}, {297, 350, 190, 205},
                                         {333, 350, 195, 205}, {320, 350, 155, 155}, {320, 350, 135, 110}};
    const bool isKorean = GameDataManager::Instance().selectLanguage == eLanguages::KOREAN;
    const Heights* rows = showsUnit ? kWithUnit : kAlone;
    const Heights& row = rows[std::clamp(lines, 1, 6) - 1];
    const bool isLowest = isKorean && !showsUnit && lines == 6;
    scene.label_content->object->SetLocalY(isLowest ? 300 : row.content);
    scene.sprite_infoUnit->object->SetLocalY(row.unit);
    constexpr float kFrame = 12; // keeps clear of the letters above it
    scene.resultAllGood->object->SetLocalY((isKorean ? row.resultKorean : row.result) - kFrame);
}

void StoryPage::FitBoards()
{
    constexpr float kAboveText = 30, kBelowScreen = -660;
    for (auto [board, label] :
         {std::pair(scene.sprite_TextBG, scene.label_content), std::pair(scene.sprite_TextBG2, scene.label_content2)})
    {
        const Vec3 top = label->object->ToWorld(Vec2{0, label->Size().y / 2});
        const float height = top.y + kAboveText - kBelowScreen;
        board->SetHeight(height);
        board->object->SetLocalY(kBelowScreen + height / 2);
    }
}

void StoryPage::StopTypewriters()
{
    for (TypewriterEffect* effect : {scene.typewriterEffect, scene.typewriterEffect2})
    {
        effect->Finish();
        effect->SetEnabled(false);
    }
    for (TypewriteLineEffect* effect : {scene.typewriterLineEffect, scene.typewriterLineEffect2})
        effect->SetEnabled(false);
}

StoryPage::Reveal StoryPage::StartTypewriter()
{
    constexpr float kShareBeforeButtons = 0.75f;
    const auto lines = static_cast<float>(LineCount());
    if (enableTypeWriteLineEffect)
    {
        for (TypewriteLineEffect* effect : {scene.typewriterLineEffect, scene.typewriterLineEffect2})
        {
            effect->fadeInTime = typeWriteLineEffect_FadeInTime;
            effect->delayNewLine = typeWriteLineEffect_DelayOnNewLine;
            effect->SetEnabled(true);
            if (effect->IsRunning()) // else it begins when its label is shown
                effect->ResetToBeginning2();
        }
        const float step = typeWriteLineEffect_DelayOnNewLine;
        return {std::max(0.0f, step * lines * kShareBeforeButtons), step, typeWriteLineEffect_FadeInTime};
    }
    if (!enableTypeWriteEffect)
        return {};
    for (TypewriterEffect* effect : {scene.typewriterEffect, scene.typewriterEffect2})
    {
        effect->charactersPerSecond = static_cast<float>(typeWriteEffect_CharsPerSecond);
        effect->fadeIn = typeWriteEffect_FadeInTime;
        effect->delayOnPeriod = typeWriteEffect_DelayOnPeriod;
        effect->delayOnNewLine = typeWriteEffect_DelayOnNewLine;
        effect->SetEnabled(true);
        effect->ResetToBeginning();
    }
    const auto letters = static_cast<float>(Utf16Length(scene.label_content->ProcessedText()));
    const float step = typeWriteEffect_DelayOnNewLine;
    const float all = step * lines + typeWriteEffect_DelayOnPeriod * letters +
                      letters / std::max(1.0f, static_cast<float>(typeWriteEffect_CharsPerSecond));
    return {std::max(0.0f, all * kShareBeforeButtons), step, typeWriteEffect_FadeInTime};
}

void StoryPage::SetTextScroll(int charsPerSec, float fadeInTime, float delayOnNewLine)
{
    enableTypeWriteEffect = true;
    enableTypeWriteLineEffect = false;
    typeWriteEffect_CharsPerSecond = charsPerSec;
    typeWriteEffect_FadeInTime = fadeInTime;
    typeWriteEffect_DelayOnPeriod = 0;
    typeWriteEffect_DelayOnNewLine = delayOnNewLine;
}

void StoryPage::SetTextLineScroll(float fadeInTime, float delayOnNewLine)
{
    enableTypeWriteLineEffect = true;
    typeWriteLineEffect_FadeInTime = fadeInTime;
    typeWriteLineEffect_DelayOnNewLine = delayOnNewLine;
}

void StoryPage::SetTextPos(int x, int y, std::string_view pivot)
{
    Label& label = *scene.label_content;
    if (!usualPivot)
        usualPivot = label.Pivot();
    if (pivot == "top" || pivot == "bottom")
        label.SetPivot({0, pivot == "top" ? 0.5f : -0.5f});
    label.object->SetLocalX(static_cast<float>(x));
    label.object->SetLocalY(static_cast<float>(y));
}
