#pragma once

#include "engine/services/Records.h"
#include "gamedata/HitEffects.h"
#include "gamedata/RowModel.h"

#include <optional>
#include <utility>

// Rows of scripts in the form that older tables have. No table of this game is written in it.

struct IDCounts
{
    std::string ID;
    std::vector<int> FromTo;

    const ::FromTo& fromTo(); // made at the first question
    void ListFields(Fields& fields);

private:
    std::optional<::FromTo> mFromTo;
};

// When something may come.
struct GamedataBaseScript
{
    std::vector<std::string> IDs;
    int Appear_Priority = kNoLimit;
    float Appear_Weight = 0;
    std::vector<std::string> Has_Tags;
    std::vector<IDCounts> Has_TagCounts;
    std::vector<std::string> Has_Not_Tags;
    int PowerResource = 0;
    std::vector<int> Day_Count_FromTo;

    FromTo day_Count_FromTo; // made by Init

    virtual ~GamedataBaseScript() = default;
    virtual void Init();
    virtual void ListFields(Fields& fields);

    // A JSON object, a list of them, or ids between commas. Nothing if the text has none.
    template <class Script>
    static std::optional<std::vector<Script>> StringToConditionGameDataScript(std::string_view text);
};

struct GamedataElementScriptAbility : GamedataBaseScript
{
    std::string comment, id;
    std::vector<float> Value_Range, Waittime_Range, After_Lifetime_Range, Lifetime_Range;
    bool eachLifeTime = false;

    MinMax value_Range, waittime_Range, after_Lifetime_Range, lifetime_Range; // made by Init

    GamedataElementScriptAbility() = default;
    GamedataElementScriptAbility(std::string id, MinMax value, std::string comment = {});
    GamedataElementScriptAbility(std::string id, MinMax value, MinMax waitTime, MinMax lifetime, MinMax afterLifetime);
    void Init() override;
    void ListFields(Fields& fields) override;
};

struct GamedataManagerScriptNeedCondition : GamedataBaseScript
{
    std::vector<float> Need_Food_Range, Need_People_Range;
    std::string CheckLogic;
    float CheckLogic_Val1 = 0, CheckLogic_Val2 = 0, CheckLogic_Val3 = 0;

    MinMax need_People_Range; // made by Init

    void Init() override;
    void ListFields(Fields& fields) override;
};

// What a message and its button say.
struct GamedataInfoText
{
    std::string Text1, Text2, MsgBoxText1, MsgBoxText2, Button;

    bool IsNull() const;
    GamedataInfoText
    Text(const std::vector<std::pair<std::string, std::string>>& args) const;             // with these words put in
    static std::optional<GamedataInfoText> StringToGameDataScript(std::string_view text); // JSON, or the first text
    void ListFields(Fields& fields);
};

// What a hit does, to the one who is struck and to those around.
struct baseOriginalGameData_Damage : iOriginalGameData
{
    int damage = 0;
    float knockBack = 0, knockbackSufferResist = 1;
    bool resetRush = false;
    float stunTime = 0;
    std::string enum_ignoreStatusEffectDamage_Status, enum_statusEffect, enum_statusEffect_overlapping;
    float statusEffect_Time = 0;
    int splashDamage = 0;
    float splashAngle = 360, splashRadius = 0, splashKnockback = 0, splashKnockbackSufferResist = 1;
    float splashStunTime = 0;
    bool splashResetRush = false;
    std::string splashColor = "FF00FFBF";
    bool ignoreArmor = false;
    std::string enum_splashIgnoreStatusEffectDamage_Status, enum_splashStatusEffect;
    std::string enum_splashStatusEffect_overlapping;
    float splashStatusEffect_Time = 0;

    // Made by Init
    eStatusEffect ignoreStatusEffectDamage_Status{}, statusEffect{};
    eStatusEffect_Overlapping statusEffect_overlapping{};
    eStatusEffect splashIgnoreStatusEffectDamage_Status{}, splashStatusEffect{};
    eStatusEffect_Overlapping splashStatusEffect_overlapping{};

    void Init() override;
};

// ---- in full -----------------------------------------------------------------------------------------------------

std::vector<std::string> ScriptIDs(std::string_view text); // between commas
std::string ScriptList(std::string_view text);             // the JSON list that the text holds, or nothing

template <class Script>
std::optional<std::vector<Script>> GamedataBaseScript::StringToConditionGameDataScript(std::string_view text)
{
    std::vector<Script> scripts;
    if (const std::string list = ScriptList(text); !list.empty())
        ReadRecord(list, scripts);
    else
        for (std::string& id : ScriptIDs(text))
            scripts.emplace_back().IDs = {std::move(id)};
    for (Script& script : scripts)
        script.Init();
    return scripts.empty() ? std::nullopt : std::optional(std::move(scripts));
}
