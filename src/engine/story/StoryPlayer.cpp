/*
 * Runs a story's program one line at a time. GoTo, Choose or Restore set the place, then Continue
 * performs steps until a line is done: Step goes into containers, Run carries out one instruction,
 * and MoveOn finds the next place unless a jump has set it. How far the story has come sits in
 * state, so a copy taken at a line break lets Continue look ahead and come back. The last thread
 * is the one that runs, and its frames are the open functions and tunnels.
 */
#include "engine/story/StoryPlayer.h"

#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/core/Text.h"
#include "engine/story/ScriptMath.h"

#include <algorithm>
#include <limits>
#include <utility>

namespace {
// A step costs 1, and long texts and lists more. Beyond this a story is taken to run in circles.
constexpr std::size_t LargestLine = 500'000, LargestPassage = 2'000'000;
} // namespace

StoryPlayer::StoryPlayer(std::shared_ptr<const StoryProgram> program, std::string_view name)
    : program(std::move(program)), name(name)
{
    Reset();
}

void StoryPlayer::Reset()
{
    StoryState fresh;
    fresh.program = program;
    fresh.globals = SharedPages<ScriptValue, 16>(program->globals);
    fresh.visits = SharedPages<StoryVisits, 256>(program->counters);
    fresh.seed = RandomInt(0, std::numeric_limits<int>::max());
    state = fresh;
    passageEffort = 0;
    // The declarations run like any part of the story, but only the globals are kept: their
    // visits, turns and text are dropped with the rest of the state.
    if (const int declarations = program->FindChild(0, "global decl"); declarations >= 0)
    {
        Top().at = {declarations, 0};
        while (CanContinue())
            Continue();
        fresh.globals = state.globals;
        state = fresh;
    }
    Top().at = {0, 0};
}

void StoryPlayer::Restore(const StoryState& saved)
{
    // Places in a state are indexes into the program, so it has to come from the same one.
    state = saved;
    passageEffort = 0;
}

void StoryPlayer::GoTo(int knot)
{
    StopFlow();
    state.values.clear();
    // Goes up before CountAround, because Count stores the turn with the visit.
    ++state.turn;
    passageEffort = 0;
    CountAround({knot, 0}, {});
    Top().at = {knot, 0};
}

void StoryPlayer::Choose(std::shared_ptr<const StoryOffer> offer)
{
    // Goes on with the thread kept in the offer; its last place tells Land which containers were
    // already around the story.
    state.threads.assign(1, offer->thread);
    ++state.turn;
    passageEffort = 0;
    Land(program->targets[offer->target]);
    state.offers.clear();
}

// One line. Only what follows its break shows whether the line is done: glue may still lengthen it. So the story looks
// ahead from there and, if something else comes first, goes back.
std::string StoryPlayer::Continue()
{
    state.row.Clear();
    state.rowContainer = 0;
    lineEffort = 0;
    lookingAhead = metGameFunction = false;
    bool done = false;
    while (!done && CanContinue())
    {
        try
        {
            Step();
            done = LookAhead();
        }
        catch (const StoryFault& fault)
        {
            // A fault met while looking ahead belongs to what follows the line. Going back to the
            // break drops it, and it is reported once a later call meets it for real.
            if (!lookingAhead)
                EndPassage(fault.what());
            done = true;
        }
    }
    // If the flow stops with done still false, nothing is undone, so choices found behind the last
    // break stay on offer. A swap is enough, as atBreak is written anew before its next use.
    if (done && lookingAhead)
        std::swap(state, atBreak);
    return state.row.Line();
}

