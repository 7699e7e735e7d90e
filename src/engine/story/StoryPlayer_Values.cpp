/*
 * Carries out what touches values: calls into the game, printing, choices, variables and chance.
 * Operands are popped in the reverse of the order in which they were pushed, and results go back
 * through Push, which charges effort for large ones. Printed text goes to the innermost row of
 * state.row, which is either the line or a text being collected as a value. Variables are named by
 * a ScriptReference, whose frame is 0 for globals and counts from 1 for the temporaries of the
 * current thread.
 */
#include "engine/core/Text.h"
#include "engine/story/ScriptMath.h"
#include "engine/story/StoryPlayer.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <limits>
#include <numeric>
#include <ranges>

namespace {
// Work is charged by size, rounded down: a text of 40 bytes costs 2, one of 15 nothing.
constexpr std::size_t BytesPerEffort = 16, ItemsPerEffort = 4, FramesPerEffort = 4;
constexpr int LongestReferenceChain = 100;

std::size_t EffortOf(const ScriptValue& value)
{
    if (auto text = std::get_if<ScriptText>(&value))
        return (*text)->size() / BytesPerEffort;
    if (auto list = std::get_if<ScriptList>(&value))
        return (*list)->items.size() / ItemsPerEffort;
    return 0;
}

// The generator of the story format: the same start gives the same draws on every machine.
constexpr std::int64_t ChanceModulus = 2147483647, ChanceFactor = 16807;

// Brings a start into the modulus. Zero would stay zero under multiplication, so it becomes
// 2147483646; a start of -1 becomes 2147483645.
std::int64_t ChanceStart(std::int64_t value)
{
    value %= ChanceModulus;
    return value > 0 ? value : value + ChanceModulus - 1;
}

// For a value under the modulus the product stays far below the limit of 64 bits. From 1 the draws
// are 16807, then 282475249.
std::int64_t ChanceNext(std::int64_t value) { return ChanceFactor * value % ChanceModulus; }
} // namespace

// Whole numbers outside the range of int stop at its limits: 3000000000 becomes 2147483647. A
// value that does not exist and a void both give an empty StoryValue; what is left, such as a
// list, goes over as its printed text.
StoryValue ToGame(const ScriptValue& value, const StoryProgram& program)
{
    constexpr std::int64_t smallest = std::numeric_limits<int>::min(), largest = std::numeric_limits<int>::max();
    if (auto truth = std::get_if<bool>(&value))
        return *truth;
    if (auto whole = std::get_if<std::int64_t>(&value))
        return static_cast<int>(std::clamp(*whole, smallest, largest));
    if (auto number = std::get_if<double>(&value))
        return static_cast<float>(*number);
    if (!Exists(value) || std::holds_alternative<ScriptVoid>(value))
        return {};
    return Print(value, program);
}

ScriptValue FromGame(const StoryValue& value)
{
    if (auto truth = std::get_if<bool>(&value))
        return *truth;
    if (auto whole = std::get_if<int>(&value))
        return std::int64_t(*whole);
    if (auto text = std::get_if<std::string>(&value))
        return MakeText(*text);
    if (auto number = std::get_if<float>(&value))
    {
        // By way of its shortest text: 0.3 stays 0.3 as a wider number.
        char digits[32];
        double wide = *number;
        // Plain widening would turn 0.3f into about 0.3000000119, which is not equal to the
        // story's own 0.3. Infinite and undefined numbers keep the plain widening.
        if (auto end = std::to_chars(digits, std::end(digits), *number).ptr; std::isfinite(wide))
            std::from_chars(digits, end, wide);
        return wide;
    }
    return ScriptVoid{};
}

