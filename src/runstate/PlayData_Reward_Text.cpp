/*
 * Writes the text that tells the player what a reward gives or takes. GetText turns the reward's
 * values into a table of $ words and their coloured replacements, translates the given text or the
 * row's own, and lets StringHelper::Text put the replacements in. DefaultText supplies a list of
 * lines made of the same words, for texts that contain $defaultrewardtext.
 */
#include "engine/core/Text.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/KoreanParticles.h"
#include "gamedata/NameList.h"
#include "gamedata/OriginalGameData_Relic.h"
#include "gamedata/OriginalGameData_Unit.h"
#include "gamedata/StringHelper.h"
#include "runstate/PlayData_Reward.h"

#include <cmath>

using Texts = std::vector<std::string>;
using Replacements = std::vector<std::pair<std::string, std::string>>;

static const std::string kGreen = "[44ff44ff]", kRed = "[FF4444ff]", kEnd = "[-]";

// A language that lacks the text shows the Korean one.
static std::string Phrase(std::string_view key, std::string_view korean)
{
    std::string text = GameDataManager::Instance().GetText(key, true);
    return text.empty() ? std::string(korean) : text;
}

// Something that a text may name, alone or in brackets.
struct Piece
{
    // GetText uses plain for a word such as $reward_gold and brackets for $reward_gold_brackets.
    std::string plain, brackets;
};

// An empty text gives an empty piece without colour marks, so that nothing is left on its line. In
// green, "a" becomes "[44ff44ff]a[-]" and "[44ff44ff](a)[-]".
static Piece Coloured(const std::string& colour, const std::string& text)
{
    return text.empty() ? Piece() : Piece{colour + text + kEnd, colour + "(" + text + ")" + kEnd};
}

// isGain decides the colour alone, while the sign follows the number: fatigue 5 is a red +5,
// fatigue -5 a green -5. Zero is shown as an uncoloured 0 rather than left empty.
static Piece Amount(int amount, bool isGain)
{
    std::string number = (amount > 0 ? "+" : "") + ToText(amount);
    return amount == 0 ? Piece{"0", "(0)"} : Coloured(isGain ? kGreen : kRed, number);
}

static std::string UnitName(const std::string& id)
{
    auto unit = GameDataManager::Instance().GetUnitData(id, true);
    // A unit that the tables lack is shown by its id; RelicNames leaves an unknown relic out
    // instead.
    return unit ? GameDataManager::Instance().CheckAndSetLanguageStr(unit->name) : id;
}

static Piece UnitNames(const std::string& colour, const Texts& units, const std::string& randomUnit)
{
    std::string names;
    for (const std::string& unit : units)
        AddName(names, UnitName(unit));
    if (!randomUnit.empty())
        AddName(names, UnitName(randomUnit));
    return Coloured(colour, names);
}

static Piece RelicNames(const Texts& relics)
{
    std::string names;
    for (const std::string& id : relics)
        if (auto relic = GameDataManager::Instance().GetRelic(id, true))
            AddName(names, GameDataManager::Instance().CheckAndSetLanguageStr(relic->name));
    return Coloured(kRed, names);
}

static Piece Upgrades(const Texts& upgrades)
{
    // Repeated entries are levels of the same upgrade: "a", "b", "a" are counted as a with 2 and b
    // with 1, and each gets one phrase.
    OrderedMap<std::string, int> levels;
    for (const std::string& upgrade : upgrades)
        ++levels[upgrade];
    std::string learned;
    for (const auto& [upgrade, count] : levels)
        AddName(learned, Format(Phrase("text_reward_levels", "{0} 레벨 {1}상승"), upgrade, count));
    return Coloured(kRed, learned);
}

static Piece Revival(bool allUnitRevival)
{
    if (!allUnitRevival)
        return {};
    // plain already carries its colour marks, so the bracket form holds one coloured stretch
    // inside another.
    std::string plain = kGreen + Phrase("text_reward_revival", "빈사상태의 유닛 전부 부활") + kEnd;
    return {plain, kGreen + "(+" + plain + ")" + kEnd};
}

static Piece Health(float share)
{
    // Unlike an amount of 0, an unchanged share gives an empty piece and so no text at all.
    if (share == 0)
        return {};
    bool isGain = share > 0;
    // A share of 0.25 becomes "+25" and -0.1 becomes "-10", whose minus comes with the number.
    // Rounding keeps a share like 0.29, which a float can't hold exactly, from being cut to 28.
    std::string percent = (isGain ? "+" : "") + ToText(static_cast<int>(std::nearbyint(share * 100)));
    const std::string& colour = isGain ? kGreen : kRed;
    std::string plain = colour + Format(Phrase("text_reward_health", "전체 유닛 HP {0}%"), percent) + kEnd;
    return {plain, colour + (isGain ? "(+" : "(") + plain + ")" + kEnd};
}