bool StoryPlayer::LookAhead()
{
    if (metGameFunction)
        return true;
    if (state.row.InText())
        return false;
    const int ending = state.row.EndingBreak();
    if (lookingAhead && state.row.HasBreak(breakPiece))
        return ending != breakPiece; // text or a tag stands behind it

    // There was no break yet or it has gone, so the search starts over and a later break gets its
    // own copy. Cleared before Spend, so a fault there counts as one of the line itself.
    lookingAhead = false;
    if (ending >= 0 && CanContinue())
    {
        // The copy is paid for before it is made, so a story that keeps breaking lines with a big
        // state reaches the limit sooner.
        Spend(CopyEffort() + state.offers.size() + state.values.size() + state.row.Size());
        atBreak = state;
        breakPiece = ending;
        lookingAhead = true;
    }
    return false;
}

void StoryPlayer::EndPassage(std::string_view fault)
{
    // The place has to be read before StopFlow replaces the thread that knows it.
    const std::string_view knot = program->KnotOf(Top().at.container);
    LogError(Format("story {0}, {1} {2}: {3}", name, knot.empty() ? "at" : Format("knot {0}, at", knot),
                    program->PathOf(Top().at), fault));
    while (state.row.InText())
        state.row.EndText();
    StopFlow();
    state.values.clear();
}

void StoryPlayer::Spend(std::size_t effort)
{
    lineEffort += effort;
    passageEffort += effort;
    // Two limits catch two kinds of circle. One that never finishes a line passes the first; one
    // that gives out lines at a cost of 100 each passes the second after about 20,000 of them
    // (2,000,000 / 100).
    if (lineEffort > LargestLine || passageEffort > LargestPassage)
        throw StoryFault("the story does not come to an end here");
}

void StoryPlayer::Step()
{
    Spend(1);
    EnterContainers();
    const Instruction* instruction = program->At(Top().at);
    if (instruction)
        Run(*instruction);
    MoveOn();
    // Copied after MoveOn, so both threads stand on the element behind the instruction. The copy
    // runs that element; when the copy has ended, MoveOn takes the thread below past it, so it
    // does not run twice.
    if (instruction && instruction->op == StoryOp::Thread && CanContinue())
    {
        Spend(CopyEffort());
        state.threads.push_back(Thread());
    }
    if (!CanContinue())
        TakeHiddenChoice();
}

void StoryPlayer::EnterContainers()
{
    for (;;)
    {
        const Instruction* next = program->At(Top().at);
        if (!next || next->op != StoryOp::Enter)
            return;
        // Going in this way leads to the very start of a container, so none of the checks in
        // CountAround are needed.
        Count(next->a);
        Top().at = {next->a, 0};
    }
}

