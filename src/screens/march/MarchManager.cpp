#include "screens/march/MarchManager.h"

#include "engine/core/Engine.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/WidgetTweens.h"
#include "framework/Effect_ParticleSystem.h"
#include "gamedata/OriginalGameData_EncounterDirection.h"
#include "gamedata/OriginalGameData_Unit.h"
#include "runstate/ExploreState.h"
#include "runstate/Pick.h"
#include "runstate/PlayData_Unit.h"
#include "screens/march/MarchCards.h"
#include "screens/march/MarchCountry.h"
#include "screens/march/MarchOrders.h"
#include "screens/march/March_ButtonRevival.h"
#include "units/TemplateParts.h"

#include <algorithm>

MarchManager::MarchManager() = default;
MarchManager::~MarchManager() = default;

// ---- the view ----------------------------------------------------------------------------------------------------

MarchCountry& MarchManager::Country()
{
    if (!country)
    {
        const auto* widget = object->Get<Widget>();
        const Vec2 size = widget ? widget->Size() : kSize;
        country = std::make_unique<MarchCountry>(size);
        cards = std::make_unique<MarchCards>(*country, *object);
        auto& picture = object->Add<Sprite>();
        picture.SetOwnSize(size);
        picture.SetTexture(country->Picture());
        country->SetShown(IsRunning());
        country->ShowLand(lastedBGName, 0);
    }
    return *country;
}

void MarchManager::OnCreate()
{
    if (isMain)
        marchManager_main = this;
}

void MarchManager::OnEnable() { Country().SetShown(true); }

void MarchManager::OnDisable()
{
    FinishFades();
    if (country)
        country->SetShown(false);
}

void MarchManager::OnDestroy()
{
    for (TweenHandle& call : later)
        call.Cancel();
    viewFade.Cancel();
    colourFade.Cancel();
    cards.reset();
    country.reset();
    if (marchManager_main == this)
        marchManager_main = nullptr;
}

void MarchManager::Update()
{
    placements.Update();
    if (Explore().readyUserOrderInCamping())
    {
        cards->View(true);
        if (!ShowsTheBand()) // somebody was hired, or sent home
            ApplyMarch2_Process(eRemoveAction::EXIT, false);
        else if (fallenInSeats != CountFallen()) // who was woken stands up
            SetPos(lastArrivalPos, false);
    }
    ShowLight();
    cards->Follow(FirstFollower(kSwordmen), FirstFollower(kPeople));
}

void MarchManager::SetAlpha(float alpha)
{
    if (auto* widget = object->Get<Widget>(); widget && isMain)
        widget->SetAlpha(alpha);
}

void MarchManager::Later(float seconds, std::function<void()> call)
{
    std::erase_if(later, [](const TweenHandle& handle) { return !handle.IsRunning(); });
    if (seconds <= 0)
        return call();
    later.push_back(DelayedCall(seconds, std::move(call)));
}

// Each in its own step: what one of them does may begin others.
void MarchManager::FinishFades()
{
    for (TweenHandle& call : std::exchange(later, {}))
        call.FinishEarly();
    viewFade.FinishEarly();
    colourFade.FinishEarly();
    placements.DropFading();
    if (country)
        country->FinishFades();
}

// ---- the land and its colours ------------------------------------------------------------------------------------

// The land changes while the band walks on, or while it is told how the new chapter begins.
void MarchManager::RefreshBG(const MarchLook& look)
{
    constexpr float kInSight = 0.8f;
    lastedBGName = look.siteBGID;
    Country().ShowLand(look.siteBGID, kInSight);
    colourFade.Cancel();
    unitColor = look.unitColor;
    unitLightColor = look.lightColor;
    if (isMain)
        Country().SetFigureScale(look.unitScale, look.unitAddY);
}

// Another land, or another light in the one that is there
void MarchManager::ChangeBG(const OriginalGameData_EncounterDirection& row, float time)
{
    const std::vector<std::string>& lands = row.siteBGs;
    if (lands.empty())
        return;
    if (std::ranges::count(lands, lastedBGName) == 0)
        lastedBGName = Pick(lands, LookRandom());
    Country().ShowLand(lastedBGName, time);
    FadeColours(row.value_unitColor, row.value_lightColor, time);
}

void MarchManager::FadeColours(Colour figures, Colour light, float time)
{
    colourFade.Cancel();
    auto show = [this, fromFigures = unitColor, fromLight = unitLightColor, figures, light](float share) {
        unitColor = Lerp(fromFigures, figures, share);
        unitLightColor = Lerp(fromLight, light, share);
    };
    if (time <= 0 || !IsRunning())
        return show(1);
    colourFade = Tween(0, 1, time, show);
}

// As bright as the figures, in the colour of their light as far as that has one
static Colour GlowOf(Colour figures, Colour light)
{
    const Colour glow = figures * Lerp(Colour::white, light.WithAlpha(1), light.a);
    const float brightness = std::max({glow.r, glow.g, glow.b});
    if (brightness <= 0)
        return Colour::clear;
    return {glow.r / brightness, glow.g / brightness, glow.b / brightness, brightness * figures.a};
}

// The first who stands carries it for all, or one with a light of his own right behind him. Who has fallen holds it
// only where nobody is left to take it, and then it is out.
void MarchManager::ShowLight()
{
    constexpr std::size_t kGoAhead = 3;
    March_Unit* bearer = nullptr;
    int best = 0;
    for (std::size_t place = 0; place < marchUnitList.size(); ++place)
        if (March_Unit* figure = marchUnitList[place].Get())
        {
            const int fitness = 1 + 2 * !figure->HasFallen() + (place < kGoAhead && figure->HasLight());
            if (fitness > best)
                bearer = figure;
            best = std::max(best, fitness);
        }
    const bool isHeldUp = bearer && !bearer->HasFallen();
    for (const Ref<March_Unit>& figure : marchUnitList)
        if (figure)
            figure->CarryLantern(figure == bearer, isHeldUp && !IsLanternOut());
    for (const Ref<March_Unit>& figure : marchExitUnitList) // who leaves leaves it to them
        if (figure)
            figure->CarryLantern(!bearer, !IsLanternOut());
    Country().Update(Leader(), isHeldUp ? bearer : nullptr, GlowOf(unitColor, unitLightColor));
}

