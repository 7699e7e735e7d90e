#include "engine/core/Text.h"
#include "engine/story/StoryJson.h"
#include "engine/story/StorySource.h"

#include <algorithm>
#include <utility>

namespace {
using Kind = StoryNode::Kind;
using Pick = StoryNode::Pick;

// Whether something stands beside the choices before it. Anything else comes after them: the story stops in between.
bool IsWithChoices(const StoryNode& node)
{
    const auto holdsChoices = [](const StoryBlock& block) {
        return !block.empty() && std::ranges::all_of(block, IsWithChoices);
    };
    return node.kind == Kind::Choice || (node.kind == Kind::Branch && std::ranges::all_of(node.blocks, holdsChoices));
}
} // namespace

// Writes one knot as a row of sections that jump to each other. Each is a named container of the knot.
class StoryWriter
{
public:
    StoryWriter(std::string_view knot, const StoryBlock& block, int linesBefore)
        : knot(knot), linesBefore(linesBefore), sections(1)
    {
        Write(block);
        Leave(End);
    }

    std::string Container() const
    {
        std::string named;
        for (std::size_t i = 1; i < sections.size(); ++i)
            named += (i > 1 ? ",\n" : "") + QuoteJson(Name(i)) + ":[" + sections[i].code +
                     (sections[i].isCounted ? "{\"#f\":1}]" : "null]");
        return "[" + sections[0].code + (named.empty() ? "null]" : "{" + named + "}]");
    }

private:
    static constexpr std::size_t End = 0; // no section to go on with; nothing jumps to the first one
    struct Section
    {
        std::string code;
        bool isCounted = false, hasEnded = false;
    };
    struct Choice
    {
        const StoryBlock* behind;
        std::size_t section;
    };

    static std::string Name(std::size_t section) { return "s" + ToText(section); }
    std::string Path(std::size_t section) const { return QuoteJson(knot + "." + Name(section)); }
    std::size_t AddSection(bool isCounted = false)
    {
        sections.push_back({{}, isCounted, false});
        return sections.size() - 1;
    }

    void Add(std::string_view code)
    {
        if (!sections[current].hasEnded)
            (sections[current].code += code) += ",";
    }
    // Code that can go wrong stands in a container with the line as its name, which the messages show.
    void AddNamed(int line, const std::string& code)
    {
        Add("[" + code + ",{\"#n\":\"line" + ToText(line - linesBefore) + "\"}]");
    }
    void GoTo(std::size_t section)
    {
        Add(section == End ? "\"done\"" : "{\"->\":" + Path(section) + "}");
        sections[current].hasEnded = true;
    }

    void Write(const StoryBlock& block);
    void Write(const StoryNode& node);
    void WriteBlock(const StoryBlock& block, std::size_t next);
    void WriteIf(const StoryNode& node);
    void WritePick(const StoryNode& node);
    void WriteChoice(const StoryNode& node);
    void Leave(std::size_t next);

    const std::string knot;
    const int linesBefore; // those of other files
    std::vector<Section> sections;
    std::vector<Choice> waiting; // offered, but what follows them is not written yet
    std::size_t current = 0;
};

void StoryWriter::Write(const StoryBlock& block)
{
    for (const StoryNode& node : block)
    {
        if (!waiting.empty() && !IsWithChoices(node))
        {
            const std::size_t next = AddSection();
            Leave(next);
            current = next;
        }
        Write(node);
    }
}

// Ends the present section and what follows the choices offered so far; all of them go on with the next section. The
// story stops here for the choices. Were none of them offered, a hidden one takes it on.
void StoryWriter::Leave(std::size_t next)
{
    if (waiting.empty())
        return GoTo(next);
    if (next != End)
        Add("{\"*\":" + Path(next) + ",\"flg\":8}");
    GoTo(End);
    for (const Choice& choice : std::exchange(waiting, {}))
    {
        current = choice.section;
        Write(*choice.behind);
        Leave(next);
    }
}

