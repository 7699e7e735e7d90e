/*
 * Fills, sizes and places the buttons for a story's choices. OnStart() notes their heights in the
 * layout, and RefreshButtonPos() starts from these, so it has to run first. Texts come in through
 * ShowChoice() or ShowOnly(); after that RefreshButtonSize() and RefreshButtonPos() measure the
 * printed texts, so both belong after the last change of text. Which buttons are shown is read
 * from the active state of their objects, not kept apart.
 */
#include "story/StoryButtons.h"

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "gamedata/GameDataManager.h"
#include "screens/ResultAllGood.h"

#include <algorithm>
#include <array>
#include <cmath>

static constexpr float kWidestText = 620; // then it wraps
static constexpr float kTallestText = 85; // two lines
static constexpr float kTallestOneLineText = 50;

static eLanguages Language() { return GameDataManager::Instance().selectLanguage; }

void StoryButtons::OnStart()
{
    // A second start would otherwise append its heights behind the old ones, which are the ones
    // read by index.
    buttonPosY.clear();
    for (const Sprite* button : scene.sprite_buttonBGs)
        buttonPosY.push_back(button->object->LocalPosition().y);
}

void StoryButtons::Clear()
{
    for (Sprite* button : scene.sprite_buttonBGs)
        button->object->SetActive(false);
    // Alpha outlasts hiding. Without this, buttons faded out earlier would come back invisible and
    // be missing from Open().
    SetAlpha(1);
}

void StoryButtons::SetAlpha(float alpha)
{
    for (Sprite* button : scene.sprite_buttonBGs)
        button->SetAlpha(alpha);
}

// What a choice costs stands in parentheses behind its words. Where there is room it gets a line of its own.
static void SetChoiceText(Label& label, const std::string& text)
{
    // RefreshButtonSize() may have narrowed the label for an earlier text, so it gets its full
    // size back before the new one is measured.
    label.SetSize({kWidestText, kTallestText});
    label.SetText(text);
    if (Language() == eLanguages::KOREAN)
        return;
    const bool isEnglish = Language() == eLanguages::ENGLISH;
    // A parenthesis at the very start has no words before it and parts nothing. Outside English, a
    // full-width one is then looked for.
    std::size_t price = text.find('(');
    if (!isEnglish && (price == text.npos || price == 0))
        price = text.find("（");
    if (price == text.npos || price == 0)
        return;
    // In English "Pay (5 gold)" is parted at 4, into "Pay " and "[sup](5 gold)".
    const std::string words = text.substr(0, price), rest = (isEnglish ? "[sup]" : "") + text.substr(price);
    label.SetText(words + "\n" + rest);
    // If the words wrap by themselves, a line more for the price is too tall, so it follows them
    // after a space instead.
    if (label.PrintedHeight() > kTallestText)
        label.SetText(words + " " + rest);
}

void StoryButtons::ShowChoice(std::size_t button, const std::string& text, bool isAble)
{
    Object& shown = *scene.sprite_buttonBGs[button]->object;
    shown.SetActive(true);
    shown.Get<Button>()->SetEnabled(isAble);
    Label& label = *scene.label_buttons[button];
    // Both literals must be readable as colours, as the result is dereferenced at once.
    label.SetInk(*Colour::Parse(isAble ? "ecd9b2" : "596273"));
    SetChoiceText(label, text);
}

void StoryButtons::SetCosts(bool costs)
{
    for (Sprite* button : scene.sprite_buttonBGs)
        button->object->Get<Button>()->costs = costs;
}

void StoryButtons::ShowOnly(const std::string& text)
{
    Clear();
    // Clear() doesn't touch this flag, so it would stay from the choices before.
    SetCosts(false);
    ShowChoice(0, text, true);
}

std::vector<std::size_t> StoryButtons::Shown() const
{
    std::vector<std::size_t> shown;
    for (std::size_t i = 0; i < Count(); ++i)
        if (scene.sprite_buttonBGs[i]->object->IsActiveSelf())
            shown.push_back(i);
    return shown;
}

void StoryButtons::RefreshButtonSize()
{
    constexpr float kNarrowest = 250, kMargins = 130, kMarginsOfText = 60;
    float width = kNarrowest;
    // Printed widths of 180 and 305.6 make all buttons 305 + 130 = 435 wide and their labels 375.
    // A lone text of 100 would need 230 and gets 250.
    for (std::size_t i : Shown())
        width = std::max(width, std::floor(scene.label_buttons[i]->PrintedWidth()) + kMargins);
    for (std::size_t i = 0; i < Count(); ++i)
    {
        scene.sprite_buttonBGs[i]->SetWidth(width);
        Highlight(i)->SetWidth(width);
        scene.label_buttons[i]->SetWidth(width - kMarginsOfText);
    }
}

