#pragma once

#include "engine/core/EnumNames.h"
#include "runstate/JourneyPhase.h"

// For logs. JourneyPhase.h itself is read by half the game.
template <>
struct EnumNames<Phase>
{
    static constexpr std::pair<std::string_view, Phase> list[] = {
        {"None", Phase::None},   {"ChapterStart", Phase::ChapterStart},
        {"March", Phase::March}, {"Site", Phase::Site},
        {"Camp", Phase::Camp},   {"Orders", Phase::Orders},
        {"Visit", Phase::Visit}, {"Leaving", Phase::Leaving},
        {"Over", Phase::Over}};
};
template <>
struct EnumNames<Playing>
{
    static constexpr std::pair<std::string_view, Playing> list[] = {
        {"Nothing", Playing::Nothing}, {"Due", Playing::Due},     {"Battle", Playing::Battle},
        {"Reward", Playing::Reward},   {"Story", Playing::Story}, {"Store", Playing::Store},
        {"Place", Playing::Place}};
};
