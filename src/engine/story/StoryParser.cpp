/*
 * Parses the written form of a story into variables, knots and blocks of nodes. For each file
 * ReadLines cuts the text into trimmed lines with their indents, and ParseLines moves one shared
 * position, current, over them. Nesting comes from the indent: ReadBlock reads statements that
 * stand equally far to the right, and each statement takes its own deeper lines with it. Syntax
 * errors are thrown, caught per statement or top-level line and gathered, so one run can report
 * many. Names are checked last, once all files are read.
 */
#include "engine/story/StoryParser.h"

#include "engine/story/StoryJson.h"

#include <algorithm>
#include <iterator>

StorySource::StorySource(std::string_view text, std::string_view file)
    : StorySource(std::vector<File>{{std::string(text), std::string(file)}})
{}

StorySource::StorySource(const std::vector<File>& files) { StoryParser(*this).Parse(files); }

const StorySource::FileStart& StorySource::FileOf(int line) const
{
    const auto isBehind = [](int line, const FileStart& file) { return line <= file.linesBefore; };
    return *std::prev(std::upper_bound(files.begin() + 1, files.end(), line, isBehind));
}

std::string StorySource::PlaceOf(int line) const
{
    const FileStart& file = FileOf(line);
    return Format("{0}:{1}", file.name, line - file.linesBefore);
}

void StoryParser::Parse(const std::vector<StorySource::File>& files)
{
    for (const StorySource::File& file : files)
    {
        // Noted before ReadLines, while linesRead is still the number of lines in front of this
        // file.
        source.files.push_back({file.name, linesRead});
        ReadLines(file.text);
        ParseLines();
    }
    if (source.knots.empty())
        AddError(std::max(linesRead, 1), "expected a knot, '== name'");
    // Runs after the last file, so a name may be used above its declaration or in another file.
    // These errors come late, hence the sort by line, which keeps the order found within a line.
    CheckNames();
    std::ranges::stable_sort(errors, {}, &std::pair<int, std::string>::first);
    for (const auto& [line, text] : errors)
        source.errors.push_back(Format("{0}: {1}", source.PlaceOf(line), text));
}

void StoryParser::ReadLines(std::string_view text)
{
    lines.clear();
    current = 0;
    if (StartsWith(text, "\xEF\xBB\xBF"))
        text.remove_prefix(3);
    while (!text.empty())
    {
        // Counts the lines dropped below too, so that errors show the numbers of the file.
        const int number = ++linesRead;
        const std::size_t end = std::min(text.find('\n'), text.size());
        std::string_view line = text.substr(0, end);
        text.remove_prefix(std::min(end + 1, text.size()));
        const std::size_t indent = std::min(line.find_first_not_of(' '), line.size());
        line = line.substr(indent, line.find_last_not_of(" \t\r") + 1 - std::min(indent, line.size()));
        if (!IsValidUtf8(line))
            AddError(number, "expected UTF-8 text");
        else if (StartsWith(line, "\t"))
            AddError(number, "expected blanks instead of tabs at the start");
        else if (!line.empty() && !StartsWith(line, "//"))
            lines.push_back({number, static_cast<int>(indent), line});
    }
}

void StoryParser::ParseLines()
{
    while (current < lines.size())
    {
        StoryLineReader reader(lines[current].text);
        try
        {
            if (reader.TakeWord("var"))
                ReadVariable(reader);
            else if (reader.Take("=="))
                ReadKnot(reader);
            else
                reader.Fail("'var' or '== name'");
        }
        catch (const StorySyntaxError& error)
        {
            // ReadVariable and ReadKnot throw only before they move on, so current still stands on
            // the line at fault.
            AddError(lines[current++].number, error.what());
        }
    }
}

void StoryParser::ReadVariable(StoryLineReader& reader)
{
    const std::string name(reader.TakeName("a variable's name"));
    reader.Expect("=");
    const std::size_t start = reader.Place();
    const bool negative = reader.Take("-");
    std::string value =
        !negative && reader.Next() == '"' ? ReadQuoted(reader) : (negative ? "-" : "") + ReadNumber(reader);
    reader.ExpectEnd();
    if (!variableNames.insert(name).second)
        AddError(lines[current].number, Format("there is a variable {0} already", name));
    source.variables.push_back({name, lines[current].number, {std::string(reader.From(start)), std::move(value)}});
    ++current;
}

