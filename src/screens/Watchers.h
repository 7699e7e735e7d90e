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
    static std::vector<Watcher*> All()
    {
        std::vector<Watcher*> views;
        for (Watchers* view : all)
            views.push_back(static_cast<Watcher*>(view));
        return views;
    }

    Watchers() { all.push_back(this); }
    virtual ~Watchers() { std::erase(all, this); }
    Watchers(const Watchers&) = delete;
    Watchers& operator=(const Watchers&) = delete;

private:
    static inline std::vector<Watchers*> all;
};

// Tells every view: Tell(&MapWatcher::DrawMap, area).
template <class Watcher, class... Takes, class... Given>
void Tell(void (Watcher::*what)(Takes...), Given&&... given)
{
    for (Watcher* view : Watchers<Watcher>::All())
        (view->*what)(given...);
}