void StoryWriter::Write(const StoryNode& node)
{
    switch (node.kind)
    {
    case Kind::Line:
        Write(node.blocks[0]);
        return Add("\"\\n\"");
    case Kind::Text:
        return Add(QuoteJson("^" + node.text));
    case Kind::Print:
        return AddNamed(node.line, "\"ev\"," + node.expression.code + ",\"out\",\"/ev\"");
    case Kind::Do:
        return AddNamed(node.line, node.expression.code);
    case Kind::Branch:
        return node.pick == Pick::If ? WriteIf(node) : WritePick(node);
    case Kind::Choice:
        return WriteChoice(node);
    case Kind::Divert:
        Add(node.text == StoryNode::End ? "\"done\"" : "{\"->\":" + QuoteJson(node.text) + "}");
        sections[current].hasEnded = true;
    }
}

// One block of a branch, from the present section on. What it offers waits beside the offers of the other blocks: only
// one of them is played.
void StoryWriter::WriteBlock(const StoryBlock& block, std::size_t next)
{
    std::vector<Choice> others = std::exchange(waiting, {});
    Write(block);
    GoTo(next);
    waiting.insert(waiting.begin(), others.begin(), others.end());
}

void StoryWriter::WriteIf(const StoryNode& node)
{
    const std::size_t next = AddSection();
    for (std::size_t i = 0; i < node.blocks.size(); ++i)
    {
        std::size_t otherwise = next;
        if (i < node.conditions.size())
        {
            otherwise = i + 1 < node.blocks.size() ? AddSection() : next;
            AddNamed(node.conditions[i].line, "\"ev\"," + node.conditions[i].code +
                                                  ",\"!\",\"/ev\",{\"->\":" + Path(otherwise) + ",\"c\":true}");
        }
        WriteBlock(node.blocks[i], next);
        current = otherwise;
    }
    current = next;
}

// The number of the block to go to stays on the stack while it is compared. What cycles counts the visits of its
// section.
void StoryWriter::WritePick(const StoryNode& node)
{
    const std::size_t pick = AddSection(node.pick != Pick::Random), next = AddSection();
    GoTo(pick);
    current = pick;
    const std::string count = ToText(node.blocks.size()), last = ToText(node.blocks.size() - 1);
    if (node.pick == Pick::Random)
        Add("\"ev\",0," + last + ",\"rnd\",\"/ev\"");
    else
        Add("\"ev\",\"visit\"," + count + (node.pick == Pick::Cycle ? ",\"%\",\"/ev\"" : ",\"seq\",\"/ev\""));

    std::vector<std::size_t> options;
    for (std::size_t i = 0; i < node.blocks.size(); ++i)
    {
        options.push_back(AddSection());
        Add("\"ev\",\"du\"," + ToText(i) + ",\"==\",\"/ev\",{\"->\":" + Path(options[i]) + ",\"c\":true}");
    }
    sections[current].hasEnded = true;
    for (std::size_t i = 0; i < node.blocks.size(); ++i)
    {
        current = options[i];
        Add("\"pop\"");
        WriteBlock(node.blocks[i], next);
    }
    current = next;
}

void StoryWriter::WriteChoice(const StoryNode& node)
{
    enum Flags { HasChoiceOnly = 4, Once = 16 };
    const std::size_t section = AddSection(true), next = node.conditions.empty() ? End : AddSection();
    if (next != End)
        AddNamed(node.line,
                 "\"ev\"," + node.conditions[0].code + ",\"!\",\"/ev\",{\"->\":" + Path(next) + ",\"c\":true}");
    Add("\"ev\",\"str\"");
    std::vector<Choice> before = std::exchange(waiting, {}); // the text does not stand behind them
    Write(node.blocks[0]);
    waiting = std::move(before);
    Add("\"/str\",\"/ev\",{\"*\":" + Path(section) + ",\"flg\":" + ToText(HasChoiceOnly + (node.once ? Once : 0)) +
        "}");
    if (next != End)
    {
        GoTo(next);
        current = next;
    }
    waiting.push_back({&node.blocks[1], section});
}

std::string StorySource::Compile() const
{
    std::string json = "{\"inkVersion\":21,\"root\":[{\"->\":" + QuoteJson(knots.front().name) +
                       "},\"done\",{\n\"global decl\":[\"ev\",";
    for (const Variable& variable : variables)
        json += variable.value.code + ",{\"VAR=\":" + QuoteJson(variable.name) + "},";
    json += "\"/ev\",\"end\",null]";
    for (const Knot& knot : knots)
        json += ",\n" + QuoteJson(knot.name) + ":" +
                StoryWriter(knot.name, knot.block, FileOf(knot.line).linesBefore).Container();
    return json + "}],\"listDefs\":{}}\n";
}
