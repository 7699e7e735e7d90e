/*
 * Plays a loaded story by carrying out the instructions of a shared, constant StoryProgram against
 * one StoryState. The innermost frame of the last thread tells where the story stands and whether
 * it evaluates; printed words go to state.row, values to the stack in state.values and choices to
 * state.offers. Game code binds its functions by name in the public map. That has to happen before
 * the story reaches a call, or the story's own knot of that name runs instead, and without such a
 * knot a fault is thrown.
 */
#pragma once

#include "engine/core/OrderedMap.h"
#include "engine/story/Story.h"
#include "engine/story/StoryState.h"

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

// The round trip loses the kind of some values: a list goes out as its printed text and comes back
// as text.
StoryValue ToGame(const ScriptValue& value, const StoryProgram& program);
ScriptValue FromGame(const StoryValue& value);

// Steps through the elements of a story and keeps its state.
class StoryPlayer
{
public:
    StoryPlayer(std::shared_ptr<const StoryProgram> program, std::string_view name);

    void Reset();
    void Restore(const StoryState& saved);
    void GoTo(int knot);
    void Choose(std::shared_ptr<const StoryOffer> offer);
    bool CanContinue() const { return bool(Top().at); }
    std::string Continue();
    std::string_view CurrentKnot() const { return Top().at ? program->KnotOf(Top().at.container) : std::string_view(); }
    // Follows the last words printed that were not blank; where a function printed them, this is
    // the knot of its caller.
    std::string_view LineKnot() const { return program->KnotOf(state.rowContainer); }

    struct GameFunction
    {
        // CallGame compares this with the count written in the story and throws a StoryFault where
        // they differ.
        std::size_t arguments;
        std::function<StoryValue(const std::vector<StoryValue>&)> call;
    };
    std::unordered_map<std::string, GameFunction, TextHash, std::equal_to<>> functions;

    const std::shared_ptr<const StoryProgram> program;
    const std::string name; // for the log
    StoryState state;
    // True while CallGame is inside a bound function; cleared as well when that function throws.
    bool inGameFunction = false;

    // A variable as it stands, without following references; null if there is none.
    const ScriptValue* Find(ScriptReference variable) const;
    // Writes over a reference itself. Set goes through Follow first where the variable behind it
    // is meant.
    void Write(ScriptReference variable, ScriptValue value);

private:
    using Place = StoryProgram::Place;
    using Instruction = StoryProgram::Instruction;
    using Target = StoryProgram::Target;

    StoryThread& Thread() { return state.threads.back(); }
    const StoryThread& Thread() const { return state.threads.back(); }
    StoryFrame& Top() { return Thread().frames.back(); }
    const StoryFrame& Top() const { return Thread().frames.back(); }
    // Counts from 1, since frame 0 in a ScriptReference stands for the globals.
    int FrameNumber() const { return static_cast<int>(Thread().frames.size()); }

    // A line and its end
    bool LookAhead(); // true: the line is done
    void EndPassage(std::string_view fault);
    void Spend(std::size_t effort);
    // Three frames with five temporaries in all cost 8.
    std::size_t CopyEffort() const { return Thread().frames.size() + Thread().temporaries.size(); } // of a thread

    // One element
    void Step();
    void EnterContainers();
    void Run(const Instruction& instruction);
    void MoveOn();
    void TakeHiddenChoice();

    // Moving
    void Divert(const Instruction& instruction);
    void Jump(const Target& target, bool isValue);
    void Land(const Target& target);
    void CountAround(Place place, Place last);
    void Count(int container);
    void Call(StoryFrame::Kind kind);
    void LeaveFrame();
    void Return();
    void ReturnFromTunnel();
    void EndThread();
    void StopFlow();
    void CallGame(const Instruction& instruction);

    // Text and choices. Text and values go to the stack where the story evaluates.
    void AddText(std::string_view text);
    void AddValue(ScriptValue value);
    void AddTag(std::string_view text);
    void PrintValue();
    void Print(std::string_view text);
    void NotePlaceOf(std::string_view text);
    void Glue();
    void EndText();
    void EndTag();
    void Offer(const Instruction& instruction);
    std::string PopChoiceText();

    // Values
    void Push(ScriptValue value);
    const ScriptValue& Peek() const;
    ScriptValue Pop();
    std::int64_t PopWhole();
    ScriptList PopList();
    const Target& PopTarget();
    void Compute(const Instruction& instruction);

    // Variables
    ScriptValue Get(int name) const;
    int FindTemporary(ScriptReference variable) const;
    ScriptReference Follow(ScriptReference variable) const;
    ScriptReference Refer(int name, int frame) const;
    void Set(const Instruction& instruction);

    // Questions and chance
    int VisitsOf(int container) const;
    int TurnsSince(int container) const;
    void PushItemWithValue();
    void PushRange();
    std::int64_t NextRandom();
    void PushRandom();
    void PushRandomItem();
    void PushShuffled();

    StoryState atBreak; // as the line seemed to end; while looking ahead
    int breakPiece = 0;
    // While lookingAhead is set, CallGame raises metGameFunction instead of calling the game.
    bool lookingAhead = false, metGameFunction = false;
    bool jumped = false;
    std::size_t lineEffort = 0, passageEffort = 0;
};
