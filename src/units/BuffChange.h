#pragma once

#include "engine/core/Colour.h"
#include "gamedata/Cells.h"
#include "gamedata/HitEffects.h"

#include <algorithm>
#include <optional>

// One change that a buff makes to a stat. What its row lacks changes nothing.
struct BuffChange
{
    template <class Row>
    BuffChange(const Row& row, std::size_t i)
    {
        if (i < row.value_ChangeValueOverlapList.size())
            overlap = row.value_ChangeValueOverlapList[i];
        if (i < row.changeValue.size())
            value = row.changeValue[i];
        if (i < row.changeStrValue.size())
            text = row.changeStrValue[i];
    }
    BuffChange Whole() const // with the number cut toward zero
    {
        BuffChange whole = *this;
        if (value)
            whole.value = static_cast<float>(static_cast<int>(*value));
        return whole;
    }
    BuffChange Of(float own) const // what it adds is a share of that
    {
        BuffChange share = *this;
        if (value && overlap == eUnitBuff_changeValueOverlap::ADD)
            share.value = *value * own;
        return share;
    }

    void Fold(float& stat) const
    {
        using enum eUnitBuff_changeValueOverlap;
        if (!overlap || !value)
            return;
        switch (*overlap)
        {
        case REPLACE:
            stat = *value;
            break;
        case ADD:
            stat += *value;
            break;
        case MAX:
            stat = std::max(stat, *value);
            break;
        case MIN:
            stat = std::min(stat, *value);
            break;
        default:
            break;
        }
    }
    // Of a speed, or the time between blows. What a stance doesn't do at all stays so, however much is added; and what
    // is taken away leaves half of what the stance gives.
    void FoldPace(float& pace, float own) const
    {
        const bool adds = overlap == eUnitBuff_changeValueOverlap::ADD;
        if (adds && (own <= 0 || pace == 0))
            return;
        const float least = std::min(pace, own / 2);
        Fold(pace);
        if (adds)
            pace = std::max(pace, least);
    }
    // Of what multiplies a pace. 0 says "never", until another is put in its place.
    void FoldPaceFactor(float& factor) const
    {
        if (factor != 0 || overlap == eUnitBuff_changeValueOverlap::REPLACE)
            Fold(factor);
    }
    void Fold(int& stat) const
    {
        float folded = static_cast<float>(stat);
        Whole().Fold(folded);
        stat = static_cast<int>(folded);
    }
    void Fold(bool& stat) const
    {
        using enum eUnitBuff_changeValueOverlap;
        if (!overlap || !value)
            return;
        const bool on = *value == 1;
        if (*overlap == REPLACE)
            stat = on;
        else if (*overlap == AND)
            stat = stat && on;
        else if (*overlap == OR)
            stat = stat || on;
    }
    void Fold(Colour& stat) const
    {
        if (text.size() >= 8)
            stat = ColourCell("changeStrValue", text);
    }
    template <class Choice>
    void Fold(Choice& stat) const // of an enumeration, by name
    {
        stat = ParseMember<Choice>(text).value_or(stat);
    }

    std::optional<eUnitBuff_changeValueOverlap> overlap;
    std::optional<float> value;
    std::string_view text;
};