void StoryPlayer::CallGame(const Instruction& instruction)
{
    const StoryProgram::GameFunction& called = program->functions[instruction.a];
    auto bound = functions.find(called.name);
    if (bound == functions.end())
    {
        if (called.knot < 0)
            throw StoryFault(Format("the game has no function {0}", called.name));
        // The story's own knot stands in, entered as a function, and the arguments stay on the
        // stack.
        Call(StoryFrame::Kind::Function);
        Thread().last = Top().at;
        CountAround({called.knot, 0}, Top().at);
        Top().at = {called.knot, 0};
        jumped = true;
        return;
    }
    // A call may have effects outside the story that no saved state can take back, so looking
    // ahead only notes it. The arguments stay on the stack and no result is pushed.
    if (lookingAhead)
    {
        metGameFunction = true; // it runs once the next line begins
        return;
    }
    if (static_cast<int>(bound->second.arguments) != called.arguments)
        throw StoryFault(
            Format("{0} has {1} arguments and takes {2}", called.name, called.arguments, bound->second.arguments));

    if (called.arguments < 0 || static_cast<std::size_t>(called.arguments) > state.values.size())
        throw StoryFault("a value is missing");

    // The last argument lies on top, so the row is filled from its end: values pushed as 1, 2
    // arrive as {1, 2}.
    std::vector<StoryValue> arguments(called.arguments);
    for (StoryValue& argument : std::views::reverse(arguments))
        argument = ToGame(Pop(), *program);
    StoryValue result;
    inGameFunction = true;
    try
    {
        result = bound->second.call(arguments);
    }
    catch (...)
    {
        inGameFunction = false; // the story stays usable
        throw;
    }
    inGameFunction = false;
    Push(FromGame(result));
}

void StoryPlayer::AddText(std::string_view text)
{
    if (Top().evaluating)
        Push(MakeText(std::string(text)));
    else
        Print(text);
}

void StoryPlayer::AddValue(ScriptValue value)
{
    if (Top().evaluating)
        Push(std::move(value));
}

void StoryPlayer::AddTag(std::string_view text)
{
    // Within a collected text the tag's words are dropped and a marker goes on the stack, below
    // the text that EndText pushes later. PopChoiceText clears such markers away.
    if (state.row.InText())
        Push(ScriptTag{});
    else
        state.row.AddTag(text);
}

void StoryPlayer::PrintValue()
{
    if (state.values.empty())
        return;
    const ScriptValue value = Pop();
    if (!std::holds_alternative<ScriptVoid>(value))
        Print(::Print(value, *program));
}

// Words that a function prints stand where it is called.
void StoryPlayer::NotePlaceOf(std::string_view text)
{
    const auto isCaller = [](const StoryFrame& frame) { return frame.kind != StoryFrame::Kind::Function; };
    // Goes from the innermost frame outwards, past functions called by functions. Blank text
    // leaves the noted place alone.
    const auto caller = std::ranges::find_if(std::views::reverse(Thread().frames), isCaller);
    if (caller != Thread().frames.rend() && !Trim(text).empty())
        state.rowContainer = caller->at.container;
}

void StoryPlayer::Print(std::string_view text)
{
    Spend(text.size() / BytesPerEffort);
    NotePlaceOf(text);
    const int rowStart = state.row.InnerStart();
    // A function is in its opening while its rowStart lies in the innermost row. Once it has
    // printed words, rowStart is -1, which is less than the start of any row.
    const bool inOpening = Top().kind == StoryFrame::Kind::Function && Top().rowStart >= rowStart;
    if (!state.row.Add(text, inOpening) || !inOpening)
        return;
    // Words from a function called within another end the opening of both. The walk stops at a
    // frame that is no function, began before the innermost row or has printed already.
    for (StoryFrame& frame : std::views::reverse(Thread().frames))
    {
        if (frame.kind != StoryFrame::Kind::Function || frame.rowStart < rowStart)
            break;
        frame.rowStart = -1;
    }
}

// The row may get shorter than it was when a function began.
void StoryPlayer::Glue()
{
    Spend(Thread().frames.size() / FramesPerEffort);
    state.row.Glue();
    // If a function began at piece 5 and the row is cut to 4 pieces, its rowStart becomes 4
    // instead of pointing behind the row; -1 stays -1.
    for (StoryFrame& frame : Thread().frames)
        frame.rowStart = std::min(frame.rowStart, state.row.Size());
}

