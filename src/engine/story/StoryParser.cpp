#include "engine/core/Text.h"
#include "engine/story/StoryJson.h"
#include "engine/story/StorySource.h"

#include <algorithm>
#include <cctype>
#include <iterator>
#include <set>
#include <stdexcept>
#include <utility>

namespace {
struct SyntaxError : std::runtime_error
{
    using runtime_error::runtime_error;
};

constexpr int DeepestNesting = 100;
constexpr std::size_t LongestNumber = 9; // digits, so that it fits everywhere
constexpr std::string_view EndName = "END";

bool IsNameStart(char c) { return std::isalpha(static_cast<unsigned char>(c)) || c == '_'; }
bool IsNamePart(char c) { return std::isalnum(static_cast<unsigned char>(c)) || c == '_'; }

// Reads one line from left to right.
class LineReader
{
public:
    explicit LineReader(std::string_view text) : text(text) {}

    bool AtEnd() const { return at == text.size(); }
    char Next() const { return AtEnd() ? '\0' : text[at]; }
    char Take() { return AtEnd() ? '\0' : text[at++]; }
    std::size_t Place() const { return at; }
    std::string_view From(std::size_t start) const { return Trim(text.substr(start, at - start)); }

    void SkipBlanks()
    {
        while (Next() == ' ')
            ++at;
    }
    bool Take(std::string_view expected)
    {
        if (!StandsAt(expected))
            return false;
        at += expected.size();
        return true;
    }
    bool StandsAt(std::string_view expected) const { return StartsWith(text.substr(at), expected); }
    // A whole word, with the blanks behind it.
    bool TakeWord(std::string_view word)
    {
        const std::string_view rest = text.substr(at);
        if (!StartsWith(rest, word) || (rest.size() > word.size() && IsNamePart(rest[word.size()])))
            return false;
        at += word.size();
        SkipBlanks();
        return true;
    }
    bool TakeOperator(std::string_view word)
    {
        const std::size_t start = at;
        SkipBlanks();
        if (TakeWord(word))
            return true;
        at = start;
        return false;
    }
    // A sign, with the blanks before and behind it.
    bool TakeSign(std::string_view sign)
    {
        const std::size_t start = at;
        SkipBlanks();
        if (!Take(sign))
        {
            at = start;
            return false;
        }
        SkipBlanks();
        return true;
    }
    void Expect(std::string_view sign)
    {
        if (!TakeSign(sign))
            Fail(Format("'{0}'", sign));
    }
    std::string_view TakeName(std::string_view what)
    {
        const std::size_t start = at;
        if (!IsNameStart(Next()))
            Fail(what);
        while (IsNamePart(Next()))
            ++at;
        return text.substr(start, at - start);
    }
    void ExpectEnd()
    {
        SkipBlanks();
        if (!AtEnd())
            Fail("the end of the line");
    }
    [[noreturn]] void Fail(std::string_view expected) const
    {
        const std::string_view rest = Trim(text.substr(at));
        throw SyntaxError(rest.empty() ? Format("expected {0} at the end of the line", expected)
                                       : Format("expected {0} before \"{1}\"", expected, rest));
    }

private:
    std::string_view text;
    std::size_t at = 0;
};
} // namespace

// Reads a story's source line by line; the indentation tells what belongs to a choice or a condition.
class StoryParser
{
public:
    StoryParser(std::string_view text, StorySource& source);
    void Parse();

private:
    using Kind = StoryNode::Kind;
    using Pick = StoryNode::Pick;
    struct Line
    {
        int number, indent;
        std::string_view text;
    };
    struct Use
    {
        std::string name;
        int line;
    };
    struct Deeper
    {
        Deeper(StoryParser& parser, const LineReader& reader) : parser(parser)
        {
            if (++parser.depth > DeepestNesting)
                reader.Fail("less nesting");
        }
        ~Deeper() { --parser.depth; }
        StoryParser& parser;
    };

    // Lines
    void ReadVariable(LineReader& reader);
    void ReadKnot(LineReader& reader);
    StoryBlock ReadBlock(int indent);
    StoryBlock ReadInner(int outerIndent);
    void ReadStatement(StoryBlock& block);
    void ReadIf(LineReader& reader, StoryBlock& block);
    void ReadOptions(Pick pick, StoryBlock& block);
    void ReadChoice(LineReader& reader, bool once, StoryBlock& block);
    void ReadDo(LineReader& reader, StoryBlock& block);
    void ReadTextLine(LineReader& reader, StoryBlock& block);
    void SkipInner();
    void CheckEnds(const StoryBlock& block);

    // Inside a line
    StoryBlock ReadText(LineReader& reader, bool isOption);
    StoryNode ReadInline(LineReader& reader);
    StoryNode ReadDivert(LineReader& reader);

