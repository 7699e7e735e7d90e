#include "story/StoryCommands.h"

#include "engine/core/Log.h"
#include "engine/story/Story.h"
#include "runstate/StoryState.h"
#include "story/StoryFunctions.h"
#include "story/TagRows.h"

namespace {
// What stands at a "<", if it is a tag at all: its name, and where its parameter begins.
struct TagStart
{
    TagStart(std::string_view text, std::size_t at)
    {
        std::size_t end = at + 1;
        while (end < text.size() && (std::isalnum(static_cast<unsigned char>(text[end])) || text[end] == '_'))
            ++end;
        name = text.substr(at + 1, end - at - 1);
        tag = FindStoryTag(name);
        hasParameter = text.substr(end, 2) == "=\"";
        length = end - at + (hasParameter ? 2 : 0);
        if (tag && !tag->bare && !hasParameter)
            tag = nullptr;
    }

    std::string_view name;
    const StoryTag* tag; // null: unknown
    bool hasParameter;
    std::size_t length;
};
} // namespace

void StoryCommands::InkBindingFunc(Story& story)
{
    for (const StoryFunction& function : StoryFunctions())
        story.BindAny(function.name, function.arguments.size(),
                      [this, &function](const std::vector<StoryValue>& given) { return function(*this, given); });
}

// Tags run one at a time, in their order; what one inserts is read like the rest of the text.
std::string StoryCommands::ProcessTextTag(std::string text, StoryTag::Moment moment, PendingSelections& pending,
                                          ChoiceData* choice)
{
    for (std::size_t at = 0; (at = text.find('<', at)) != std::string::npos;)
    {
        const TagStart start(text, at);
        const StoryTag* tag = start.tag;
        if (!tag || !(tag->moments & moment))
        {
            ++at;
            continue;
        }
        text.erase(at, start.length);
        const std::size_t end = text.find('>', at);
        if (end == std::string::npos)
        {
            LogWarning("The tag " + std::string(tag->name) + " has no end in " + StoryShown().trail);
            ++at;
            continue;
        }
        std::string_view parameter(text.data() + at, end - at);
        if (start.hasParameter && !parameter.empty())
            parameter.remove_suffix(1); // its closing quote
        const std::string value(Trim(parameter));
        text.erase(at, end + 1 - at);

        StoryTagCall call{*this,
                          pending,
                          choice,
                          value,
                          ParseInt(value),
                          ParseFloat(value),
                          ToLower(value) == "true",
                          Split(value, ","),
                          {}};
        if (tag->carryOut)
            tag->carryOut(call);
        text.insert(at, call.inserted);
    }
    return text;
}

// Tags that are left when all of their moment have run never reach the player. Those that are not expected do nothing
// at all, which their author should know.
std::string StoryCommands::CutTags(std::string text, unsigned expected) const
{
    for (std::size_t at = 0; (at = text.find('<', at)) != std::string::npos;)
    {
        const TagStart start(text, at);
        if (!start.tag && (!start.hasParameter || start.name == "color"))
        {
            ++at; // mark-up, or just a sign
            continue;
        }
        if (!start.tag || !(start.tag->moments & expected))
            LogWarning("The tag " + std::string(start.name) + " does nothing here, in " + StoryShown().trail);
        const std::string_view close = start.hasParameter ? "\">" : ">";
        const std::size_t end = text.find(close, at + start.length);
        text.erase(at, end == std::string::npos ? start.length : end + close.size() - at);
    }
    return text;
}

std::string StoryCommands::ProcessTextTag_ViewContext(std::string text)
{
    PendingSelections pending;
    text = ProcessTextTag(std::move(text), StoryTag::PassageShown, pending);
    selections.Commit(pending);
    if (passage.setHideUITop)
        StoryShown().hideUITop = *passage.setHideUITop; // also if there is nothing to read
    return CutTags(std::move(text), 0);
}

std::string StoryCommands::ProcessTextTag_ViewChoiceText(std::string text, ChoiceData& choice)
{
    PendingSelections none; // names are those of earlier passages
    text = ProcessTextTag(std::move(text), StoryTag::ChoiceRead, none, &choice);
    text = ProcessTextTag(std::move(text), StoryTag::ChoiceBuilt, choice.selections, &choice);
    text = CutTags(std::move(text), StoryTag::ChoiceClicked);
    if (choice.isAbleRevivalSpiritUnit && Run().GetAbleRevivalSpiritUnit() < 1)
        text += StoryText("text_no_AbleRevivalSpiritUnit");
    return text;
}

void StoryCommands::SelectChoice(const ChoiceData& choice)
{
    choice.ProcessChoiceData();
    PendingSelections dropped; // only the text itself could use them
    ProcessTextTag(choice.originalText, StoryTag::ChoiceClicked, dropped);
    selections.Commit(choice.selections);
}

void StoryCommands::ResetRun()
{
    arguments.Clear();
    selections = {};
    next = {};
    passage = {};
    pickUnitList.clear();
    changeSiteOne = addLabelSiteOne = addLabelSites = {};
}