void StoryPlayer::EndText()
{
    // Without an inner row, StoryRow::EndText would look for a piece before the first one.
    if (!state.row.InText())
        throw StoryFault("a text ends that never began");
    Push(MakeText(state.row.EndText()));
    Top().evaluating = true;
}

void StoryPlayer::EndTag()
{
    state.row.EndTag();
    if (state.row.InText())
        Push(ScriptTag{});
}

void StoryPlayer::Offer(const Instruction& instruction)
{
    const int flags = instruction.b;
    const Target& target = program->targets[instruction.a];
    if (!target.place)
        throw StoryFault(Format("{0} leads nowhere", target.path));
    // Condition, choice-only text and start text come off in this order. All are taken before the
    // choice can be turned down, or a refused one would leave its texts on the stack.
    bool offered = !(flags & StoryProgram::HasCondition) || IsTrue(Pop());
    const std::string choiceOnly = flags & StoryProgram::HasChoiceOnly ? PopChoiceText() : "";
    const std::string start = flags & StoryProgram::HasStart ? PopChoiceText() : "";
    if ((flags & StoryProgram::Once) && VisitsOf(target.container) > 0)
        offered = false;
    if (!offered)
        return;
    // The offer takes the thread as it stands, so its frames and temporaries are paid for first.
    Spend(CopyEffort());
    StoryOffer offer{std::string(Trim(start + choiceOnly)), instruction.a, bool(flags & StoryProgram::Hidden),
                     Thread()};
    state.offers.push_back(std::make_shared<const StoryOffer>(std::move(offer)));
}

std::string StoryPlayer::PopChoiceText()
{
    const std::string text = ::Print(Pop(), *program);
    while (!state.values.empty() && std::holds_alternative<ScriptTag>(state.values.back()))
        state.values.pop_back();
    return text;
}

void StoryPlayer::Push(ScriptValue value)
{
    Spend(EffortOf(value));
    state.values.push_back(std::move(value));
}

const ScriptValue& StoryPlayer::Peek() const
{
    if (state.values.empty())
        throw StoryFault("a value is missing");
    return state.values.back();
}

ScriptValue StoryPlayer::Pop()
{
    ScriptValue value = Peek();
    state.values.pop_back();
    return value;
}

std::int64_t StoryPlayer::PopWhole()
{
    const ScriptValue number = ::Compute(ScriptFunction::ToInt, Pop(), {}, *program);
    return std::get<std::int64_t>(number);
}

ScriptList StoryPlayer::PopList()
{
    const ScriptValue value = Pop();
    if (auto list = std::get_if<ScriptList>(&value))
        return *list;
    throw StoryFault("a list is missing");
}

// The reference leads into the program, so it outlives the popped value.
const StoryProgram::Target& StoryPlayer::PopTarget()
{
    const ScriptValue value = Pop();
    if (auto target = std::get_if<ScriptTarget>(&value))
        return program->targets[target->target];
    throw StoryFault("a target is missing");
}

// For 7 - 2 the stack holds 7, then 2, so the right operand comes off first.
void StoryPlayer::Compute(const Instruction& instruction)
{
    const ScriptValue right = instruction.b > 1 ? Pop() : ScriptValue();
    const ScriptValue left = Pop();
    Spend(EffortOf(left) + EffortOf(right));
    Push(::Compute(static_cast<ScriptFunction>(instruction.a), left, right, *program));
}

// The temporaries of a thread lie in one row, frame after frame. If two frames start at 0 and 3
// and there are 5 temporaries, frame 1 owns 0 to 2 and frame 2 owns 3 and 4. The frame has to be
// at least 1; one beyond the current depth gives -1.
int StoryPlayer::FindTemporary(ScriptReference variable) const
{
    const StoryThread& thread = Thread();
    const int frames = FrameNumber();
    if (variable.frame > frames)
        return -1;
    const int end = variable.frame < frames ? thread.frames[variable.frame].firstTemporary
                                            : static_cast<int>(thread.temporaries.size());
    for (int i = thread.frames[variable.frame - 1].firstTemporary; i < end; ++i)
        if (thread.temporaries[i].first == variable.name)
            return i;
    return -1;
}

