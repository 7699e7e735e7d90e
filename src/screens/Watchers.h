#pragma once

#include <algorithm>
#include <utility>
#include <vector>

// The views of one kind that are there now. Watcher lists what they can be told; what a view doesn't heed it leaves
// out, and without views nothing happens.
template <class Watcher>
class Watchers
{
public:
    static const std::vector<Watcher*>& All() { return all; }

    Watchers() { all.push_back(static_cast<Watcher*>(this)); }
    virtual ~Watchers() { std::erase(all, static_cast<Watcher*>(this)); }
    Watchers(const Watchers&) = delete;
    Watchers& operator=(const Watchers&) = delete;

private:
    static inline std::vector<Watcher*> all;
};

// Tells every view: Tell(&MapWatcher::DrawMap, area).
template <class Watcher, class... Takes, class... Given>
void Tell(void (Watcher::*what)(Takes...), Given&&... given)
{
    const std::vector<Watcher*> views = Watchers<Watcher>::All();
    for (Watcher* view : views)
        (view->*what)(given...);
}
