#include "story/StoryTags.h"

#include "engine/core/OrderedMap.h"
#include "story/TagRows.h"

std::span<const StoryTag> StoryTags()
{
    static const std::vector<StoryTag> tags = [] {
        std::vector<StoryTag> all;
        for (const auto& subject : {RunTags(), SelectionTags(), SiteTags(), ViewTags(), ChoiceTags()})
            all.insert(all.end(), subject.begin(), subject.end());
        return all;
    }();
    return tags;
}

const StoryTag* FindStoryTag(std::string_view name)
{
    static const std::unordered_map<std::string_view, const StoryTag*> byName = [] {
        std::unordered_map<std::string_view, const StoryTag*> index;
        for (const StoryTag& tag : StoryTags())
            index.emplace(tag.name, &tag);
        return index;
    }();
    const auto found = byName.find(name);
    return found == byName.end() ? nullptr : found->second;
}
