/*
 * Reads the code of story expressions to list the calls in them, with what is known of their
 * values, and counts the choices that stand together. The code has values before operators, so
 * ReadCalls plays it through on a stack that holds kinds instead of results. It walks nested
 * blocks and passes on where a call would print. MostChoicesIn walks the same blocks for rows of
 * choices.
 */
#include "StoryCalls.h"

#include <nlohmann/json.hpp>

#include <algorithm>

namespace {
using Kind = StoryNode::Kind;
using Where = StoryCall::Where;
using Argument = StoryCall::Argument;

Argument ReadLiteral(const nlohmann::json& element)
{
    if (element.is_boolean())
        return {Argument::Kind::Truth, {}};
    if (element.is_number_float())
        return {Argument::Kind::Fraction, {}};
    return {Argument::Kind::Whole, {}};
}

// Values stand before what is done with them.
void ReadCalls(const StoryExpression& expression, int line, Where where, std::vector<StoryCall>& calls)
{
    std::vector<Argument> values;
    // Takes the last values in the order in which they were written, and no more than there are.
    const auto take = [&](std::size_t count) {
        const auto first = values.end() - static_cast<std::ptrdiff_t>(std::min(count, values.size()));
        std::vector<Argument> taken(first, values.end());
        values.erase(first, values.end());
        return taken;
    };
    bool endsWithCall = false;
    // The code is the inside of a JSON list. With 1, "^a" and a call of F with exArgs 2, F gets a
    // whole number and the text "a", and leaves one computed value for what comes after it.
    for (const nlohmann::json& element : nlohmann::json::parse("[" + expression.code + "]"))
    {
        endsWithCall = element.is_object() && element.contains("x()");
        if (endsWithCall)
        {
            calls.push_back({element["x()"], take(element["exArgs"]), Where::Value, line});
            values.emplace_back();
        }
        else if (element.is_object())
            values.emplace_back();
        else if (!element.is_string())
            values.push_back(ReadLiteral(element));
        else if (const std::string text = element; text.starts_with('^'))
            values.push_back({Argument::Kind::Text, text.substr(1)});
        else if (text != "_") // a minus leaves the kind of its number
        {
            // An operator takes one value for "!" and otherwise two, and leaves a computed one.
            take(text == "!" ? 1 : 2);
            values.emplace_back();
        }
    }
    // Only a call at the very end gives what is printed. If an operator comes after it, it stays a
    // Value.
    if (endsWithCall)
        calls.back().where = where;
}

void ReadCalls(const StoryBlock& block, Where where, std::vector<StoryCall>& calls)
{
    for (const StoryNode& node : block)
    {
        for (const StoryExpression& condition : node.conditions)
            ReadCalls(condition, node.line, Where::Value, calls);
        if (node.kind == Kind::Print || node.kind == Kind::Do)
            ReadCalls(node.expression, node.line, node.kind == Kind::Print ? where : Where::Value, calls);
        // The first block of a choice counts as Choice, with whatever is nested in it. Other
        // blocks keep the place of the block around them.
        for (const StoryBlock& inner : node.blocks)
            ReadCalls(inner, node.kind == Kind::Choice && &inner == &node.blocks.front() ? Where::Choice : where,
                      calls);
    }
}

// Of choices that stand in one row; an "if" among them offers those of one of its blocks.
int CountOffered(const StoryNode& node)
{
    if (node.kind == Kind::Choice)
        return 1;
    int most = 0;
    for (const StoryBlock& block : node.blocks)
    {
        int offered = 0;
        // Only the blocks of a branch stand in the same row as their neighbours. With two choices
        // in one block and three in the other it offers three, since only one block is played.
        for (const StoryNode& inner : block)
            offered += node.kind == Kind::Branch ? CountOffered(inner) : 0;
        most = std::max(most, offered);
    }
    return most;
}
} // namespace

std::vector<StoryCall> CallsIn(const StoryBlock& block)
{
    std::vector<StoryCall> calls;
    ReadCalls(block, Where::Passage, calls);
    return calls;
}

OfferedChoices MostChoicesIn(const StoryBlock& block)
{
    OfferedChoices most, row;
    const auto keep = [&](const OfferedChoices& other) {
        if (other.count > most.count)
            most = other;
    };
    for (const StoryNode& node : block)
    {
        const int offered = CountOffered(node);
        // A node that offers nothing ends the row. Two choices and then a branch of up to three
        // make a row of five, at the line of the first choice.
        row = offered == 0 ? OfferedChoices() : OfferedChoices{row.count + offered, row.count ? row.line : node.line};
        keep(row);
        // Inner blocks have rows of their own, which compete with this one but don't add to it.
        for (const StoryBlock& inner : node.blocks)
            keep(MostChoicesIn(inner));
    }
    return most;
}