// A global that has no value yet counts as missing. The pointer leads into the state, so it must
// not be kept across a Write or a change of frames.
const ScriptValue* StoryPlayer::Find(ScriptReference variable) const
{
    if (variable.frame == 0)
    {
        const int global = program->names[variable.name].global;
        return global >= 0 && Exists(state.globals[global]) ? &state.globals[global] : nullptr;
    }
    const int temporary = FindTemporary(variable);
    return temporary >= 0 ? &Thread().temporaries[temporary].second : nullptr;
}

// Follows references to the variable that holds a value of its own.
ScriptReference StoryPlayer::Follow(ScriptReference variable) const
{
    // The limit ends a ring such as x to y to x, which would otherwise be followed forever. The
    // variable returned need not exist, so callers look it up again.
    for (int i = 0; i < LongestReferenceChain; ++i)
    {
        const ScriptValue* value = Find(variable);
        const auto next = value ? std::get_if<ScriptReference>(value) : nullptr;
        if (!next)
            return variable;
        variable = *next;
    }
    throw StoryFault(Format("{0} refers to itself", program->names[variable.name].text));
}

// An existing global wins over a list item of the same name, and the item wins over a temporary. A
// variable that is declared but has no value reads as 0.
ScriptValue StoryPlayer::Get(int name) const
{
    const StoryProgram::Name& known = program->names[name];
    if (!Find({name, 0}) && Exists(known.item))
        return known.item;
    const ScriptReference variable = Follow({name, Find({name, 0}) ? 0 : FrameNumber()});
    if (const ScriptValue* value = Find(variable))
        return *value;
    if (program->names[variable.name].declared)
        return std::int64_t(0); // further on in the story
    throw StoryFault(Format("there is no variable {0}", known.text));
}

// A given frame is kept. With -1 the temporary of the current frame goes before the global, the
// other way round from Get.
ScriptReference StoryPlayer::Refer(int name, int frame) const
{
    if (frame >= 0)
        return {name, frame};
    return {name, Find({name, FrameNumber()}) ? FrameNumber() : 0};
}

void StoryPlayer::Set(const Instruction& instruction)
{
    ScriptValue value = Pop();
    const int name = instruction.a;
    if (instruction.flags & StoryProgram::Existing)
    {
        // Assigning through a reference changes the variable it leads to, not the reference.
        const ScriptReference variable = Follow({name, Find({name, 0}) ? 0 : FrameNumber()});
        return Write(variable, std::move(value));
    }
    const ScriptReference variable{name, instruction.op == StoryOp::SetGlobal ? 0 : FrameNumber()};
    if (auto reference = std::get_if<ScriptReference>(&value))
    {
        // The stored reference leads straight to the end, so passing it on through many functions
        // does not lengthen the chain. One that ends at this very variable is not written, as it
        // would refer to itself.
        const ScriptReference end = Follow(*reference);
        if (end.name == variable.name && end.frame == variable.frame)
            return;
        value = end;
    }
    Write(variable, std::move(value));
}

void StoryPlayer::Write(ScriptReference variable, ScriptValue value)
{
    const StoryProgram::Name& known = program->names[variable.name];
    const ScriptValue* old = Find(variable);
    const auto oldList = old ? std::get_if<ScriptList>(old) : nullptr;
    // An empty list has no items to show which lists it came from, so it takes over the origins of
    // the list it replaces. This has to happen while the old list still stands.
    if (const auto list = std::get_if<ScriptList>(&value); oldList && list && (*list)->items.empty())
        value = MakeList({{}, Origins(**oldList, *program)});

    // Temporaries of outer frames can be changed but not added: a new one is appended at the end
    // of the row, which belongs to the current frame.
    if (variable.frame == 0 && known.global >= 0)
        state.globals.Write(known.global) = std::move(value);
    else if (const int temporary = variable.frame > 0 ? FindTemporary(variable) : -1; temporary >= 0)
        Thread().temporaries[temporary].second = std::move(value);
    else if (variable.frame == FrameNumber() && known.declared)
        Thread().temporaries.emplace_back(variable.name, std::move(value));
    else
        throw StoryFault(Format("there is no variable {0}", known.text));
}