    StoryExpression ReadExpression(LineReader& reader);
    std::string ReadOr(LineReader& reader);
    std::string ReadAnd(LineReader& reader);
    std::string ReadComparison(LineReader& reader);
    std::string ReadSum(LineReader& reader);
    std::string ReadProduct(LineReader& reader);
    std::string ReadOperand(LineReader& reader);
    std::string ReadNumber(LineReader& reader);
    std::string ReadQuoted(LineReader& reader);
    std::string ReadName(LineReader& reader);
    std::vector<std::string> ReadArguments(LineReader& reader);

    StoryNode Node(Kind kind) const
    {
        StoryNode node;
        node.kind = kind;
        node.line = lines[current].number;
        return node;
    }
    bool HasLine(int indent) const { return current < lines.size() && lines[current].indent >= indent; }
    void AddError(int line, std::string_view text);
    void CheckNames();

    StorySource& source;
    std::vector<Line> lines;
    std::size_t current = 0;
    int depth = 0;
    std::vector<Use> usedVariables, usedKnots;
    std::set<std::string> variableNames, knotNames;
};

StorySource::StorySource(std::string_view text, std::string_view file) : file(file)
{
    StoryParser(text, *this).Parse();
}

StoryParser::StoryParser(std::string_view text, StorySource& source) : source(source)
{
    if (StartsWith(text, "\xEF\xBB\xBF"))
        text.remove_prefix(3);
    for (int number = 1; !text.empty(); ++number)
    {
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

void StoryParser::AddError(int line, std::string_view text)
{
    source.errors.push_back(Format("{0}:{1}: {2}", source.file, line, text));
}

void StoryParser::Parse()
{
    while (current < lines.size())
    {
        LineReader reader(lines[current].text);
        try
        {
            if (reader.TakeWord("var"))
                ReadVariable(reader);
            else if (reader.Take("=="))
                ReadKnot(reader);
            else
                reader.Fail("'var' or '== name'");
        }
        catch (const SyntaxError& error)
        {
            AddError(lines[current++].number, error.what());
        }
    }
    if (source.knots.empty())
        AddError(lines.empty() ? 1 : lines.back().number, "expected a knot, '== name'");
    CheckNames();
}

void StoryParser::ReadVariable(LineReader& reader)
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

void StoryParser::ReadKnot(LineReader& reader)
{
    reader.SkipBlanks();
    const std::string name(reader.TakeName("a knot's name"));
    reader.ExpectEnd();
    const int line = lines[current++].number;
    StoryBlock block = ReadBlock(HasLine(0) ? lines[current].indent : 0);
    if (name == EndName || !knotNames.insert(name).second)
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
            if (lines[current].indent > indent)
                throw SyntaxError(Format("expected {0} blanks at the start", indent));
            ReadStatement(block);
        }
        catch (const SyntaxError& error)
        {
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
    static constexpr std::pair<std::string_view, Pick> picks[] = {
        {"random:", Pick::Random}, {"shuffle:", Pick::Shuffle}, {"cycle:", Pick::Cycle}};

    LineReader reader(lines[current].text);
    Deeper deeper(*this, reader);
    for (const auto& [word, pick] : picks)
        if (lines[current].text == word)
            return ReadOptions(pick, block);
    if (reader.TakeWord("if"))
        return ReadIf(reader, block);
    if (reader.TakeWord("else"))
        throw SyntaxError("expected an 'if' with the same indentation before 'else'");
    if (reader.TakeSign("*"))
        return ReadChoice(reader, true, block);
    if (reader.TakeSign("+"))
        return ReadChoice(reader, false, block);
    if (reader.TakeSign("~"))
        return ReadDo(reader, block);
    ReadTextLine(reader, block);
}

void StoryParser::ReadIf(LineReader& reader, StoryBlock& block)
{
    const int indent = lines[current].indent;
    StoryNode node = Node(Kind::Branch);
    for (bool hasElse = false; !hasElse;)
    {
        if (node.blocks.empty() || reader.TakeWord("if"))
            node.conditions.push_back(ReadExpression(reader));
        else
            hasElse = true;
        reader.Expect(":");
        reader.ExpectEnd();
        if (current + 1 == lines.size() || lines[current + 1].indent <= indent)
            throw SyntaxError("expected lines further to the right below");
        ++current;
        node.blocks.push_back(ReadInner(indent));
        if (!HasLine(indent) || lines[current].indent != indent)
            break;
        reader = LineReader(lines[current].text);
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
            throw SyntaxError("expected options below, each behind '- '");
        line.text.remove_prefix(text);
        line.indent += static_cast<int>(text);
        node.blocks.push_back(ReadBlock(line.indent));
    }
    if (node.blocks.size() < 2)
        AddError(node.line, "expected two or more options below, each behind '- '");
    block.push_back(std::move(node));
}

void StoryParser::ReadChoice(LineReader& reader, bool once, StoryBlock& block)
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
    CheckEnds(behind);
    node.blocks = {std::move(text), std::move(behind)};
    block.push_back(std::move(node));
}

void StoryParser::ReadDo(LineReader& reader, StoryBlock& block)
{
    StoryNode node = Node(Kind::Do);
    const std::size_t start = reader.Place();
    LineReader ahead = reader;
    const std::string name(ahead.TakeName("a function or a variable"));
    if (ahead.TakeSign("="))
    {
        reader = ahead;
        usedVariables.push_back({name, node.line});
        node.expression.code = "\"ev\"," + ReadOr(reader) + ",\"/ev\",{\"VAR=\":" + QuoteJson(name) + ",\"re\":true}";
    }
    else
    {
        if (!ahead.TakeSign("("))
            ahead.Fail("'=' or '('");
        node.expression.code = "\"ev\"," + ReadName(reader) + ",\"pop\",\"/ev\"";
    }
    reader.ExpectEnd();
    node.expression.written = reader.From(start);
    block.push_back(std::move(node));
    ++current;
}

void StoryParser::ReadTextLine(LineReader& reader, StoryBlock& block)
{
    StoryNode node = Node(Kind::Line);
    node.blocks.push_back(ReadText(reader, false));
    if (!node.blocks[0].empty())
        block.push_back(std::move(node));
    if (!reader.AtEnd())
        block.push_back(ReadDivert(reader));
    ++current;
}

// Text with inline elements, up to "->" or, in an option, to '|' or '}'. Blanks at both ends are left out, unless a
// backslash stands before them.
StoryBlock StoryParser::ReadText(LineReader& reader, bool isOption)
{
    StoryBlock block;
    std::string plain;
    std::size_t fixed = 0; // what a backslash has protected
    const auto flush = [&] {
        if (plain.empty())
            return;
        block.push_back(Node(Kind::Text));
        block.back().text = std::exchange(plain, {});
        fixed = 0;
    };
    reader.SkipBlanks();
    while (!reader.AtEnd() && !(isOption && (reader.Next() == '|' || reader.Next() == '}')))
    {
        if (reader.StandsAt("->"))
        {
            if (isOption)
                reader.Fail("'|' or '}'");
            break;
        }
        if (reader.Next() == '{')
        {
            flush();
            block.push_back(ReadInline(reader));
            continue;
        }
        const bool escaped = reader.Take("\\");
        if (escaped && reader.AtEnd())
            reader.Fail("a character behind '\\'");
        plain += reader.Take();
        if (escaped)
            fixed = plain.size();
    }
    while (plain.size() > fixed && plain.back() == ' ')
        plain.pop_back();
    flush();
    return block;
}

// Stands on the brace.
StoryNode StoryParser::ReadInline(LineReader& reader)
{
    static constexpr std::pair<std::string_view, Pick> picks[] = {
        {"random", Pick::Random}, {"shuffle", Pick::Shuffle}, {"cycle", Pick::Cycle}};

    Deeper deeper(*this, reader);
    StoryNode node = Node(Kind::Branch);
    bool isBranch = false;
    reader.Expect("{");
    if (reader.TakeWord("if"))
    {
        node.conditions.push_back(ReadExpression(reader));
        reader.Expect(":");
        isBranch = true;
    }
    for (const auto& [word, pick] : picks)
        if (LineReader ahead = reader; ahead.TakeWord(word) && ahead.TakeSign(":"))
        {
            reader = ahead;
            node.pick = pick;
            isBranch = true;
        }
    if (!isBranch)
    {
        node.kind = Kind::Print;
        node.expression = ReadExpression(reader);
        reader.SkipBlanks();
        if (!reader.Take("}"))
            reader.Fail("'}'");
        return node;
    }

    do
        node.blocks.push_back(ReadText(reader, true));
    while (reader.Take("|"));
    if (node.pick == Pick::If && node.blocks.size() > 2)
        reader.Fail("one or two texts");
    if (node.pick != Pick::If && node.blocks.size() < 2)
        reader.Fail("'|' and another text");
    if (!reader.Take("}"))
        reader.Fail("'}'");
    return node;
}

StoryNode StoryParser::ReadDivert(LineReader& reader)
{
    StoryNode node = Node(Kind::Divert);
    reader.Expect("->");
    node.text = reader.TakeName("a knot's name");
    reader.ExpectEnd();
    usedKnots.push_back({node.text, node.line});
    return node;
}

StoryExpression StoryParser::ReadExpression(LineReader& reader)
{
    const std::size_t start = reader.Place();
    std::string code = ReadOr(reader);
    return {std::string(reader.From(start)), std::move(code)};
}

std::string StoryParser::ReadOr(LineReader& reader)
{
    Deeper deeper(*this, reader);
    std::string code = ReadAnd(reader);
    while (reader.TakeOperator("or"))
        code += "," + ReadAnd(reader) + ",\"||\"";
    return code;
}

std::string StoryParser::ReadAnd(LineReader& reader)
{
    std::string code = ReadComparison(reader);
    while (reader.TakeOperator("and"))
        code += "," + ReadComparison(reader) + ",\"&&\"";
    return code;
}

std::string StoryParser::ReadComparison(LineReader& reader)
{
    if (reader.TakeWord("not"))
        return ReadComparison(reader) + ",\"!\"";
    std::string code = ReadSum(reader);
    for (std::string_view sign : {"==", "!=", "<=", ">=", "<", ">"})
        if (reader.TakeSign(sign))
            return code + "," + ReadSum(reader) + ",\"" + std::string(sign) + "\"";
    return code;
}

std::string StoryParser::ReadSum(LineReader& reader)
{
    std::string code = ReadProduct(reader);
    for (;;)
    {
        if (reader.TakeSign("+"))
            code += "," + ReadProduct(reader) + ",\"+\"";
        else if (reader.TakeSign("-"))
            code += "," + ReadProduct(reader) + ",\"-\"";
        else
            return code;
    }
}

std::string StoryParser::ReadProduct(LineReader& reader)
{
    std::string code = ReadOperand(reader);
    for (;;)
    {
        if (reader.TakeSign("*"))
            code += "," + ReadOperand(reader) + ",\"*\"";
        else if (reader.TakeSign("/"))
            code += "," + ReadOperand(reader) + ",\"/\"";
        else if (reader.TakeSign("%"))
            code += "," + ReadOperand(reader) + ",\"%\"";
        else
            return code;
    }
}

std::string StoryParser::ReadOperand(LineReader& reader)
{
    Deeper deeper(*this, reader);
    if (reader.TakeSign("("))
    {
        std::string code = ReadOr(reader);
        reader.Expect(")");
        return code;
    }
    if (reader.TakeSign("-"))
        return ReadOperand(reader) + ",\"_\"";
    if (reader.Next() == '"')
        return ReadQuoted(reader);
    if (std::isdigit(static_cast<unsigned char>(reader.Next())))
        return ReadNumber(reader);
    return ReadName(reader);
}

std::string StoryParser::ReadNumber(LineReader& reader)
{
    std::string number;
    const auto takeDigits = [&] {
        if (!std::isdigit(static_cast<unsigned char>(reader.Next())))
            reader.Fail("a number");
        while (std::isdigit(static_cast<unsigned char>(reader.Next())))
            number += reader.Take();
    };
    takeDigits();
    if (reader.Next() == '.')
    {
        number += reader.Take();
        takeDigits();
    }
    else if (number.size() > LongestNumber)
        reader.Fail("a smaller number");
    return number;
}

std::string StoryParser::ReadQuoted(LineReader& reader)
{
    std::string text = "^";
    reader.Take();
    while (reader.Next() != '"')
    {
        reader.Take("\\");
        if (reader.AtEnd())
            reader.Fail("'\"'");
        text += reader.Take();
    }
    reader.Take();
    return QuoteJson(text);
}

// A variable, a function of the game or one of the language's own words.
std::string StoryParser::ReadName(LineReader& reader)
{
    const std::string name(reader.TakeName("a value"));
    if (name == "true" || name == "false")
        return name;
    if (!reader.TakeSign("("))
    {
        usedVariables.push_back({name, lines[current].number});
        return "{\"VAR?\":" + QuoteJson(name) + "}";
    }
    const std::vector<std::string> arguments = ReadArguments(reader);
    std::string code;
    for (const std::string& argument : arguments)
        code += argument + ",";
    if (name != "random")
        return code + "{\"x()\":" + QuoteJson(name) + ",\"exArgs\":" + ToText(arguments.size()) + "}";
    if (arguments.size() != 2)
        reader.Fail("two numbers for random()");
    return code + "\"rnd\"";
}

std::vector<std::string> StoryParser::ReadArguments(LineReader& reader)
{
    std::vector<std::string> arguments;
    if (reader.TakeSign(")"))
        return arguments;
    do
        arguments.push_back(ReadOr(reader));
    while (reader.TakeSign(","));
    reader.Expect(")");
    return arguments;
}

void StoryParser::CheckNames()
{
    for (const Use& use : usedVariables)
        if (!variableNames.contains(use.name))
            AddError(use.line, Format("expected a variable: nothing declares {0}", use.name));
    for (const Use& use : usedKnots)
        if (use.name != EndName && !knotNames.contains(use.name))
            AddError(use.line, Format("expected a knot: there is no {0}", use.name));
}
