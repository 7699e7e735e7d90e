/*
 * Lays one page of the tutorial over the screen: words in a box, and around the object they speak
 * of a hole in the darkness, a ring or a hand. TutorialManager calls Show for a page and Hide when
 * its list closes. In between, Update follows the light and gathers flags by which the manager
 * turns the page, goes back or ends the list. The light is found by its path and may be missing
 * for a while.
 */
#include "frontend/TutorialPageView.h"

#include "battle/GameProcess.h"
#include "battle/hud/Tutorial_BattleSlot.h"
#include "battle/hud/UISkillInfo.h"
#include "battle/hud/UISkills2Info.h"
#include "battle/hud/UIUnitInfo.h"
#include "engine/core/Type.h"
#include "engine/ui/Button.h"
#include "engine/ui/HitArea.h"
#include "engine/ui/Input.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "gamedata/GameDataManager.h"

#include <algorithm>
#include <cmath>

namespace {

// The pictures of a hole in the darkness, each made for one kind of button
struct Hole
{
    Vec2 button;
    const char* picture;
    Vec2 size;
    bool isRound; // the others have a frame
};
constexpr const char* kRim = "screens/title/rim"; // their frame, where nothing is dark
constexpr Hole kHoles[] = {{{128, 128}, "screens/title/spot-large", {168, 168}, true},
                           {{88, 88}, "screens/title/spot-small", {128, 128}, true},
                           {{142, 96}, "screens/title/gap-menu", {162, 116}, false},
                           {{164, 188}, "screens/title/gap-tile", {184, 208}, false},
                           {{688, 104}, "screens/title/gap-wide", {708, 124}, false}};

const Hole& HoleFor(Vec2 button)
{
    auto difference = [button](const Hole& hole) {
        return std::abs(hole.button.x - button.x) + std::abs(hole.button.y - button.y);
    };
    // Differences in width and height are added: for 100 x 90 they are 66, 14, 48, 162 and 602, so
    // the small spot is taken. The first wins a tie.
    return *std::ranges::min_element(kHoles, {}, difference);
}

constexpr Vec2 kCallButton{88, 88}; // a mark on one has no size of its own

bool IsSeen(const Object& light)
{
    const auto* mark = light.Get<Tutorial_BattleSlot>();
    return light.IsActive() && TotalAlpha(mark && mark->sprite ? *mark->sprite->object : light) > 0;
}

Object* FindLight(const std::string& path)
{
    // Only the first slash divides: "GameProcess/a/b" looks for "a/b" within the screen
    // GameProcess. A path without a slash finds nothing.
    const std::size_t slash = path.find('/');
    Object* screen = slash == path.npos ? nullptr : Canvas().Find(path.substr(0, slash));
    return screen ? screen->Find(path.substr(slash + 1)) : nullptr;
}

} // namespace

// TurnPage asks this of pages that aren't shown yet, so the button is looked up anew and light is
// left alone. Done means that nobody is left to call, or that the order already stands.
bool TutorialPageView::IsDone(const TutorialSheet& page)
{
    const Object* button = FindLight(page.light);
    GameProcess* battle = GameProcess::sInstance;
    if (!button || !battle)
        return false;
    if (const auto* mark = button->Get<Tutorial_BattleSlot>())
        return battle->ableSpawnUnitCountSlot(mark->FollowerID) <= 0;
    const auto* order = button->Get<UIUnitInfo>();
    return order && battle->onActionUnitType[order->unitType] == order->setState;
}

void TutorialPageView::Show(const TutorialSheet& page)
{
    // Before light is replaced, or the last page's mark would stay on.
    ShowMark(false);
    sheet = page;
    light = FindLight(sheet.light);
    // The next light may have the same size but another cover, ring or hand, and FitTo would then
    // leave the old ones.
    fittedTo = {};
    wasSeen = wasNear = isLightOut = isScreenLeft = isHeeded = false;
    ShowMark(true);
    object->SetActive(true);
    ShowText();
    PointAtLight();
}

void TutorialPageView::Hide()
{
    ShowMark(false);
    object->SetActive(false);
}

// Buttons that call soldiers have a mark of their own, which knows where they are.
void TutorialPageView::ShowMark(bool on) const
{
    if (light && light->Get<Tutorial_BattleSlot>())
        light->SetActive(on);
}

void TutorialPageView::ShowText()
{
    constexpr float kMargins = 64, kHint = 36, kHeading = 138;
    box->object->SetActive(!sheet.text.empty());
    // Kept from the first page on: read anew each time, the box would sink further with every page
    // below a heading.
    if (!top)
        top = box->object->LocalPosition().y;
    box->object->SetLocalY(*top - (sheet.belowHeading ? kHeading : 0));
    text->SetText(GameDataManager::Instance().CheckAndSetLanguageStr(sheet.text));
    // Measured after SetText, for the new words. Text 100 high gives 164: the hint sits at -155,
    // and the box is 200 high with it.
    const float lines = text->PrintedHeight() + kMargins;
    text->object->SetLocalY(-lines / 2);
    hint->object->SetActive(sheet.resume_AnyScreenTouch);
    hint->object->SetLocalY(-lines + kHint / 4);
    box->SetHeight(lines + (sheet.resume_AnyScreenTouch ? kHint : 0));
}

// ---- the light ---------------------------------------------------------------------------------------------------

bool TutorialPageView::IsLit()
{
    if (!light)
        light = FindLight(sheet.light);
    return light && IsSeen(*light);
}

bool TutorialPageView::IsOfUse()
{
    if (!IsLit())
        return false;
    if (const auto* skill = light->Get<UISkillInfo>())
        return skill->IsOfUse();
    const auto* arrows = light->Get<UISkills2Info>();
    return !arrows || arrows->IsOfUse();
}

