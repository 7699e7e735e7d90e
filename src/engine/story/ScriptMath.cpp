/*
 * Computes the operators of the story script on values of mixed kinds. Compute asks TryCompute,
 * which tries logic first, then lists, numbers, texts and targets, and passes the operands to the
 * function for their kind. An empty optional on the way means that the operator doesn't go with
 * these kinds, and only Compute turns it into a StoryFault. List items are indexes into the
 * program's items and are kept sorted, which the set operations here rely on.
 */
#include "engine/story/ScriptMath.h"

#include "engine/core/Text.h"

#include <algorithm>
#include <cmath>
#include <iterator>
#include <limits>
#include <optional>

namespace {
using Whole = std::int64_t;

// In the order of ScriptFunction.
// clang-format off
constexpr ScriptFunctionForm forms[] = {
    {"+", 2}, {"-", 2}, {"*", 2}, {"/", 2}, {"%", 2}, {"_", 1},
    {"==", 2}, {"!=", 2}, {"<", 2}, {">", 2}, {"<=", 2}, {">=", 2}, {"&&", 2}, {"||", 2}, {"!", 1},
    {"MIN", 2}, {"MAX", 2}, {"POW", 2}, {"FLOOR", 1}, {"CEILING", 1}, {"INT", 1}, {"FLOAT", 1},
    {"?", 2}, {"!?", 2}, {"L^", 2}, {"LIST_MIN", 1}, {"LIST_MAX", 1}, {"LIST_ALL", 1}, {"LIST_COUNT", 1},
    {"LIST_VALUE", 1}, {"LIST_INVERT", 1}};
// clang-format on
static_assert(std::size(forms) == static_cast<std::size_t>(ScriptFunction::ListInvert) + 1);

// What doesn't fit wraps around.
Whole Wrapped(ScriptFunction function, Whole left, Whole right)
{
    // Overflow is undefined for signed numbers but wraps for unsigned ones: the largest number
    // plus 1 becomes the smallest. Anything but Add and Subtract is multiplied here.
    const auto a = static_cast<std::uint64_t>(left), b = static_cast<std::uint64_t>(right);
    return static_cast<Whole>(function == ScriptFunction::Add        ? a + b
                              : function == ScriptFunction::Subtract ? a - b
                                                                     : a * b);
}

// Serves whole numbers and floats alike. It stands at the end of both, so a function that neither
// knows, such as Has, comes out empty here.
std::optional<ScriptValue> Compare(ScriptFunction function, const auto& left, const auto& right)
{
    switch (function)
    {
    case ScriptFunction::Equal:
        return left == right;
    case ScriptFunction::NotEqual:
        return left != right;
    case ScriptFunction::Less:
        return left < right;
    case ScriptFunction::Greater:
        return left > right;
    case ScriptFunction::LessOrEqual:
        return left <= right;
    case ScriptFunction::GreaterOrEqual:
        return left >= right;
    default:
        return {};
    }
}

std::optional<ScriptValue> ComputeWhole(ScriptFunction function, Whole left, Whole right)
{
    switch (function)
    {
    case ScriptFunction::Add:
    case ScriptFunction::Subtract:
    case ScriptFunction::Multiply:
        return Wrapped(function, left, right);
    case ScriptFunction::Negate:
        return Wrapped(ScriptFunction::Subtract, 0, left);
    case ScriptFunction::Divide:
    case ScriptFunction::Modulo:
        if (right == 0)
            throw StoryFault("a division by zero");
        if (right == -1) // the quotient of the smallest number does not fit
            return function == ScriptFunction::Divide ? Wrapped(ScriptFunction::Subtract, 0, left) : Whole(0);
        // Rounds toward zero, and the remainder takes the sign of the left side: -7 / 2 is -3 and
        // -7 % 2 is -1.
        return function == ScriptFunction::Divide ? left / right : left % right;
    case ScriptFunction::Min:
        return std::min(left, right);
    case ScriptFunction::Max:
        return std::max(left, right);
    case ScriptFunction::Power:
        // The result is a float even for two whole numbers: 2 POW 3 gives 8.0.
        return std::pow(static_cast<double>(left), static_cast<double>(right));
    case ScriptFunction::Floor:
    case ScriptFunction::Ceiling:
    case ScriptFunction::ToInt:
        return left;
    case ScriptFunction::ToFloat:
        return static_cast<double>(left);
    default:
        return Compare(function, left, right);
    }
}

std::optional<ScriptValue> ComputeFloat(ScriptFunction function, double left, double right)
{
    switch (function)
    {
    case ScriptFunction::Add:
        return left + right;
    case ScriptFunction::Subtract:
        return left - right;
    case ScriptFunction::Multiply:
        return left * right;
    case ScriptFunction::Negate:
        return -left;
    case ScriptFunction::Divide:
    case ScriptFunction::Modulo:
        // Floats would give infinity or NaN here; the script gets the same fault as with whole
        // numbers.
        if (right == 0)
            throw StoryFault("a division by zero");
        return function == ScriptFunction::Divide ? left / right : std::fmod(left, right);
    case ScriptFunction::Min:
        return std::min(left, right);
    case ScriptFunction::Max:
        return std::max(left, right);
    case ScriptFunction::Power:
        return std::pow(left, right);
    case ScriptFunction::Floor:
        // Stays a float, as does the ceiling: 2.7 becomes 2.0. Only ToInt changes the kind, and it
        // cuts toward zero, so -2.7 becomes -2.
        return std::floor(left);
    case ScriptFunction::Ceiling:
        return std::ceil(left);
    case ScriptFunction::ToInt:
        return ToWhole(left);
    case ScriptFunction::ToFloat:
        return left;
    default:
        return Compare(function, left, right);
    }
}

// Texts can be joined, searched and tested for equality, but have no order: Less and its like come
// out empty and end as a fault.
std::optional<ScriptValue> ComputeText(ScriptFunction function, const std::string& left, const std::string& right)
{
    switch (function)
    {
    case ScriptFunction::Add:
        return MakeText(left + right);
    case ScriptFunction::Equal:
        return left == right;
    case ScriptFunction::NotEqual:
        return left != right;
    case ScriptFunction::Has:
        return left.find(right) != left.npos;
    case ScriptFunction::HasNot:
        return left.find(right) == left.npos;
    default:
        return {};
    }
}

Whole ValueOf(int item, const StoryProgram& program) { return program.items[item].value; }

// All items of the lists that this one draws on, not only those it holds. Sorted by index, because
// ListInvert passes them to set_difference.
std::vector<int> AllItems(const ScriptItems& list, const StoryProgram& program)
{
    std::vector<int> all;
    for (int origin : Origins(list, program))
        std::ranges::copy(program.lists[origin].items, std::back_inserter(all));
    std::ranges::sort(all);
    return all;
}

ScriptValue ComputeList(ScriptFunction function, const ScriptItems& list, const StoryProgram& program)
{
    ScriptItems result;
    switch (function)
    {
    case ScriptFunction::ListCount:
        return static_cast<Whole>(list.items.size());
    case ScriptFunction::ListValue:
        // The last item counts as the one with the highest value, as the first does as the lowest
        // in ListMin. This needs the order of the indexes to follow the values. An empty list has
        // the value 0.
        return list.items.empty() ? 0 : ValueOf(list.items.back(), program);
    case ScriptFunction::ListMin:
    case ScriptFunction::ListMax:
        // The result is again a list, with one item or, from an empty list, none.
        if (!list.items.empty())
            result.items = {function == ScriptFunction::ListMin ? list.items.front() : list.items.back()};
        break;
    case ScriptFunction::ListAll:
        result.items = AllItems(list, program);
        break;
    default: // ListInvert
        // What the lists have and this one lacks: of the items 3, 4 and 5, a list holding only 4
        // gives 3 and 5.
        std::ranges::set_difference(AllItems(list, program), list.items, std::back_inserter(result.items));
    }
    return MakeList(std::move(result));
}

ScriptValue Join(ScriptFunction function, const ScriptItems& left, const ScriptItems& right,
                 const StoryProgram& program)
{
    ScriptItems result;
    auto out = std::back_inserter(result.items);
    if (function == ScriptFunction::Common)
        std::ranges::set_intersection(left.items, right.items, out);
    else
    {
        // The lists it came from are noted, since the result may be empty: taking an item from
        // itself leaves nothing, yet ListAll can still find the items through Origins.
        result.origins = Origins(left, program);
        if (function == ScriptFunction::Add)
            std::ranges::set_union(left.items, right.items, out);
        else
            std::ranges::set_difference(left.items, right.items, out);
    }
    return MakeList(std::move(result));
}

// Compares the ends of two lists. An empty one is below any other.
bool IsBelow(const ScriptItems& left, const ScriptItems& right, bool orEqual, const StoryProgram& program)
{
    // With one side empty, only the right one matters: nothing is below an empty list, and an
    // empty list is below one with items.
    if (left.items.empty() || right.items.empty())
        return !right.items.empty();
    const Whole leftMin = ValueOf(left.items.front(), program), leftMax = ValueOf(left.items.back(), program);
    const Whole rightMin = ValueOf(right.items.front(), program), rightMax = ValueOf(right.items.back(), program);
    // Strictly below means no overlap: values 1 and 3 are below 4 and 5. For "or equal" it is
    // enough that neither end lies higher, so 1 and 3 also pass against 2 and 3.
    return orEqual ? leftMin <= rightMin && leftMax <= rightMax : leftMax < rightMin;
}

std::optional<ScriptValue> ComputeLists(ScriptFunction function, const ScriptItems& left, const ScriptItems& right,
                                        const StoryProgram& program)
{
    const auto has = [&] {
        // An empty list is never contained, although std::ranges::includes would say so. HasNot is
        // therefore true for it.
        return !left.items.empty() && !right.items.empty() && std::ranges::includes(left.items, right.items);
    };
    switch (function)
    {
    case ScriptFunction::Add:
    case ScriptFunction::Subtract:
    case ScriptFunction::Common:
        return Join(function, left, right, program);
    case ScriptFunction::Has:
        return has();
    case ScriptFunction::HasNot:
        return !has();
    case ScriptFunction::Equal:
        // Compares the items themselves, not their values: two items of value 1 from different
        // lists are not equal.
        return left.items == right.items;
    case ScriptFunction::NotEqual:
        return left.items != right.items;
    case ScriptFunction::Less:
        return IsBelow(left, right, false, program);
    case ScriptFunction::LessOrEqual:
        return IsBelow(left, right, true, program);
    case ScriptFunction::Greater:
        // Greater is Less with the sides exchanged.
        return IsBelow(right, left, false, program);
    case ScriptFunction::GreaterOrEqual:
        return IsBelow(right, left, true, program);
    default:
        return {};
    }
}

// Each item becomes the one with the new value in its list, or drops out.
ScriptValue MoveItems(const ScriptItems& list, Whole by, const StoryProgram& program)
{
    // Origins are taken from the list before the move, so they are kept even if each item drops
    // out.
    ScriptItems result{{}, Origins(list, program)};
    for (int item : list.items)
    {
        const std::vector<int>& own = program.lists[program.items[item].list].items;
        const Whole value = Wrapped(ScriptFunction::Add, ValueOf(item, program), by);
        // The search needs the items of a list in order of value. With the values 1, 2 and 5,
        // moving by 1 turns 1 into 2, while 2 looks for 3, finds 5 and drops out.
        auto found = std::ranges::lower_bound(own, value, {}, [&](int other) { return ValueOf(other, program); });
        if (found != own.end() && ValueOf(*found, program) == value)
            result.items.push_back(*found);
    }
    std::ranges::sort(result.items); // items with equal values may have become the same one
    result.items.erase(std::ranges::unique(result.items).begin(), result.items.end());
    return MakeList(std::move(result));
}

// The value as a number, or empty if it is none. A bool counts as 1 or 0 and ScriptVoid as 0; a
// text is not parsed. Callers test whether there is a result, so a plain 0 passes as well.
std::optional<double> Number(const ScriptValue& value)
{
    if (auto whole = std::get_if<Whole>(&value))
        return static_cast<double>(*whole);
    if (auto truth = std::get_if<bool>(&value))
        return *truth;
    if (auto number = std::get_if<double>(&value))
        return *number;
    if (std::holds_alternative<ScriptVoid>(value))
        return 0;
    return {};
}

// Both sides must have a Number, as it is read without a check. One float makes the whole
// computation a float: 1 + 0.5 is 1.5, while true + 1 is the whole number 2.
std::optional<ScriptValue> ComputeNumbers(ScriptFunction function, const ScriptValue& left, const ScriptValue& right)
{
    // A whole number is taken directly, since a double can't hold each one beyond 2^53.
    const auto whole = [](const ScriptValue& value) {
        auto own = std::get_if<Whole>(&value);
        return own ? *own : Whole(*Number(value));
    };
    if (std::holds_alternative<double>(left) || std::holds_alternative<double>(right))
        return ComputeFloat(function, *Number(left), *Number(right));
    return ComputeWhole(function, whole(left), whole(right));
}

std::optional<ScriptValue> TryCompute(ScriptFunction function, const ScriptValue& left, const ScriptValue& right,
                                      const StoryProgram& program)
{
    // Logic goes by IsTrue alone and so comes before any look at the kinds. Both operands have
    // been computed by now, so nothing is skipped by a false left side.
    if (function == ScriptFunction::And)
        return IsTrue(left) && IsTrue(right);
    if (function == ScriptFunction::Or)
        return IsTrue(left) || IsTrue(right);
    if (function == ScriptFunction::Not)
        return !IsTrue(left);

    const auto leftList = std::get_if<ScriptList>(&left), rightList = std::get_if<ScriptList>(&right);
    // Relies on the order of ScriptFunction, where ListMin to ListInvert are the last ones. A new
    // function behind them would be taken for a list function too.
    if (leftList && function >= ScriptFunction::ListMin)
        return ComputeList(function, **leftList, program);
    if (leftList && rightList)
        return ComputeLists(function, **leftList, **rightList, program);
    // A whole number beside a list moves its items. Subtracting 1 is moving by -1, negated with
    // Wrapped because the smallest number has no opposite.
    if (auto by = std::get_if<Whole>(&right); leftList && by)
    {
        if (function == ScriptFunction::Add || function == ScriptFunction::Subtract)
            return MoveItems(
                **leftList, function == ScriptFunction::Add ? *by : Wrapped(ScriptFunction::Subtract, 0, *by), program);
        // Other functions, such as comparing a list with a number, are refused.
        return {};
    }

    const bool isUnary = FormOf(function).operands == 1;
    // With one operand the left value is passed twice, because ComputeNumbers reads both sides and
    // the right one may not be a number.
    if (Number(left) && (isUnary || Number(right)))
        return ComputeNumbers(function, left, isUnary ? left : right);

    const auto printable = [](const ScriptValue& value) {
        return Number(value) || std::holds_alternative<ScriptText>(value);
    };
    // At least one side is a text here if the function takes two operands, as pairs of numbers
    // have been dealt with above. The other side is printed first, so a text and a number can be
    // joined or compared.
    if (printable(left) && printable(right))
        return ComputeText(function, Print(left, program), Print(right, program));

    const auto leftTarget = std::get_if<ScriptTarget>(&left), rightTarget = std::get_if<ScriptTarget>(&right);
    // Targets are equal if they lead to the same place, even under different numbers. The last
    // comparison turns the answer round for NotEqual.
    if (leftTarget && rightTarget && (function == ScriptFunction::Equal || function == ScriptFunction::NotEqual))
        return (program.targets[leftTarget->target].place == program.targets[rightTarget->target].place) ==
               (function == ScriptFunction::Equal);
    return {};
}

std::string_view KindOf(const ScriptValue& value)
{
    // Indexed by the alternative that the value holds, so the names must stay in the order of
    // ScriptValue's kinds.
    static constexpr std::string_view kinds[] = {"nothing", "nothing", "a bool",   "an int",      "a float",
                                                 "a text",  "a list",  "a target", "a reference", "a tag"};
    return kinds[value.index()];
}
} // namespace