void StoryParser::ReadKnot(StoryLineReader& reader)
{
    reader.SkipBlanks();
    const std::string name(reader.TakeName("a knot's name"));
    reader.ExpectEnd();
    const int line = lines[current++].number;
    // The first line below sets the indent of the whole block. It is read even if the knot's name
    // is taken, so that errors inside are reported too.
    StoryBlock block = ReadBlock(HasLine(0) ? lines[current].indent : 0);
    if (name == StoryNode::End || !knotNames.insert(name).second)
        AddError(line, Format("there is a knot {0} already", name));
    source.knots.push_back({name, line, std::move(block)});
}

// The lines from here on that stand as far to the right, up to the next knot.
StoryBlock StoryParser::ReadBlock(int indent)
{
    StoryBlock block;
    while (HasLine(indent) && !StartsWith(lines[current].text, "=="))
    {
        const std::size_t first = current;
        try
        {
            // Statements take their own deeper lines with them, so a deeper line that shows up
            // here belongs to none.
            if (lines[current].indent > indent)
                throw StorySyntaxError(Format("expected {0} blanks at the start", indent));
            ReadStatement(block);
        }
        catch (const StorySyntaxError& error)
        {
            // The error names the line where reading stopped, perhaps a later else, but the skip
            // starts from the statement's first line and takes its deeper lines and else parts
            // along. Otherwise what is left of it would raise errors of its own.
            AddError(lines[current].number, error.what());
            current = first;
            do
                SkipInner();
            while (HasLine(indent) && StartsWith(lines[current].text, "else"));
        }
    }
    CheckEnds(block);
    return block;
}

// What stands further to the right than the line before.
StoryBlock StoryParser::ReadInner(int outerIndent)
{
    return HasLine(outerIndent + 1) ? ReadBlock(lines[current].indent) : StoryBlock();
}

void StoryParser::SkipInner()
{
    const int indent = lines[current++].indent;
    while (HasLine(indent + 1))
        ++current;
}

void StoryParser::CheckEnds(const StoryBlock& block)
{
    for (std::size_t i = 1; i < block.size(); ++i)
        if (block[i - 1].kind == Kind::Divert)
            return AddError(block[i].line, Format("expected nothing behind '-> {0}'", block[i - 1].text));
}

void StoryParser::ReadStatement(StoryBlock& block)
{
    StoryLineReader reader(lines[current].text);
    Deeper deeper(*this, reader);
    // Tried on a copy: the word counts only if nothing but a colon follows it, and a text that
    // merely starts with it is left whole for the checks below.
    for (const auto& [word, pick] : Picks)
        if (StoryLineReader whole = reader; whole.TakeWord(word) && whole.TakeSign(":") && whole.AtEnd())
            return ReadOptions(pick, block);
    if (reader.TakeWord("if"))
        return ReadIf(reader, block);
    if (reader.TakeWord("else"))
        throw StorySyntaxError("expected an 'if' with the same indentation before 'else'");
    if (reader.TakeSign("*"))
        return ReadChoice(reader, true, block);
    if (reader.TakeSign("+"))
        return ReadChoice(reader, false, block);
    if (reader.TakeSign("~"))
        return ReadDo(reader, block);
    ReadTextLine(reader, block);
}

void StoryParser::ReadIf(StoryLineReader& reader, StoryBlock& block)
{
    const int indent = lines[current].indent;
    StoryNode node = Node(Kind::Branch);
    // The first round and each "else if" add a condition, while a plain "else" adds none and ends
    // the loop. So if, else if and else give two conditions and three blocks.
    for (bool hasElse = false; !hasElse;)
    {
        if (node.blocks.empty() || reader.TakeWord("if"))
            node.conditions.push_back(ReadExpression(reader));
        else
            hasElse = true;
        reader.Expect(":");
        reader.ExpectEnd();
        // Checked before moving on, so that the error names the line of the if or else itself.
        if (current + 1 == lines.size() || lines[current + 1].indent <= indent)
            throw StorySyntaxError("expected lines further to the right below");
        ++current;
        node.blocks.push_back(ReadInner(indent));
        if (!HasLine(indent) || lines[current].indent != indent)
            break;
        reader = StoryLineReader(lines[current].text);
        // A line without "else" isn't consumed and becomes the next statement of the block around.
        if (!reader.TakeWord("else"))
            break;
    }
    block.push_back(std::move(node));
}