bool TutorialPageView::IsCovered()
{
    if (!IsLit() || !light->Get<HitArea>())
        return false;
    const Vec2 middle = light->Get<HitArea>()->TouchBox().middle;
    const Vec3 place = light->ToWorld({middle.x, middle.y});
    const HitArea* reached = Input::FrontmostAt({place.x, place.y});
    const Object* above = reached ? reached->object : nullptr;
    // The touch may land on a part of the light, so the light is sought among the parents.
    // Reaching the top without it means that something else lies above.
    while (above && above != light.Get())
        above = above->Parent();
    return reached && !above;
}

void TutorialPageView::PointAtLight()
{
    const bool isSeen = IsLit();
    spot->SetActive(isSeen);
    if (!isSeen)
        return;
    const auto* meant = light->Get<Widget>();
    const Vec2 middle = meant ? meant->Middle() : Vec2{}, size = meant ? meant->Size() : Vec2{};
    spot->SetPosition(light->ToWorld({middle.x, middle.y}));
    FitTo(size.x > 0 ? size : kCallButton);
}

void TutorialPageView::Update()
{
    PointAtLight();
    const bool isSeen = spot->IsActiveSelf();
    const bool isNear = light && light->Parent()->IsActive(); // on that screen, though it may never be lit there
    // A light that was never near can't be left, so a page may wait for its screen to open. Once
    // set, these flags stay until the next Show.
    isScreenLeft |= wasNear && !isNear;
    isLightOut |= (wasSeen && !isSeen) || isScreenLeft;
    wasSeen |= isSeen;
    wasNear |= isNear;
    if (!light)
        return;
    const auto* button = light->Get<Button>();
    const bool isPressed = sheet.resume_Condition == eResume_Condition::NONE && button && button->IsPressed();
    // A mark that goes out counts as heeded. With other lights it only sets isLightOut, which
    // takes a page of the camp back to the one before.
    isHeeded |= isPressed || (isLightOut && light->Get<Tutorial_BattleSlot>());
}

void TutorialPageView::FitTo(Vec2 size)
{
    if (fittedTo.x == size.x && fittedTo.y == size.y)
        return;
    fittedTo = size;
    constexpr float kRing = 20, kBesideRing = 64, kBesideFrame = 52;
    const Hole& made = HoleFor(size);
    // The margin stays the same for every button: 100 x 90 in the small spot gives 140 x 130,
    // still 40 more each way.
    const Vec2 whole{made.size.x + size.x - made.button.x, made.size.y + size.y - made.button.y};
    hole->SetPicture(sheet.cover ? made.picture : kRim);
    hole->SetSize(whole);
    hole->object->SetActive(sheet.cover || (sheet.ring && !made.isRound));
    ring->SetSize({size.x + kRing, size.y + kRing});
    ring->object->SetActive(sheet.ring && made.isRound && !light->Get<Tutorial_BattleSlot>());
    Cover(whole);
    PlaceHand(size, made.isRound ? kBesideRing : kBesideFrame);
}

// What the words speak of stands above the bar: there it stays bright, and can't be touched all the same.
void TutorialPageView::Cover(Vec2 size) const
{
    constexpr float kFar = 2000; // beyond every screen
    const float barTop = sheet.light.starts_with("GameProcess/") ? -316 : 84;
    // From the hole's upper edge to the bar's top, or nothing if the hole reaches higher: -316
    // with the spot at -450 and a hole of 128 leaves 70.
    const float above = std::max(barTop - spot->Position().y - size.y / 2, 0.0f);
    const Vec2 away{(size.x + kFar) / 2, (size.y + kFar) / 2};
    const float wide = size.x + 2 * kFar;
    // Left, right, above, below: the third has to stay the upper one, as the sky is hung on it.
    const HitArea::Box sides[] = {{{-away.x, 0}, {kFar, size.y}},
                                  {{away.x, 0}, {kFar, size.y}},
                                  {{0, (size.y + above) / 2}, {wide, above}},
                                  {{0, -away.y}, {wide, kFar}}};
    for (std::size_t i = 0; i < darkness.size() && i < std::size(sides); ++i)
    {
        darkness[i]->object->SetActive(sheet.cover);
        darkness[i]->object->SetLocalPosition({sides[i].middle.x, sides[i].middle.y});
        darkness[i]->SetSize(sides[i].size);
    }
    auto& sky = darkness[2]->object->GetOrAdd<HitArea>();
    sky.size = {wide, kFar};
    // Lifts the taller touch area until it begins at the hole's edge, as its strip does: by 965
    // for a strip of 70.
    sky.offset = {0, (kFar - above) / 2};
}

// The hand is drawn pointing to the right.
void TutorialPageView::PlaceHand(Vec2 size, float gap) const
{
    using enum eTutorialHand;
    const float x = size.x / 2 + gap, y = size.y / 2 + gap;
    const bool isBeside = sheet.hand == left || sheet.hand == right;
    arm->SetActive(sheet.hand != none);
    arm->SetLocalPosition(
        {isBeside ? (sheet.hand == left ? -x : x) : 0.0f, isBeside ? 0.0f : (sheet.hand == above ? y : -y)});
    // It points at the button from each side: above it, -90 turns it downwards.
    arm->SetLocalRotation(sheet.hand == above   ? -90.0f
                          : sheet.hand == below ? 90.0f
                          : sheet.hand == right ? 180.0f
                                                : 0.0f);
}

void TutorialPageView::Describe(TypeBuilder<TutorialPageView>& type)
{
    FIELDS(type, spot, darkness, hole, ring, arm, box, text, hint);
}
