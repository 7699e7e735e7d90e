/*
 * Checks that another source, such as a translation, has the same structure as this one. Each knot
 * is flattened into a list of steps, with nested blocks indented by one blank per level, and the
 * lists are compared by their code alone. The declared variables form one more list. Each pair of
 * lists yields at most one message, for the first step that differs, so a later difference shows
 * up only after the earlier one is gone.
 */
#include "engine/core/Text.h"
#include "engine/story/StorySource.h"

#include <algorithm>
#include <iterator>
#include <map>

namespace {
using Kind = StoryNode::Kind;
using Pick = StoryNode::Pick;

// One thing that a translation must keep. A run of text lines is one step: the words and the number of lines are free,
// and what stands in braces may change places.
struct Step
{
    // Where a message points to; it is not compared, so steps may stand on other lines.
    int line;
    std::string shown;
    std::string code; // what is compared: blanks in an expression don't matter
};

std::string_view NameOf(Pick pick)
{
    // Indexed by the enumerator, so the order must follow that of Pick.
    static constexpr std::string_view names[] = {"if", "random", "shuffle", "cycle"};
    return names[static_cast<int>(pick)];
}

// Declared ahead because the options of an inline pick can hold further inline steps.
std::vector<Step> InlineSteps(const StoryBlock& text);

Step Joined(int line, std::string_view start, const std::vector<Step>& steps)
{
    Step joined{line, std::string(start), std::string(start)};
    for (const Step& step : steps)
    {
        joined.shown += " " + step.shown;
        joined.code += " " + step.code;
    }
    return joined;
}

Step InlineStep(const StoryNode& node)
{
    if (node.kind == Kind::Print)
        return {node.line, "{" + node.expression.written + "}", node.expression.code};
    Step step{node.line, "{" + std::string(NameOf(node.pick)), std::string(NameOf(node.pick))};
    for (const StoryExpression& condition : node.conditions)
    {
        step.shown += " " + condition.written;
        step.code += " " + condition.code;
    }
    // Words in an option shrink to "…", but the number and order of options count. A condition x
    // with two options, the second printing y, is shown as "{if x: …|… {y}}" and compared as "if
    // x: …|… y".
    for (const StoryBlock& option : node.blocks)
    {
        const Step inner = Joined(node.line, &option == &node.blocks.front() ? ": …" : "|…", InlineSteps(option));
        step.shown += inner.shown;
        step.code += inner.code;
    }
    step.shown += "}";
    return step;
}

std::vector<Step> InlineSteps(const StoryBlock& text)
{
    std::vector<Step> steps;
    for (const StoryNode& node : text)
        if (node.kind != Kind::Text)
            steps.push_back(InlineStep(node));
    // Sorting makes the order in the sentence irrelevant: "{b} of {a}" and "{a}: {b}" give the
    // same steps.
    std::ranges::sort(steps, {}, &Step::code);
    return steps;
}

void AddSteps(const StoryBlock& block, std::string_view indent, std::vector<Step>& steps);

// Gives each block a head step and puts its content one level deeper. Three blocks with the
// conditions a and b get the heads "if a", "else b" and "else"; the blocks of a shuffle without
// conditions each get "shuffle: -".
void AddBranch(const StoryNode& node, const std::string& indent, std::vector<Step>& steps)
{
    for (std::size_t i = 0; i < node.blocks.size(); ++i)
    {
        const int line = i == 0 || node.blocks[i].empty() ? node.line : node.blocks[i].front().line;
        const std::string start = node.pick != Pick::If ? std::string(NameOf(node.pick)) + ": -"
                                  : i > 0               ? "else"
                                                        : "if";
        if (i < node.conditions.size())
            steps.push_back({line, start + " " + node.conditions[i].written, indent + start + node.conditions[i].code});
        else
            steps.push_back({line, start, indent + start});
        AddSteps(node.blocks[i], indent + " ", steps);
    }
}

void AddSteps(const StoryBlock& block, std::string_view outer, std::vector<Step>& steps)
{
    const std::string indent(outer);
    for (auto node = block.begin(); node != block.end(); ++node)
    {
        if (node->kind == Kind::Line)
        {
            // Gathers the whole run of lines into a copy and leaves the iterator on its last line,
            // for the outer loop to step past. Two lines with {b} and {a} thus equal a single line
            // with both. The line number is taken first, because the iterator moves.
            StoryBlock text = node->blocks[0];
            const int line = node->line;
            for (; node + 1 != block.end() && (node + 1)->kind == Kind::Line; ++node)
                std::ranges::copy((node + 1)->blocks[0], std::back_inserter(text));
            Step step = Joined(line, "text", InlineSteps(text));
            // The indent goes into the code only. It tells a step inside a block from the same
            // step after it, while messages show the step without it.
            step.code = indent + step.code;
            steps.push_back(std::move(step));
        }
        else if (node->kind == Kind::Branch)
            AddBranch(*node, indent, steps);
        else if (node->kind == Kind::Choice)
        {
            // Block 0 holds the words of the choice and block 1 what follows once it is taken.
            Step step = Joined(node->line, node->once ? "* choice" : "+ choice", InlineSteps(node->blocks[0]));
            for (const StoryExpression& condition : node->conditions)
            {
                step.shown += " if " + condition.written;
                step.code += " if " + condition.code;
            }
            step.code = indent + step.code;
            steps.push_back(std::move(step));
            AddSteps(node->blocks[1], indent + " ", steps);
        }
        else if (node->kind == Kind::Divert)
            steps.push_back({node->line, "-> " + node->text, indent + "-> " + node->text});
        else
            steps.push_back({node->line, "~ " + node->expression.written, indent + node->expression.code});
    }
}
} // namespace