// Options start with "- "; their further lines stand below the first one's text.
void StoryParser::ReadOptions(Pick pick, StoryBlock& block)
{
    const int indent = lines[current].indent;
    StoryNode node = Node(Kind::Branch);
    node.pick = pick;
    ++current;
    while (HasLine(indent + 1))
    {
        Line& line = lines[current];
        const std::size_t text = line.text.find_first_not_of(' ', 1);
        if (!StartsWith(line.text, "- ") || text == line.text.npos)
            throw StorySyntaxError("expected options below, each behind '- '");
        // Changes the line in place into the first of an ordinary block: "- Hi" at indent 2
        // becomes "Hi" at indent 4, where the option's further lines have to start.
        line.text.remove_prefix(text);
        line.indent += static_cast<int>(text);
        node.blocks.push_back(ReadBlock(line.indent));
    }
    if (node.blocks.size() < 2)
        AddError(node.line, "expected two or more options below, each behind '- '");
    block.push_back(std::move(node));
}

void StoryParser::ReadChoice(StoryLineReader& reader, bool once, StoryBlock& block)
{
    const int indent = lines[current].indent;
    StoryNode node = Node(Kind::Choice);
    node.once = once;
    if (reader.TakeWord("if"))
    {
        node.conditions.push_back(ReadExpression(reader));
        reader.Expect(":");
    }
    StoryBlock text = ReadText(reader, false);
    if (text.empty())
        reader.Fail("the text of the choice");
    StoryBlock behind;
    if (!reader.AtEnd())
        behind.push_back(ReadDivert(reader));
    ++current;
    for (StoryNode& inner : ReadInner(indent))
        behind.push_back(std::move(inner));
    // ReadBlock has checked the lines below only among themselves; this also finds a divert on the
    // choice's own line that has lines below it.
    CheckEnds(behind);
    node.blocks = {std::move(text), std::move(behind)};
    block.push_back(std::move(node));
}

void StoryParser::ReadDo(StoryLineReader& reader, StoryBlock& block)
{
    StoryNode node = Node(Kind::Do);
    const std::size_t start = reader.Place();
    // The copy looks past the name to tell an assignment from a call. A call is then read from the
    // untouched reader, because ReadName needs the name again.
    StoryLineReader ahead = reader;
    const std::string name(ahead.TakeName("a function or a variable"));
    if (ahead.TakeSign("="))
    {
        reader = ahead;
        usedVariables.push_back({name, node.line});
        // For x the code ends in {"VAR=":"x","re":true}. The "re" tells StoryLoader that the
        // variable exists, so this line doesn't declare it; CheckNames makes sure that something
        // does.
        node.expression.code = "\"ev\"," + ReadOr(reader) + ",\"/ev\",{\"VAR=\":" + QuoteJson(name) + ",\"re\":true}";
    }
    else
    {
        if (!ahead.TakeSign("("))
            ahead.Fail("'=' or '('");
        // The call stands here for its effect, so "pop" drops the value it leaves.
        node.expression.code = "\"ev\"," + ReadName(reader) + ",\"pop\",\"/ev\"";
    }
    reader.ExpectEnd();
    node.expression.written = reader.From(start);
    block.push_back(std::move(node));
    ++current;
}

void StoryParser::ReadTextLine(StoryLineReader& reader, StoryBlock& block)
{
    StoryNode node = Node(Kind::Line);
    node.blocks.push_back(ReadText(reader, false));
    // A line that is only a divert gives no empty Line node, while "Hi -> next" gives a Line and
    // then a Divert.
    if (!node.blocks[0].empty())
        block.push_back(std::move(node));
    if (!reader.AtEnd())
        block.push_back(ReadDivert(reader));
    ++current;
}

void StoryParser::CheckNames()
{
    for (const Use& use : usedVariables)
        if (!variableNames.contains(use.name))
            AddError(use.line, Format("expected a variable: nothing declares {0}", use.name));
    // StoryNode::End can be a target without being a knot, and ReadKnot refuses a knot of that
    // name.
    for (const Use& use : usedKnots)
        if (use.name != StoryNode::End && !knotNames.contains(use.name))
            AddError(use.line, Format("expected a knot: there is no {0}", use.name));
}
