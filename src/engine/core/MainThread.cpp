/*
 * Collects calls from any thread and runs them, in the order they came, when DoMainThreadWork is
 * called.
 */
#include "engine/core/Engine.h"
#include "engine/core/World.h"

#include <mutex>

namespace {

std::mutex guard;
std::vector<std::function<void()>> waitingWork;

} // namespace

void OnMainThread(std::function<void()> work)
{
    std::lock_guard lock(guard);
    waitingWork.push_back(std::move(work));
}

void DoMainThreadWork()
{
    std::vector<std::function<void()>> work;
    {
        std::lock_guard lock(guard);
        // The calls run without the lock, so one may queue more work, which then waits for the
        // next round.
        std::swap(work, waitingWork);
    }
    for (const auto& call : work)
        Guarded(kNowhere, "Work for the main thread", call);
}

void ForgetMainThreadWork()
{
    // Declared before the lock, so the calls are destroyed after its release.
    std::vector<std::function<void()>> forgotten;
    std::lock_guard lock(guard);
    std::swap(forgotten, waitingWork);
}
