/*
 * Takes in what a player could see at one moment of a journey, and holds it against what the run
 * really contains. Look refreshes the public fields, and the questions in the table at the end
 * judge them, or read the run directly where its present state is enough. Several steps remember
 * the last look and compare with it, so their results describe the time between two looks and
 * depend on Look being called steadily along the journey.
 */
#include "RoadSight.h"

#include "Traveller.h"
#include "area/PlayData_Area.h"
#include "engine/core/Clock.h"
#include "engine/core/Engine.h"
#include "engine/sound/Audio.h"
#include "engine/ui/Input.h"
#include "engine/ui/Label.h"
#include "explore/Journey.h"
#include "frontend/Lobby.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_Site.h"
#include "runstate/ExploreState.h"
#include "runstate/PhaseNames.h"
#include "runstate/PlayData_Unit.h"
#include "runstate/RowValues.h"
#include "runstate/UserDataManager.h"
#include "screens/ResultAllGood.h"
#include "screens/resources/LabelUserProperty.h"
#include "screens/stores/StoreMenu.h"
#include "story/Window_StoryEncounter.h"

#include <algorithm>
#include <regex>
#include <set>
#include <utility>

// ---- texts -------------------------------------------------------------------------------------------------------

static std::string WithoutMarkUp(const std::string& text)
{
    // Takes out colours, their ends and lower-case tags: "[ff0000]12[-] gold" becomes "12 gold".
    // Brackets that survive this count as left open in IsWrittenOut.
    static const std::regex marks(R"(\[[0-9a-fA-F]{2,8}\]|\[-\]|\[/?[a-z]+\])");
    return std::regex_replace(text, marks, "");
}

// Keys of tables, places that nothing was put into, tags that a story should have acted on, marks that stayed open
static bool IsWrittenOut(const std::string& text)
{
    // Finds "Some_Key", "{0}" or "<b". The words in the group count only when whole and in this
    // case, so "nan" is found and "banana" isn't.
    static const std::regex leftOver(
        R"(\b[A-Za-z]+_[A-Za-z0-9_]+\b|\{[0-9]*\}|<[A-Za-z/]|\b(null|nan|inf|notFound)\b|[\[\]])");
    return !std::regex_search(text, leftOver);
}

// Names and numbers may be in Latin letters everywhere.
static bool IsInLanguage(const std::string& text, eLanguages language)
{
    // Counts Latin letters, not words. In Korean "Boss 12/20" passes with its four letters, but a
    // text of thirteen without any Hangul doesn't.
    constexpr int kWords = 12;
    bool hangul = false, kana = false, signs = false;
    int latin = 0;
    for (const char32_t letter : ToCodePoints(text))
    {
        hangul |= letter >= 0xAC00 && letter <= 0xD7A3;
        // Ends before the middle dot and the long vowel mark, which therefore don't make a text
        // Japanese.
        kana |= letter >= 0x3041 && letter <= 0x30FA;
        signs |= letter >= 0x4E00 && letter <= 0x9FFF;
        latin += letter < 0x80 && std::isalpha(static_cast<int>(letter));
    }
    switch (language)
    {
    case eLanguages::KOREAN:
        return !kana && !signs && (hangul || latin <= kWords);
    // Japanese and Chinese share the signs, so signs alone pass as either; kana tell them apart.
    case eLanguages::JAPANESE:
        return !hangul && (kana || signs || latin <= kWords);
    case eLanguages::CHINESE_SIMPLIFIED:
        return !hangul && !kana && (signs || latin <= kWords);
    // Languages in other scripts aren't told from one another; only the three East Asian scripts
    // are ruled out.
    default:
        return !hangul && !kana && !signs;
    }
}

void RoadSight::ReadLabels()
{
    constexpr float kReadable = 0.3f;
    labels.clear();
    unsound.clear();
    foreign.clear();
    cramped.clear();
    const eLanguages language = GameDataManager::Instance().selectLanguage;
    for (const Label* label : FindComponents<Label>())
    {
        if (label->Text().empty() || TotalAlpha(*label->object) < kReadable)
            continue;
        labels.push_back(label);
        // Asked before the memory of texts is consulted, because the same text may fit one label
        // and not another.
        if (label->IsOverfull() && !label->object->Path().starts_with("Battle/")) // over the field there is no place
            cramped = label->object->Path() + ": " + label->Text();
        // The language is part of the key, as the same text can be right in one and foreign in
        // another. A sound text is skipped from then on. An unsound one is judged again at each
        // look, since unsound and foreign were cleared above and must be filled for as long as it
        // can be read.
        const auto [known, isNew] = read.try_emplace(ToText(static_cast<int>(language)) + label->Text(), true);
        if (!isNew && known->second)
            continue;
        const std::string text = WithoutMarkUp(label->Text());
        const bool isWrittenOut = IsWrittenOut(text), isRead = IsInLanguage(text, language);
        known->second = isWrittenOut && isRead;
        // The label is reported with its markup, though it was judged without. If several are at
        // fault, the last one found is kept.
        if (!isWrittenOut)
            unsound = label->object->Path() + ": " + label->Text();
        if (!isRead)
            foreign = label->object->Path() + ": " + label->Text();
    }
}