void StoryPlayer::Run(const Instruction& instruction)
{
    switch (instruction.op)
    {
    case StoryOp::Text:
        return AddText(program->Text(instruction));
    case StoryOp::Break:
        return AddText("\n");
    case StoryOp::Glue:
        return Glue();
    case StoryOp::Value:
        return AddValue(program->values[instruction.a]);
    case StoryOp::Reference:
        return AddValue(Refer(instruction.a, instruction.b));

    case StoryOp::Jump:
    case StoryOp::CallFunction:
    case StoryOp::CallTunnel:
    case StoryOp::CallGame:
        return Divert(instruction);
    case StoryOp::Return:
        return Return();
    case StoryOp::ReturnFromTunnel:
        return ReturnFromTunnel();
    case StoryOp::Done:
        return EndThread();
    case StoryOp::End:
        return StopFlow();

    case StoryOp::Evaluate:
        Top().evaluating = true;
        return;
    case StoryOp::EndEvaluate:
        Top().evaluating = false;
        return;
    case StoryOp::Print:
        return PrintValue();
    case StoryOp::Pop:
        Pop();
        return;
    case StoryOp::Double:
        return Push(Peek());
    case StoryOp::Function:
        return Compute(instruction);

    case StoryOp::BeginText:
        state.row.BeginText();
        Top().evaluating = false;
        return;
    case StoryOp::EndText:
        return EndText();
    case StoryOp::BeginTag:
        return state.row.BeginTag();
    case StoryOp::EndTag:
        return EndTag();
    case StoryOp::Tag:
        return AddTag(program->Text(instruction));
    case StoryOp::Choice:
        return Offer(instruction);

    case StoryOp::SetGlobal:
    case StoryOp::SetTemporary:
        return Set(instruction);
    case StoryOp::GetVariable:
        return Push(Get(instruction.a));

    case StoryOp::CountVisits:
        return Push(std::int64_t(VisitsOf(program->targets[instruction.a].container)));
    case StoryOp::VisitsOf:
        return Push(std::int64_t(VisitsOf(PopTarget().container)));
    case StoryOp::VisitsHere:
        // The visit under way has been counted on entry, so a first visit gives 1 - 1 = 0.
        return Push(std::int64_t(VisitsOf(Top().at.container) - 1));
    case StoryOp::TurnsSince:
        return Push(std::int64_t(TurnsSince(PopTarget().container)));
    case StoryOp::Turn:
        return Push(std::int64_t(state.turn));
    case StoryOp::ChoiceCount:
        return Push(std::int64_t(state.offers.size()));

    case StoryOp::ItemWithValue:
        return PushItemWithValue();
    case StoryOp::Range:
        return PushRange();
    case StoryOp::Random:
        return PushRandom();
    case StoryOp::RandomItem:
        return PushRandomItem();
    case StoryOp::Shuffle:
        return PushShuffled();
    case StoryOp::Seed:
        state.seed = PopWhole();
        state.lastRandom = 0;
        return Push(ScriptVoid{});

    // Enter is dealt with in EnterContainers and Thread in Step, once the place has moved on.
    case StoryOp::Nothing:
    case StoryOp::Enter:
    case StoryOp::Thread:
        return;
    }
}

// To the next element, out of what has run out.
void StoryPlayer::MoveOn()
{
    // A jump has already set the place; moving on as well would skip the element it leads to.
    if (std::exchange(jumped, false))
        return;
    while (Top().at)
    {
        Thread().last = Top().at;
        Top().at = program->Behind(Top().at);
        if (Top().at)
            return;
        // Leaving the function uncovers its caller, which still stands on the call, so the loop
        // goes round again to step past it. A caller in the middle of an expression gets an empty
        // value, as nothing was returned.
        if (Top().kind == StoryFrame::Kind::Function)
        {
            LeaveFrame();
            if (Top().evaluating)
                Push(ScriptVoid{});
        }
        else if (state.threads.size() > 1)
            state.threads.pop_back();
        else
            return;
    }
}

// Where the flow has stopped and there are only hidden choices, the story takes the first by itself.
void StoryPlayer::TakeHiddenChoice()
{
    if (state.offers.empty() || !std::ranges::all_of(state.offers, [](const auto& offer) { return offer->hidden; }))
        return;
    // Unlike in Choose, the turn and passageEffort stay as they are, so hidden choices that lead
    // in a circle still run into the passage's limit.
    const std::shared_ptr<const StoryOffer> first = state.offers.front();
    state.offers.clear();
    state.threads.assign(1, first->thread);
    Land(program->targets[first->target]);
}

void StoryPlayer::Divert(const Instruction& instruction)
{
    if ((instruction.flags & StoryProgram::Conditional) && !IsTrue(Pop()))
        return;
    if (instruction.op == StoryOp::CallGame)
        return CallGame(instruction);

    const bool isValue = instruction.flags & StoryProgram::ToValue;
    int target = instruction.a;
    if (isValue)
    {
        const ScriptValue value = Get(instruction.a);
        const auto held = std::get_if<ScriptTarget>(&value);
        if (!held)
            throw StoryFault(Format("{0} holds no target", program->names[instruction.a].text));
        target = held->target;
    }
    // The frame goes on first, so Jump moves the new one and the caller keeps the place of its
    // call.
    if (instruction.op != StoryOp::Jump)
        Call(instruction.op == StoryOp::CallFunction ? StoryFrame::Kind::Function : StoryFrame::Kind::Tunnel);
    Jump(program->targets[target], isValue);
}

