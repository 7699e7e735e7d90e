/*
 * Finds containers by path and paths by container in a tree whose root is container 0. The way
 * down goes through the name indexes, the way up through the parent links.
 */
#include "engine/story/StoryProgram.h"

#include "engine/core/Text.h"

#include <algorithm>

StoryProgram::Place StoryProgram::Behind(Place place) const
{
    for (;;)
    {
        const Container& container = containers[place.container];
        // From the last of 3 instructions in a container at index 2 of its parent, the walk goes
        // to index 2 there and on to index 3. Nothing lies behind a container that is only named,
        // so the flow ends with it.
        if (++place.index < container.count)
            return place;
        if (container.indexInParent < 0)
            return {};
        place = {container.parent, container.indexInParent};
    }
}

int StoryProgram::FindKnot(std::string_view path) const
{
    int container = 0;
    while (container >= 0 && !path.empty())
    {
        const std::size_t dot = std::min(path.find('.'), path.size());
        container = FindChild(container, path.substr(0, dot));
        path.remove_prefix(std::min(dot + 1, path.size()));
    }
    // An empty path stops at the root, which is no knot.
    return container > 0 ? container : -1;
}

int StoryProgram::FindItem(std::string_view name) const
{
    const std::size_t dot = name.find('.');
    if (dot == name.npos)
        return Find(itemIds, {-1, name});
    const int list = FindList(name.substr(0, dot));
    return list < 0 ? -1 : Find(itemIds, {list, name.substr(dot + 1)});
}

std::string StoryProgram::PathOf(Place place) const
{
    const std::string container = PathOf(place.container);
    return container.empty() ? ToText(place.index) : Format("{0}.{1}", container, place.index);
}

std::string StoryProgram::PathOf(int container) const
{
    if (container <= 0)
        return {};
    const Container& of = containers[container];
    // A nameless container at index 2 of knot a has the path a.2.
    const std::string own = of.name.empty() ? ToText(of.indexInParent) : std::string(of.name);
    const std::string around = PathOf(of.parent);
    return around.empty() ? own : around + "." + own;
}

std::string_view StoryProgram::KnotOf(int container) const
{
    for (; container > 0; container = containers[container].parent)
    {
        const Container& of = containers[container];
        if (of.parent == 0 && of.indexInParent < 0)
            return of.name;
    }
    return {};
}