// The function's number is the index into forms. The static_assert there notices a missing entry,
// but not two in the wrong order.
const ScriptFunctionForm& FormOf(ScriptFunction function) { return forms[static_cast<int>(function)]; }

ScriptValue Compute(ScriptFunction function, const ScriptValue& left, const ScriptValue& right,
                    const StoryProgram& program)
{
    // Tests whether there is a result, not what it is: a computed false is returned like any
    // other.
    if (std::optional<ScriptValue> result = TryCompute(function, left, right, program))
        return std::move(*result);
    if (Exists(right))
        throw StoryFault(
            Format("{0} does not go with {1} and {2}", FormOf(function).name, KindOf(left), KindOf(right)));
    throw StoryFault(Format("{0} does not go with {1}", FormOf(function).name, KindOf(left)));
}

// Keeps the items whose values lie between the bounds, both included: from 2 to 4 leaves 2, 3 and
// 4 of the values 1 to 5. A list as a bound stands for its smallest value at the lower end and its
// largest at the upper one.
ScriptValue ListRange(const ScriptItems& list, const ScriptValue& from, const ScriptValue& to,
                      const StoryProgram& program)
{
    const auto bound = [&](const ScriptValue& value, Whole none, bool smallest) {
        if (auto other = std::get_if<ScriptList>(&value))
        {
            const std::vector<int>& items = (*other)->items;
            // An empty list sets no limit on its side.
            return items.empty() ? none : ValueOf(smallest ? items.front() : items.back(), program);
        }
        std::optional<double> number = Number(value);
        if (!number)
            throw StoryFault("a list's range has neither numbers nor lists as bounds");
        return ToWhole(*number);
    };
    const Whole lower = bound(from, std::numeric_limits<Whole>::min(), true);
    const Whole upper = bound(to, std::numeric_limits<Whole>::max(), false);
    ScriptItems result{{}, Origins(list, program)};
    std::ranges::copy_if(list.items, std::back_inserter(result.items), [&](int item) {
        const Whole value = ValueOf(item, program);
        return value >= lower && value <= upper;
    });
    return MakeList(std::move(result));
}

std::int64_t ToWhole(double value)
{
    // The limit itself is one more than the largest whole number, while its negative is exactly
    // the smallest one; hence >= above but < below. Casting a double outside this range would be
    // undefined, so it is held at the ends, and NaN becomes 0.
    constexpr double limit = 9223372036854775808.0; // 2^63
    if (std::isnan(value))
        return 0;
    if (value >= limit)
        return std::numeric_limits<Whole>::max();
    return value < -limit ? std::numeric_limits<Whole>::min() : static_cast<Whole>(value);
}

// The lists that the items belong to, each once and sorted: items from lists 2, 0 and 2 give 0 and
// 2. Only an empty list falls back on the origins noted in it, so these matter just when no items
// are left to tell.
std::vector<int> Origins(const ScriptItems& list, const StoryProgram& program)
{
    if (list.items.empty())
        return list.origins;
    std::vector<int> origins;
    for (int item : list.items)
        origins.push_back(program.items[item].list);
    std::ranges::sort(origins);
    origins.erase(std::ranges::unique(origins).begin(), origins.end());
    return origins;
}