void StoryButtons::RefreshButtonPos(bool overMap)
{
    constexpr float kHeight = 103, kHeightOfTwoLines = 113, kMoreForEach = 10, kHigher = 17;
    // Two buttons go down by 60, four stay where the layout has them. More than four would need a
    // longer table.
    static constexpr std::array<float, 5> kLower = {80, 80, 60, 40, 0}; // by how many there are
    const std::vector<std::size_t> shown = Shown();
    const bool twoLines = Language() != eLanguages::KOREAN && std::ranges::any_of(shown, [this](std::size_t i) {
                              return scene.label_buttons[i]->PrintedHeight() > kTallestOneLineText;
                          });
    for (std::size_t i = 0; i < Count(); ++i)
    {
        // Starts from the noted height, not the present one, so repeated calls don't add up.
        float y = buttonPosY[i] + (overMap ? OffsetInMap(shown.size()) : -kLower[shown.size()]);
        // Higher buttons need more distance. Off the map the four move by +17, +7, -3 and -13, on
        // the map by 0, -10, -20 and -30.
        if (twoLines)
            y += (overMap ? 0 : kHigher) - kMoreForEach * static_cast<float>(i);
        Sprite& button = *scene.sprite_buttonBGs[i];
        button.object->SetLocalY(y);
        button.SetHeight(twoLines ? kHeightOfTwoLines : kHeight);
        Highlight(i)->SetHeight(button.Size().y);
        PlaceLabel(*scene.label_buttons[i], twoLines);
    }
    if (!overMap)
        KeepClearOfResult();
}

// A long list of what was won and lost pushes them down, as far as there is room.
void StoryButtons::KeepClearOfResult()
{
    constexpr float kGap = 12, kLowest = -626;
    const Sprite& result = *scene.resultAllGood->sprite_BG;
    const std::vector<std::size_t> shown = Shown();
    if (shown.empty() || !scene.resultAllGood->object->IsActiveSelf())
        return;
    const auto edge = [this](std::size_t i, float side) {
        const Sprite& button = *scene.sprite_buttonBGs[i];
        return button.object->ToWorld(Vec2{0, button.Size().y / 2 * side}).y;
    };
    // The lower edge of the result lies its whole height below its origin, while a button reaches
    // half its height to either side. With that edge at -200 and the first button's top at -190,
    // 22 are missing; if the last button ends at -610, there is room for 16, and all go down by
    // 16.
    const float missing = edge(shown.front(), 1) + kGap - result.object->ToWorld(Vec2{0, -result.Size().y}).y;
    const float room = edge(shown.back(), -1) - kLowest;
    const float down = std::min(missing, room);
    for (std::size_t i = 0; down > 0 && i < Count(); ++i)
    {
        Object& button = *scene.sprite_buttonBGs[i]->object;
        // The distance was measured in the world, so the move is made there and then turned back
        // into the parent's space.
        button.SetLocalY(button.Parent()->ToLocal(button.Position() - Vec3{0, down}).y);
    }
}

// A single button keeps away from a longer text.
float StoryButtons::OffsetInMap(std::size_t shown) const
{
    static constexpr std::array<float, 6> kOfOne = {-301, -301, -337, -377, -407, -383};
    const int lines = scene.label_content2->LineCount();
    // Two or more buttons share one offset. A lone one gets -407 below four lines, and -383 below
    // five or more.
    return shown > 1 ? -307 : kOfOne[static_cast<std::size_t>(std::clamp(lines, 0, 5))];
}

void StoryButtons::PlaceLabel(Label& label, bool twoLines) const
{
    const bool isKorean = Language() == eLanguages::KOREAN;
    // The row may be high because of another button: in such a row a short text sits at -6 and a
    // tall one at -7.
    const bool isTall = label.PrintedHeight() > kTallestOneLineText;
    label.SetLineSpacing(twoLines ? 5 : 0);
    label.object->SetLocalY(isKorean ? -2.0f : !twoLines ? -4.0f : isTall ? -7.0f : -6.0f);
}

const std::string& StoryButtons::TextOf(std::size_t button) const { return scene.label_buttons[button]->Text(); }

std::vector<std::string> StoryButtons::ShownTexts() const
{
    std::vector<std::string> texts;
    for (std::size_t i : Shown())
        texts.push_back(TextOf(i));
    return texts;
}

std::vector<std::size_t> StoryButtons::Open() const
{
    std::vector<std::size_t> open = Shown();
    // A button with alpha 0 is left out although it may still be enabled; that is how SetAlpha(0)
    // closes them all.
    std::erase_if(open, [this](std::size_t i) {
        const Sprite& button = *scene.sprite_buttonBGs[i];
        return !button.object->Get<Button>()->IsEnabled() || button.Alpha() <= 0;
    });
    return open;
}

Sprite* StoryButtons::Highlight(std::size_t button) const
{
    // The index isn't checked. There are four highlights, and the loops above run to Count(), so
    // the scene can't have more buttons than that.
    return std::array{scene.button1_highlight, scene.button2_highlight, scene.button3_highlight,
                      scene.button4_highlight}[button];
}