// ---- what is told, and what was given ----------------------------------------------------------------------------

void RoadSight::CountWhatIsTold()
{
    told = toldAnew = {};
    for (const ResultAllGood* summary : FindComponents<ResultAllGood>(false))
    {
        const Purse total = {summary->gold, summary->powder, summary->potion, summary->fatigue};
        // A summary seen for the first time is compared with zeros and so counts in full. If one
        // went from 30 gold to 50, told gets 20 and toldAnew 50; the latter is right if it was
        // emptied in between.
        const Purse before = std::exchange(toldBefore[summary->object->Id()], total);
        for (std::size_t i = 0; i < total.size(); ++i)
        {
            told[i] += total[i] - before[i];
            toldAnew[i] += total[i];
        }
    }
    // The first look has zeros to compare with, so everything the band owns then appears as given.
    const Purse has = {Run().gold(), Run().powder(), Run().potion(), Run().fatigue()};
    const Purse before = std::exchange(had, has);
    for (std::size_t i = 0; i < has.size(); ++i)
        given[i] = has[i] - before[i];
    // Exchange yields the answer of the last look, so told is dropped while the store stays open
    // and once more at the look after it has closed.
    if (std::exchange(wasInStore, StoreMenu::shown != nullptr))
        told = {}; // he has bought something, too
}

void RoadSight::ReadPrices()
{
    // An answer is paid for between two looks, when its window may be gone already. So the prices
    // that were open at the last look are judged now, and those open now wait for the next. The 0
    // stands for nothing paid and is in the list each time.
    prices = std::exchange(openPrices, {0});
    if (!IsShown<Window_StoryEncounter>())
        return;
    const int strength = Run().fatigueMax - Run().fatigue(); // nobody pays with more than is left of it
    for (const std::size_t choice : Window_StoryEncounter::sInstance->OpenChoices())
    {
        const int price = Window_StoryEncounter::sInstance->PriceOf(choice);
        // Both the full and the capped price are kept, as the list doesn't say what is paid with.
        // With fatigue 18 of 20, a price of 5 is entered as 5 and 2.
        openPrices.insert(openPrices.end(), {price, std::min(price, strength)});
    }
}

// As the band arrives: what a story does to the sky there passes with the next march. Who leaves on the way is back at
// his camp.
void RoadSight::LookUp()
{
    const ExploreState& now = Explore();
    // True only at the look where March has just turned into Site.
    const bool marched = std::exchange(marches, now.phase == Phase::March) && now.phase == Phase::Site;
    // The count from before the arrival decides, even if the relic's last turn has been used up
    // since.
    const int turns = std::exchange(relicTurns, now.relicWeatherTurn);
    keepsPaidSky = !marched || turns <= 0 || now.relicWeather == eWeather::RANDOM || now.weather == now.relicWeather;
}

// What waits at a place is drawn as the band gets there, unless the map has named it before.
void RoadSight::CompareMap()
{
    broken.clear();
    // Ids are compared within one area only. The weak pointer doesn't keep an old area alive; once
    // it is gone, lock gives null and the names are forgotten.
    if (map.lock() != Explore().currentArea)
        named.clear();
    map = Explore().currentArea;
    if (!Explore().currentArea)
        return;
    for (const auto& site : Explore().currentArea->allSiteInAreaList)
    {
        const bool mayChange = !site->IsAhead() || !OrEmptyRow(site->originalGameData)->change_Encounter.empty();
        // A place that was reached or passed, or whose row lets its encounter change, is noted as
        // empty and so never compared. Getting a first name is no break either; only one name
        // followed by another is.
        const std::string waits = mayChange ? "" : site->encounterID;
        const std::string before = std::exchange(named[site->uniqueInstanceID], waits);
        if (!before.empty() && !waits.empty() && waits != before)
            broken = Format("{0}: {1} instead of {2}", site->siteID, waits, before);
    }
}

void RoadSight::TryToAnswer()
{
    const auto asking = Traveller::Asking();
    // One window within reach is enough, as the others may rightly lie beneath it.
    const bool isStuck = !asking.empty() && std::ranges::none_of(asking, [](const Object* window) {
        return Traveller::IsInReach(*window);
    });
    covered.clear();
    if (!isStuck)
        return;
    const HitArea* cover = Input::FrontmostAt({});
    covered = Format("{0} under {1}", asking.front()->Name(), cover ? cover->object->Path() : "nothing");
}

void RoadSight::Look()
{
    TryToAnswer();
    ReadLabels();
    CountWhatIsTold();
    ReadPrices();
    LookUp();
    CompareMap();
}