void StoryPlayer::Jump(const Target& target, bool isValue)
{
    Thread().last = Top().at;
    // A target that came as a value counts just the container it names, not those around it.
    if (isValue && target.place)
    {
        if (target.container >= 0)
            Count(target.container);
        Top().at = target.place;
    }
    else
        Land(target);
    jumped = true;
}

void StoryPlayer::Land(const Target& target)
{
    if (!target.place)
        throw StoryFault(Format("{0} leads nowhere", target.path));
    CountAround(target.place, Thread().last);
    Top().at = target.place;
}

// Counts the containers around a new place, from the inside out, up to one that is around the old place too. Those
// that count only at their start look at nothing but whether the new place is their very first element.
void StoryPlayer::CountAround(Place place, Place last)
{
    bool atStart = true;
    // Say the new place is element 0 of a container that is itself element 2 of a knot. The inner
    // one is reached at its start, but then index 2 turns atStart false for good, so a knot that
    // is onlyAtStart is not counted.
    while (place)
    {
        const StoryProgram::Container& around = program->containers[place.container];
        atStart = atStart && place.index == 0;
        if (!around.onlyAtStart && program->IsInside(last, place.container))
            return;
        if (!around.onlyAtStart || atStart)
            Count(place.container);
        place = {around.parent, around.indexInParent};
    }
}

void StoryPlayer::Count(int container)
{
    const StoryProgram::Container& counted = program->containers[container];
    if (counted.counter < 0)
        return;
    StoryVisits& visits = state.visits.Write(counted.counter);
    visits.count += counted.countsVisits;
    if (counted.keepsTurn)
        visits.turn = state.turn;
}

void StoryPlayer::Call(StoryFrame::Kind kind)
{
    StoryFrame called;
    called.at = Top().at;
    called.kind = kind;
    // The calls of a thread share one list of temporaries. With 3 in it the new frame begins at 3,
    // and LeaveFrame later cuts the list back to 3.
    called.firstTemporary = static_cast<int>(Thread().temporaries.size());
    called.rowStart = state.row.Size();
    Thread().frames.push_back(called);
}

void StoryPlayer::LeaveFrame()
{
    // Only a function's text is trimmed, a tunnel's stays. This comes before pop_back, because the
    // frame holds rowStart.
    if (Top().kind == StoryFrame::Kind::Function)
        state.row.TrimEnd(std::max(Top().rowStart, 0));
    Thread().temporaries.resize(Top().firstTemporary);
    Thread().frames.pop_back();
}

void StoryPlayer::Return()
{
    if (Top().kind != StoryFrame::Kind::Function)
        throw StoryFault("a return stands outside of a function");
    LeaveFrame();
}

void StoryPlayer::ReturnFromTunnel()
{
    // A value is popped in either case. If it is a target, the story goes there from the caller's
    // frame; otherwise MoveOn carries on behind the tunnel's call.
    const ScriptValue value = Pop();
    if (Top().kind != StoryFrame::Kind::Tunnel)
        throw StoryFault("a ->-> stands outside of a tunnel");
    LeaveFrame();
    if (auto onward = std::get_if<ScriptTarget>(&value))
        Jump(program->targets[onward->target], true);
}

// The last thread loses its place but is not removed, as Top() needs one. Offers stay, unlike in
// StopFlow, so a choice can still be made.
void StoryPlayer::EndThread()
{
    if (state.threads.size() > 1)
        state.threads.pop_back();
    else
        Top().at = {};
}

void StoryPlayer::StopFlow()
{
    // One empty thread is left for Top() to work on. Turn, visits, globals and values are not
    // touched, so GoTo and EndPassage clear the values themselves.
    state.threads.assign(1, {});
    state.offers.clear();
}