bool MarchManager::IsLanternOut() const
{
    constexpr float kGoesOut = 0.2f;
    return GlowOf(unitColor, unitLightColor).a <= kGoesOut;
}

void MarchManager::SaveBG()
{
    if (isMain)
        Explore().savedBG = lastedBGName;
}

void MarchManager::RestoreBG(float time)
{
    if (!isMain)
        return;
    lastedBGName = Explore().savedBG;
    Country().ShowLand(lastedBGName, time);
}

Saved_MarchManager MarchManager::GetSavedData() const { return {lastedBGName, unitColor, unitLightColor}; }

void MarchManager::SetSavedData(const Saved_MarchManager& data)
{
    RefreshBG({data.lastedBGName, data.unitColor, data.unitLightColor});
}

// ---- what is known of the party ----------------------------------------------------------------------------------

void MarchManager::ViewUnitInfo(bool show)
{
    Country();
    cards->View(show);
    for (const auto& figure : marchUnitList)
        if (figure)
            figure->ViewHPBar(show || alwaysViewUnitInfo);
}

void MarchManager::ViewUnitInfoFO()
{
    constexpr float kShown = 3;
    Country();
    if (alwaysViewUnitInfo)
        cards->View(true);
    else
        cards->ViewAndFoTime(kShown);
    for (const auto& figure : marchUnitList)
        if (figure)
            figure->ViewHPBar(true);
}

void MarchManager::Request_HPEffectView()
{
    constexpr float kDelay = 3;
    if (alwaysViewUnitInfo)
        return;
    for (const auto& figure : marchUnitList)
        if (figure)
            figure->ViewHPBar_HPEffect(kDelay);
}

void MarchManager::Request_HPEffectView_ClickHeal() { Request_HPEffectView(); }

void MarchManager::RefreshUnitSpineAnim()
{
    for (const auto& figure : marchUnitList)
        if (figure && figure->IsSoldier())
            figure->RefreshUnitSpineAnim(figure->linkUnitPlayData->isUpgrade());
}

March_Unit* MarchManager::FigureOf(const PlayData_Unit& unit) const
{
    const auto found = std::ranges::find_if(marchUnitList, [&](const auto& figure) {
        return figure && figure->IsSoldier() && *figure->linkUnitPlayData == unit;
    });
    return found == marchUnitList.end() ? nullptr : found->Get();
}

void MarchManager::ShowHealEffect(const PlayData_Unit& unit)
{
    const March_Unit* figure = IsRunning() ? FigureOf(unit) : nullptr;
    Object* effect = figure ? Country().Bring(Spawn("CampEffect", "effect_heal", &Country().World())) : nullptr;
    if (!effect)
        return;
    effect->SetLocalPosition({figure->x(), kGroundY});
    effect->Get<Effect_ParticleSystem>()->SetSortingOrder(MarchOrder::kEffects);
}

// It rises over him, stays for a while and rises away.
void MarchManager::ShowAbilityIcon(const PlayData_Unit& unit, const std::string& label)
{
    constexpr float kStep = 30, kTakes = 0.4f, kStays = 2.2f, kAll = 3.5f, kStart = 104;
    const std::string& picture = unit.originalGameData->abilityIcon;
    const March_Unit* figure = FigureOf(unit);
    if (picture.empty() || !figure)
        return;
    Object* icon = Country().Bring(Spawn("March", "March_AbilityIcon", figure->object));
    if (!icon)
        return;
    Object& shown = *icon->Child("icon");
    shown.Get<Sprite>()->SetPicture("icons/" + picture);
    shown.Child("number")->Get<Label>()->SetText(label);
    shown.SetLocalY(kStart + kStep);
    shown.Get<Sprite>()->SetAlpha(0);
    auto rise = [ref = Ref<Object>(&shown)](float alpha, float y) {
        if (!ref)
            return;
        TweenAlpha::Begin(*ref, kTakes, alpha);
        TweenPosition::Begin(*ref, kTakes, {0, y});
    };
    rise(1, kStart + 2 * kStep);
    DelayedCall(kStays, [rise] { rise(0, kStart + 3 * kStep); }, {.owner = icon});
    DelayedCall(kAll, [icon] { Despawn(icon); }, {.owner = icon});
}

// ---- templates ---------------------------------------------------------------------------------------------------

static void BuildAbilityIcon(Object& root)
{
    auto& tree = root.Add<WidgetRoot>();
    tree.inWorld = true;
    tree.SetSortingOrder(MarchOrder::kMarks + 1);
    auto* icon = Put<Sprite>("icon", &root);
    icon->SetSize({36, 36});
    PutText("number", icon->object, {44, 0}, 24, Colour::white);
}

void MarchManager::Describe(TypeBuilder<MarchManager>& type) { FIELDS(type, isMain, alwaysViewUnitInfo); }

void RegisterMarch()
{
    RegisterComponent<MarchManager>("MarchManager");
    RegisterComponent<March_ButtonRevival>("March_ButtonRevival");
    RegisterTemplate("March_Unit", [](Object& root) { root.Add<March_Unit>().Build(); });
    RegisterTemplate("March_AbilityIcon", BuildAbilityIcon);
    RegisterMarchPlacements();
}