std::string RoadSight::Who() const { return Explore().encounter.empty() ? "the road" : Explore().encounter; }

static std::string InWords(const RoadSight::Purse& purse)
{
    return Format("{0} {1} {2} {3}", purse[0], purse[1], purse[2], purse[3]);
}

std::string RoadSight::How() const
{
    const ExploreState& state = Explore();
    // The last five are empty while all is well, so they follow each other without separators.
    return Format("chapter {0}, day {1}, {2}; gold, powder, potions, fatigue told {3}, given {4} {5}{6}{7}{8}{9}",
                  Run().chapter, Run().day, NameOf(state.phase), InWords(told), InWords(given), unsound, foreign,
                  cramped, covered, broken);
}

namespace {

bool CountsFromZero(const RoadSight&)
{
    const UserDataManager& run = Run();
    return run.gold() >= 0 && run.powder() >= 0 && run.potion() >= 0 && run.arrow_fire() >= 0 &&
           run.arrow_thunder() >= 0 && run.fatigue() >= 0 &&
           std::ranges::all_of(run.battleSlotDict,
                               [&](const auto& slot) { return run.GetBattleSlotUnitAndCallCount(slot.first) >= 0; });
}

bool HasEverybodyOnce(const RoadSight&)
{
    std::set<std::string> names;
    return std::ranges::all_of(Run().unitList,
                               [&](const auto& soldier) { return names.insert(soldier->originalUnitDataID).second; });
}

bool HasSeatsForAll(const RoadSight&) { return Run().unitList.size() <= 8; }

bool HasHealthOfTheirOwn(const RoadSight&)
{
    return std::ranges::all_of(Run().unitList,
                               [](const auto& unit) { return unit->hp() >= 0 && unit->hp() <= unit->maxHP(); });
}

bool ShowsWhatTheBandHas(const RoadSight&)
{
    constexpr float kReadable = 0.3f;
    // Without a journey on screen, or once the game is over, there is nothing to compare. Numbers
    // that are too faint, only lend their colour or have no level of their own are passed over
    // too.
    return !Journey::sInstance || Explore().gameOver() ||
           std::ranges::all_of(FindComponents<LabelUserProperty>(), [](const LabelUserProperty* number) {
               const auto level = ResourceLevel::Of(number->type);
               return number->onlyColor || number->type == eCostType::NEEDREVIVAL || !level ||
                      TotalAlpha(*number->object) < kReadable ||
                      number->object->Get<Label>()->Text() == ToText(level->value);
           });
}

// A summary doesn't tell the price of an answer.
bool GivesWhatItTells(const RoadSight& sight)
{
    // The sign is dropped, since a price lowers gold but raises fatigue. If 10 gold were told and
    // 7 given, a price of 3 explains it; equal amounts are matched by the 0.
    const auto isPrice = [&](int untold) { return std::ranges::count(sight.prices, std::abs(untold)) > 0; };
    for (std::size_t i = 0; i < sight.told.size(); ++i)
        if (sight.toldAnew[i] != 0 && sight.told[i] != 0 && !isPrice(sight.told[i] - sight.given[i]) &&
            !isPrice(sight.toldAnew[i] - sight.given[i]))
            return false;
    return true;
}

bool IsQuietAtTheTitle(const RoadSight&)
{
    return !Lobby::Instance || !Lobby::Instance->object->IsActive() ||
           (Audio::Music() == "introbgm" && TimeScale() == 1);
}

// Each check gives true while its sentence holds, and also where it has no meaning, such as the
// title's music during a journey.
constexpr Question<RoadSight> kQuestions[] = {
    {"Nothing is counted below zero", CountsFromZero},
    {"Nobody joins twice", HasEverybodyOnce},
    {"The band has eight seats", HasSeatsForAll},
    {"A soldier's health lies between none and full", HasHealthOfTheirOwn},
    {"The numbers above are those of the band", ShowsWhatTheBandHas, 1},
    {"What is told was given", GivesWhatItTells},
    {"The sky that a relic has given is there after each march",
     [](const RoadSight& sight) { return sight.keepsPaidSky; }},
    {"What the map has named waits there", [](const RoadSight& sight) { return sight.broken.empty(); }},
    {"A touch reaches what is asked", [](const RoadSight& sight) { return sight.covered.empty(); }, 60},
    {"At the title time runs, and its own music plays", IsQuietAtTheTitle, 3},
    {"Texts are written out", [](const RoadSight& sight) { return sight.unsound.empty(); }, 1},
    {"Texts have room", [](const RoadSight& sight) { return sight.cramped.empty(); }, 1},
    {"Texts are in the player's language", [](const RoadSight& sight) { return sight.foreign.empty(); }, 1},
};

} // namespace

std::span<const Question<RoadSight>> QuestionsOfRoad() { return kQuestions; }