// A line for everything that the reward gives or takes.
static std::string DefaultText(const PlayData_Reward& reward)
{
    // The lines hold $ words instead of values; the numbers, names and colours come from the table
    // in GetText.
    std::string lines;
    auto addLine = [&](const std::string& line) { lines += (lines.empty() ? "" : "\n") + line; };
    auto add = [&](bool isTrue, std::string_view key, std::string_view korean) {
        if (isTrue)
            addLine(Phrase(key, korean));
    };
    // An amount of 0 meets neither of its two conditions and gets no line. Gold 50 with fatigue -3
    // gives the line for gained gold, then the one for recovered fatigue.
    add(reward.gold > 0, "text_reward_gold_more", "골드 획득 : $reward_gold");
    add(reward.gold < 0, "text_reward_gold_less", "골드 감소 : $reward_gold");
    add(reward.fatigue > 0, "text_reward_fatigue_more", "피로도 증가 : $reward_fatigue");
    add(reward.fatigue < 0, "text_reward_fatigue_less", "피로도 회복 : $reward_fatigue");
    add(reward.powder > 0, "text_reward_powder_more", "미스릴 획득 : $reward_powder");
    add(reward.powder < 0, "text_reward_powder_less", "미스릴 감소 : $reward_powder");
    add(reward.potion > 0, "text_reward_potion_more", "포션 획득 : $reward_potion");
    add(reward.potion < 0, "text_reward_potion_less", "포션 감소 : $reward_potion");
    add(reward.arrow_thunder > 0, "text_reward_thunder_more", "천둥화살 획득 : $reward_arrow_thunder");
    add(reward.arrow_thunder < 0, "text_reward_thunder_less", "천둥화살 감소 : $reward_arrow_thunder");
    add(reward.arrow_fire > 0, "text_reward_fire_more", "화염화살 획득 : $reward_arrow_fire");
    add(reward.arrow_fire < 0, "text_reward_fire_less", "화염화살 감소 : $reward_arrow_fire");
    add(!reward.AddUnits().empty() || !reward.AddRandomUnit.empty(), "text_reward_units_more",
        "유닛 획득 : $reward_addUnitText");
    add(!reward.RemoveUnits().empty() || !reward.RemoveRandomUnit.empty(), "text_reward_units_less",
        "유닛 뺏김 : $reward_subUnitText");
    // Health and Revival bring their whole phrase with them, so these lines consist of the word
    // alone.
    if (reward.hpMulAllUnit != 0)
        addLine("$reward_hpMulAllUnit");
    if (reward.allUnitRevival)
        addLine("$reward_AllUnitRevival");
    add(!reward.upgrades.empty(), "text_reward_upgrades", "업그레이드 : $reward_Upgrades");
    return lines;
}

std::string PlayData_Reward::GetText(std::string_view text2) const
{
    const std::pair<std::string, Piece> pieces[] = {
        {"$reward_fatigue", Amount(fatigue, fatigue < 0)},
        {"$reward_gold", Amount(gold, gold > 0)},
        {"$reward_powder", Amount(powder, powder > 0)},
        {"$reward_potion", Amount(potion, potion > 0)},
        {"$reward_arrow_fire", Amount(arrow_fire, arrow_fire > 0)},
        {"$reward_arrow_thunder", Amount(arrow_thunder, arrow_thunder > 0)},
        {"$reward_addUnitText", UnitNames(kGreen, AddUnits(), AddRandomUnit)},
        {"$reward_subUnitText", UnitNames(kRed, RemoveUnits(), RemoveRandomUnit)},
        {"$reward_hpMulAllUnit", Health(hpMulAllUnit)},
        {"$reward_Upgrades", Upgrades(upgrades)},
        {"$reward_AllUnitRevival", Revival(allUnitRevival)},
        {"$reward_Relics", RelicNames(relics)},
    };
    // Longer names stand before those that they begin with.
    Replacements words = {{"$defaultrewardtext", DefaultText(*this)}};
    // If $reward_gold were replaced first, $reward_gold_brackets would turn into the amount
    // followed by a stray "_brackets".
    for (const auto& [name, piece] : pieces)
        words.emplace_back(name + "_brackets", piece.brackets);
    for (const auto& [name, piece] : pieces)
        words.emplace_back(name, piece.plain);
    // Counts down for the same reason: $unitname1 is also the beginning of $unitname10, so 10 has
    // to be replaced before 1. The test comes before the decrement, which ends the loop after
    // index 0 without the unsigned i wrapping round into the body.
    for (std::size_t i = unitTagIDList.size(); i-- > 0;)
        words.emplace_back("$unitname" + ToText(i), UnitName(unitTagIDList[i]));

    GameDataManager& texts = GameDataManager::Instance();
    std::string text(text2.empty() ? originalGameData->text : text2);
    if (!text.empty())
        text = texts.GetLanguageText(text, false, false);
    // Filled in after the translation, because the language lookup goes by the text with its $
    // words still in it.
    text = StringHelper::Text(text, words);
    while (text.ends_with('\n')) // what wasn't given leaves its line empty
        text.pop_back();
    // Korean particles depend on the sound that ends the word before them, so they can be fixed
    // only once the names and numbers are in place.
    return texts.selectLanguage == eLanguages::KOREAN ? FixKoreanParticles(text) : text;
}