int StoryPlayer::VisitsOf(int container) const
{
    const int counter = container < 0 ? -1 : program->containers[container].counter;
    return counter < 0 ? 0 : state.visits[counter].count;
}

// With a visit noted in turn 5 and the story in turn 7 the answer is 2; without a noted turn it is
// -1.
int StoryPlayer::TurnsSince(int container) const
{
    const int counter = container < 0 ? -1 : program->containers[container].counter;
    const int turn = counter < 0 ? -1 : state.visits[counter].turn;
    return turn < 0 ? -1 : state.turn - turn;
}

void StoryPlayer::PushItemWithValue()
{
    const std::int64_t value = PopWhole();
    const std::string name = ::Print(Pop(), *program);
    const int list = program->FindList(name);
    if (list < 0)
        throw StoryFault(Format("there is no list {0}", name));
    ScriptItems found;
    // If several items share the value, the first is taken; no match gives an empty list and no
    // fault.
    for (int item : program->lists[list].items)
        if (program->items[item].value == value && found.items.empty())
            found.items.push_back(item);
    Push(MakeList(std::move(found)));
}

void StoryPlayer::PushRange()
{
    // Popped ahead of the call below, since C++ leaves open in which order the arguments of a call
    // are evaluated.
    const ScriptValue to = Pop(), from = Pop();
    Push(ListRange(*PopList(), from, to, *program));
}

std::int64_t StoryPlayer::NextRandom()
{
    // The last draw goes into the next start, so a restored state carries on with the same
    // numbers. Seed 1 and a last draw of 0 give 16807, then 282492056.
    state.lastRandom = ChanceNext(ChanceStart(state.seed + state.lastRandom));
    return state.lastRandom;
}

void StoryPlayer::PushRandom()
{
    const std::int64_t upper = PopWhole(), lower = PopWhole();
    if (upper < lower)
        throw StoryFault(Format("there is no number from {0} to {1}", lower, upper));
    // Unsigned, as the span may not fit a signed number. For 1 to 6 the count is 6, and a draw of
    // 16807 leaves 1, which gives 2.
    const std::uint64_t count = std::uint64_t(upper) - std::uint64_t(lower) + 1; // 0: all numbers there are
    const std::int64_t drawn = NextRandom();
    Push(count == 0 ? drawn : lower + std::int64_t(std::uint64_t(drawn) % count));
}

void StoryPlayer::PushRandomItem()
{
    const ScriptList list = PopList();
    ScriptItems drawn;
    // An empty list takes no draw, so later random numbers stay as they were.
    if (!list->items.empty())
        drawn.items.push_back(list->items[NextRandom() % std::int64_t(list->items.size())]);
    Push(MakeList(std::move(drawn)));
}

// Every element comes once per round. The order depends only on the round and on where the story stands, so that
// nothing about it has to be kept.
void StoryPlayer::PushShuffled()
{
    const std::int64_t count = PopWhole(), visits = PopWhole();
    if (count <= 0 || visits < 0)
        throw StoryFault("a shuffle without elements");
    Spend(count);
    std::vector<std::int64_t> left(count);
    std::iota(left.begin(), left.end(), 0);

    std::int64_t place = 0;
    for (char32_t character : ToCodePoints(program->PathOf(Top().at.container)))
        place += character;
    // The quotient is the round: 7 visits to 3 elements are round 2. Each visit repeats the draws
    // of its round from the start, and remainder 1 makes the second draw the answer.
    std::int64_t chance = ChanceStart(state.seed + visits / count + place);
    for (std::int64_t drawn = 0;; ++drawn)
    {
        chance = ChanceNext(chance);
        const auto taken = left.begin() + chance % std::int64_t(left.size());
        if (drawn == visits % count)
            return Push(*taken);
        Spend(left.size() / ItemsPerEffort);
        // Taken elements leave the row, so none repeats within a round. The remainder is less than
        // count, so the loop returns before the row is empty.
        left.erase(taken);
    }
}
