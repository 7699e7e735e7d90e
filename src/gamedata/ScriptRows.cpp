/*
 * Reads scripts, message texts and hit rows from text, then makes typed values from the raw ones.
 * ListFields names what a record holds, a derived script adding its own fields to those of its
 * base; Init runs after the fields are filled and makes the ranges. ScriptList and ScriptIDs tell
 * apart the two forms in which a cell can name scripts.
 */
#include "gamedata/ScriptRows.h"

#include "engine/core/Text.h"
#include "gamedata/Cells.h"
#include "gamedata/StringHelper.h"

static void TrimAll(std::vector<std::string>& texts)
{
    for (std::string& text : texts)
        text = Trim(text);
}

// The result is kept, so a change to the list after the first call has no effect. Inside this
// struct FromTo means the list; the type of that name needs the leading colons.
const FromTo& IDCounts::fromTo()
{
    if (!mFromTo)
        mFromTo.emplace(FromTo);
    return *mFromTo;
}

void IDCounts::ListFields(Fields& fields) { KEEP(fields, ID, FromTo); }

// ---- when something may come -------------------------------------------------------------------------------------

void GamedataBaseScript::Init()
{
    for (auto* texts : {&IDs, &Has_Tags, &Has_Not_Tags})
        TrimAll(*texts);
    for (IDCounts& counts : Has_TagCounts)
        counts.ID = Trim(counts.ID);
    // The two names differ only in the case of the first letter: the raw list is read here and the
    // range made from it. Without a list, any day fits.
    day_Count_FromTo = FromTo(Day_Count_FromTo);
}

void GamedataBaseScript::ListFields(Fields& fields)
{
    KEEP(fields, IDs, Appear_Priority, Appear_Weight, Has_Tags, Has_TagCounts, Has_Not_Tags, PowerResource,
         Day_Count_FromTo);
}

std::vector<std::string> ScriptIDs(std::string_view text)
{
    const std::string_view ids = Trim(text);
    // The pieces keep their spaces: "a, b" gives "a" and " b", and the script's Init trims them
    // later. Empty text returns early, so that it makes no script.
    return ids.empty() ? std::vector<std::string>() : Split(ids, ",");
}

std::string ScriptList(std::string_view text)
{
    const std::string_view list = Trim(text);
    // A single object is wrapped, "{...}" to "[{...}]", so that the caller reads one form. Text
    // that starts with neither bracket gives an empty string, which sends the caller on to
    // ScriptIDs.
    if (list.starts_with('{'))
        return "[" + std::string(list) + "]";
    return list.starts_with('[') ? std::string(list) : "";
}

// ---- its kinds ---------------------------------------------------------------------------------------------------

// The ranges that are given stay as they are.
GamedataElementScriptAbility::GamedataElementScriptAbility(std::string id, MinMax value, std::string comment)
    : comment(std::move(comment)), id(std::move(id)), value_Range(value)
{}

// The parameters have the lifetime before the time after it, the initialisers the other way round,
// as the members are declared. The raw lists stay empty, so running Init on such a script would
// set its four ranges to 0.
GamedataElementScriptAbility::GamedataElementScriptAbility(std::string id, MinMax value, MinMax waitTime,
                                                           MinMax lifetime, MinMax afterLifetime)
    : id(std::move(id)), value_Range(value), waittime_Range(waitTime), after_Lifetime_Range(afterLifetime),
      lifetime_Range(lifetime)
{}

void GamedataElementScriptAbility::Init()
{
    // The base comes first and handles the shared ids, tags and days; without this call they would
    // stay raw.
    GamedataBaseScript::Init();
    id = Trim(id);
    waittime_Range = MinMax(Waittime_Range);
    after_Lifetime_Range = MinMax(After_Lifetime_Range);
    lifetime_Range = MinMax(Lifetime_Range);
    value_Range = MinMax(Value_Range);
}

void GamedataElementScriptAbility::ListFields(Fields& fields)
{
    GamedataBaseScript::ListFields(fields);
    KEEP(fields, comment, id, Value_Range, Waittime_Range, After_Lifetime_Range, Lifetime_Range, eachLifeTime);
}

void GamedataManagerScriptNeedCondition::Init()
{
    GamedataBaseScript::Init();
    // An empty list makes the range 0 to 0 here, unlike a FromTo, where it means anything.
    need_People_Range = MinMax(Need_People_Range);
    CheckLogic = Trim(CheckLogic);
}

void GamedataManagerScriptNeedCondition::ListFields(Fields& fields)
{
    GamedataBaseScript::ListFields(fields);
    KEEP(fields, Need_Food_Range, Need_People_Range, CheckLogic, CheckLogic_Val1, CheckLogic_Val2, CheckLogic_Val3);
}

// ---- texts -------------------------------------------------------------------------------------------------------

bool GamedataInfoText::IsNull() const
{
    return Text1.empty() && Text2.empty() && MsgBoxText1.empty() && MsgBoxText2.empty() && Button.empty();
}

GamedataInfoText GamedataInfoText::Text(const std::vector<std::pair<std::string, std::string>>& args) const
{
    // Works on a copy, so the same message can be filled again with other words.
    GamedataInfoText said = *this;
    for (std::string* text : {&said.Text1, &said.Text2, &said.MsgBoxText1, &said.MsgBoxText2, &said.Button})
        *text = StringHelper::Text(*text, args);
    return said;
}

std::optional<GamedataInfoText> GamedataInfoText::StringToGameDataScript(std::string_view text)
{
    // Only a text without a single character gives nothing; one of spaces becomes a Text1 of
    // spaces.
    if (text.empty())
        return {};
    GamedataInfoText read;
    // Only a leading brace marks a record. Other text, even with a leading square bracket, goes
    // into Text1 untrimmed.
    if (Trim(text).starts_with('{'))
        ReadRecord(Trim(text), read);
    else
        read.Text1 = text;
    return read;
}

void GamedataInfoText::ListFields(Fields& fields) { KEEP(fields, Text1, Text2, MsgBoxText1, MsgBoxText2, Button); }

// ---- a hit -------------------------------------------------------------------------------------------------------

template <class Member>
static void ParseIfGiven(std::string_view column, std::string& text, Member& member)
{
    // Trims the field itself, so the raw text changes too. An empty cell leaves the member at the
    // value it had.
    text = Trim(text);
    if (!text.empty())
        member = MemberCell<Member>(column, text);
}

// Each enum_ text has a typed partner without the prefix, and code that wants the effect reads
// that partner. A new pair needs a line here, or its partner stays at its default.
void baseOriginalGameData_Damage::Init()
{
    splashColor = Trim(splashColor);
    ParseIfGiven("enum_ignoreStatusEffectDamage_Status", enum_ignoreStatusEffectDamage_Status,
                 ignoreStatusEffectDamage_Status);
    ParseIfGiven("enum_statusEffect", enum_statusEffect, statusEffect);
    ParseIfGiven("enum_statusEffect_overlapping", enum_statusEffect_overlapping, statusEffect_overlapping);
    ParseIfGiven("enum_splashIgnoreStatusEffectDamage_Status", enum_splashIgnoreStatusEffectDamage_Status,
                 splashIgnoreStatusEffectDamage_Status);
    ParseIfGiven("enum_splashStatusEffect", enum_splashStatusEffect, splashStatusEffect);
    ParseIfGiven("enum_splashStatusEffect_overlapping", enum_splashStatusEffect_overlapping,
                 splashStatusEffect_overlapping);
}