std::vector<std::string> StorySource::DifferencesOf(const StorySource& other) const
{
    std::vector<std::string> differences;
    const auto compare = [&](const std::vector<Step>& own, const std::vector<Step>& others) {
        const auto [here, there] = std::ranges::mismatch(own, others, {}, &Step::code, &Step::code);
        if (here == own.end() && there == others.end())
            return;
        const int line = there != others.end() ? there->line : others.empty() ? 1 : others.back().line;
        const std::string expected =
            here == own.end() ? "nothing more" : Format("\"{0}\" as in {1}", here->shown, PlaceOf(here->line));
        const std::string found = there == others.end() ? "the end" : Format("\"{0}\"", there->shown);
        differences.push_back(Format("{0}: expected {1}, found {2}", other.PlaceOf(line), expected, found));
    };
    const auto declarations = [](const StorySource& source) {
        std::vector<Step> steps;
        for (const Variable& variable : source.variables)
            steps.push_back({variable.line, Format("var {0} = {1}", variable.name, variable.value.written),
                             variable.name + variable.value.code});
        return steps;
    };
    const auto knotSteps = [](const StorySource& source) {
        std::map<std::string, std::vector<Step>> steps;
        for (const Knot& knot : source.knots)
        {
            // The head makes the list of an existing knot never empty, so a missing knot differs
            // even if the knot has no content. The map is sorted by name, which leaves the order
            // of knots free.
            steps[knot.name] = {{knot.line, "== " + knot.name, knot.name}};
            AddSteps(knot.block, "", steps[knot.name]);
        }
        return steps;
    };

    compare(declarations(*this), declarations(other));
    auto others = knotSteps(other);
    for (const auto& [name, steps] : knotSteps(*this))
    {
        // For a knot that the other source lacks, the index operator adds an empty list, and the
        // message reads: expected "== name", found "the end". Erasing each compared name leaves
        // just the surplus knots for the loop below.
        compare(steps, others[name]);
        others.erase(name);
    }
    for (const auto& [name, steps] : others)
        compare({}, steps);
    return differences;
}
