/*
 * Shows one upgrade of the tree in one of four states, worked out afresh from the run at each
 * Refresh. The state picks the colour, the plate, the lines and whether a price or a sign is
 * shown. Nothing here watches the run, so the owner has to call Refresh after powder or levels
 * change.
 */
#include "screens/forge/SelectUpgradeButton.h"

#include "engine/core/Text.h"
#include "engine/core/Type.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_Upgrade.h"
#include "runstate/UserDataManager.h"
#include "screens/resources/Lacking.h"

// The order matters: any level above 0 counts as owned, even below the maximum. The second
// argument of AbleUpgrade separates the next two: what passes only with true lacks nothing but
// powder.
SelectUpgradeButton::State SelectUpgradeButton::CurrentState() const
{
    return Run().GetUpgradeLv(upgradeID) > 0     ? State::Owned
           : Run().AbleUpgrade(upgradeID, false) ? State::Affordable
           : Run().AbleUpgrade(upgradeID, true)  ? State::TooDear
                                                 : State::Locked;
}

static void SetAlpha(const std::vector<Sprite*>& sprites, float alpha)
{
    for (Sprite* sprite : sprites)
        sprite->SetAlpha(alpha);
}

void SelectUpgradeButton::Refresh(bool previewUpgrade)
{
    // kHidden is kDark with alpha 0, so a locked upgrade vanishes unless previews are on.
    constexpr Colour kDark{0.25f, 0.25f, 0.25f, 1}, kHidden{0.25f, 0.25f, 0.25f, 0};
    constexpr Colour kPreview{0.28f, 0.28f, 0.28f, 1}, kPreviewTooDear{0.5377358f, 0.32229f, 0.1597988f, 1};
    const State state = CurrentState();
    if (state == State::Owned)
        ShowColour(state, Colour::white);
    else if (previewUpgrade)
        ShowColour(state, state == State::TooDear ? kPreviewTooDear : kPreview);
    else
        ShowColour(state, state == State::Locked ? kHidden : kDark);
    if (previewUpgrade || state != State::Locked)
        label->SetText("");

    upgradeAble->SetActive(state == State::Affordable);
    for (Object* part : upgradeAble->Children())
        part->SetActive(previewUpgrade);
    // Without previews these lines keep the alpha they had.
    if (previewUpgrade)
        SetAlpha(lineList, state == State::Locked ? 0.2f : 1);
    SetAlpha(upgradeAfterLineList, state == State::Owned ? 1 : 0);
    ShowSign(state);
}

void SelectUpgradeButton::ShowSign(State state)
{
    const bool waitsForPowder = state == State::Affordable || state == State::TooDear;
    price->object->SetActive(waitsForPowder);
    if (waitsForPowder)
    {
        // Level 1 is the right row, since only an upgrade at level 0 gets here. The row must
        // exist, as it is read without a check.
        const std::string powder = ToText(GameDataManager::Instance().GetUpgradeData(upgradeID, 1, true)->powderPrcie);
        price->SetText(state == State::TooDear ? Lacking(powder) : powder);
    }
    sign->object->SetActive(!waitsForPowder);
    sign->SetPicture(state == State::Owned ? "states/check" : "states/locked");
}

void SelectUpgradeButton::ShowColour(State state, Colour colour)
{
    // The sprite gets an opaque tint and its alpha apart, while the label takes both in one
    // colour. The level reads like 1/3 and appears only once owned.
    auto* sprite = object->Get<Sprite>();
    sprite->SetTint(colour.WithAlpha(1));
    sprite->SetAlpha(colour.a);
    label->SetTint(colour);
    const int level = Run().GetUpgradeLv(upgradeID);
    label_LV->SetText(state != State::Owned
                          ? ""
                          : ToText(level) + "/" +
                                ToText(GameDataManager::Instance().GetUpgradeMaxLevel(upgradeID, true)));
}

void SelectUpgradeButton::Describe(TypeBuilder<SelectUpgradeButton>& type)
{
    FIELDS(type, upgradeID, label_LV, label, price, sign, upgradeAble, lineList, upgradeAfterLineList);
}
