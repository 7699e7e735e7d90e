#pragma once

#include <coroutine>
#include <cstdint>
#include <exception>
#include <functional>
#include <type_traits>
#include <utility>

class Component;

// A routine runs across frames: a C++20 coroutine named co…, started by Component::StartRoutine.
//
//     Routine GameProcess::coLateStart()
//     {
//         co_await Frames(2);
//         ...
//     }
//
// gcc 12: keep co_await in statements of its own. Other traps are refused by the compiler, see below.
class Routine
{
public:
    struct promise_type;
    using Handle = std::coroutine_handle<promise_type>;

    Routine(Routine&& other) noexcept : handle(std::exchange(other.handle, {})) {}
    ~Routine()
    {
        if (handle)
            handle.destroy();
    }
    Handle Release() { return std::exchange(handle, {}); }

private:
    friend promise_type;
    explicit Routine(Handle handle) : handle(handle) {}
    Handle handle;
};

// Tells whether a started routine has ended, and ends it.
class RoutineHandle
{
public:
    bool IsDone() const; // a routine that was refused or stopped counts as done
    void Stop();

private:
    friend class Routines;
    std::uint64_t serial = 0;
};

// What a routine waits for. All waits but RealSeconds count game time.
struct RoutineWait
{
    enum class Kind { Frames, Seconds, RealSeconds, Until };
    Kind kind;
    int frames = 0;
    float seconds = 0;
    std::function<bool()> test = {}; // Until: made at once, then each frame
    bool awaited = true;             // the answer that ends the wait

    bool await_ready() const
    {
        return (kind == Kind::Frames && frames <= 0) || (kind == Kind::Until && test() == awaited);
    }
    void await_suspend(Routine::Handle routine);
    void await_resume() const {}
};

inline RoutineWait Frames(int count) { return {RoutineWait::Kind::Frames, count}; }
inline RoutineWait NextFrame() { return Frames(1); } // never the running one
inline RoutineWait Seconds(float seconds) { return {RoutineWait::Kind::Seconds, 0, seconds}; }
inline RoutineWait RealSeconds(float seconds) { return {RoutineWait::Kind::RealSeconds, 0, seconds}; }

// gcc 12 destroys twice what a lambda inside of a co_await has captured by value. So a test captures by reference,
// which is safe for the routine's own variables, or what has no destructor.
template <class Test>
RoutineWait Until(Test&& test)
{
    static_assert(std::is_lvalue_reference_v<Test> || std::is_trivially_destructible_v<Test>,
                  "capture this by reference: the routine's variables outlive the wait");
    return {RoutineWait::Kind::Until, 0, 0, std::forward<Test>(test)};
}
template <class Test>
RoutineWait While(Test&& test)
{
    RoutineWait wait = Until(std::forward<Test>(test));
    wait.awaited = false;
    return wait;
}
inline RoutineWait Ended(RoutineHandle other)
{
    return Until([other] { return other.IsDone(); });
}

struct Routine::promise_type
{
    RoutineWait wait{RoutineWait::Kind::Frames, 0};
    std::exception_ptr failure;

    Routine get_return_object() { return Routine(Handle::from_promise(*this)); }
    std::suspend_always initial_suspend() noexcept { return {}; }
    std::suspend_always final_suspend() noexcept { return {}; }
    void return_void() {}
    void unhandled_exception() { failure = std::current_exception(); }
};

// A routine goes on after the call that made it. What it takes by const or moving reference may be gone by then, and so
// may a lambda with its captures: lambdas can't be routines.
template <class Parameter>
constexpr bool OutlivesTheCall()
{
    using Target = std::remove_reference_t<Parameter>;
    if constexpr (std::is_lvalue_reference_v<Parameter> && std::is_const_v<Target>)
    {
        if constexpr (requires { sizeof(Target); }) // a lambda isn't complete yet
            return std::is_base_of_v<Component, Target>;
        return false;
    }
    return !std::is_rvalue_reference_v<Parameter>;
}

template <class... Parameters>
struct std::coroutine_traits<Routine, Parameters...>
{
    static_assert((OutlivesTheCall<Parameters>() && ...), "a routine is no lambda and takes its parameters by value");
    using promise_type = Routine::promise_type;
};

inline void RoutineWait::await_suspend(Routine::Handle routine) { routine.promise().wait = std::move(*this); }
