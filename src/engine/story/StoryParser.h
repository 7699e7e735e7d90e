/*
 * Turns the source of a story into nodes. StoryLineReader walks over one line and throws
 * StorySyntaxError when something else stands there than was asked for. StoryParser keeps all
 * lines in lines and the one being read in current, from which nodes and expressions take their
 * line numbers. Methods that are given a reader share it by reference, so each goes on where the
 * one before it stopped.
 */
#pragma once

#include "engine/core/Text.h"
#include "engine/story/StorySource.h"

#include <cctype>
#include <set>
#include <stdexcept>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

// Carries the message alone, because the reader that throws it knows its text but no line number.
struct StorySyntaxError : std::runtime_error
{
    using runtime_error::runtime_error;
};

// Reads one line from left to right.
class StoryLineReader
{
public:
    // Keeps a view and no copy, so the characters have to outlive the reader and the names it
    // hands out. In return a reader is cheap to copy, which TakePick uses to try something out.
    explicit StoryLineReader(std::string_view text) : text(text) {}

    bool AtEnd() const { return at == text.size(); }
    char Next() const { return AtEnd() ? '\0' : text[at]; }
    // Does not move at the end, so the place stays within text.size(), beyond which substr would
    // throw.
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
        // The character behind the word decides: "or" is not taken from "order", as the 'd' goes
        // on with the name.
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
        // Unlike TakeWord this does not look at what follows: "<" also matches the front of "<=",
        // so longer signs have to be tried first.
        const std::size_t start = at;
        SkipBlanks();
        if (!Take(sign))
        {
            // A failed try gives back the blanks too, so it leaves no trace for whoever reads
            // next.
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
    // Shows what is left of the line, as in: expected ':' before "x}". The wording goes in as it
    // is, so callers put the quotes around a sign themselves.
    [[noreturn]] void Fail(std::string_view expected) const
    {
        const std::string_view rest = Trim(text.substr(at));
        throw StorySyntaxError(rest.empty() ? Format("expected {0} at the end of the line", expected)
                                            : Format("expected {0} before \"{1}\"", expected, rest));
    }

private:
    // The cast is needed because isalpha and isalnum are undefined for most negative values, which
    // a plain char can hold.
    static bool IsNameStart(char c) { return std::isalpha(static_cast<unsigned char>(c)) || c == '_'; }
    static bool IsNamePart(char c) { return std::isalnum(static_cast<unsigned char>(c)) || c == '_'; }

    std::string_view text;
    std::size_t at = 0;
};

// Reads a story's source line by line; the indentation tells what belongs to a choice or a condition.
class StoryParser
{
public:
    explicit StoryParser(StorySource& source) : source(source) {}
    void Parse(const std::vector<StorySource::File>& files);

private:
    using Kind = StoryNode::Kind;
    using Pick = StoryNode::Pick;
    // The word if is not here because TakePick handles it apart: a condition stands between it and
    // the colon.
    static constexpr std::pair<std::string_view, Pick> Picks[] = {
        {"random", Pick::Random}, {"shuffle", Pick::Shuffle}, {"cycle", Pick::Cycle}};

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
    static constexpr int DeepestNesting = 200;
    // Holds one level of nesting while it lives, which bounds the recursion. A pair of parentheses
    // costs three levels, one each in ReadOr, ReadComparison and ReadOperand.
    struct Deeper
    {
        Deeper(StoryParser& parser, const StoryLineReader& reader) : parser(parser)
        {
            if (++parser.depth > DeepestNesting)
                reader.Fail("less nesting");
        }
        ~Deeper() { --parser.depth; }
        StoryParser& parser;
    };

    // Lines
    void ReadLines(std::string_view text);
    void ParseLines();
    void ReadVariable(StoryLineReader& reader);
    void ReadKnot(StoryLineReader& reader);
    StoryBlock ReadBlock(int indent);
    StoryBlock ReadInner(int outerIndent);
    void ReadStatement(StoryBlock& block);
    void ReadIf(StoryLineReader& reader, StoryBlock& block);
    void ReadOptions(Pick pick, StoryBlock& block);
    void ReadChoice(StoryLineReader& reader, bool once, StoryBlock& block);
    void ReadDo(StoryLineReader& reader, StoryBlock& block);
    void ReadTextLine(StoryLineReader& reader, StoryBlock& block);
    void SkipInner();
    void CheckEnds(const StoryBlock& block);

    // Inside a line
    StoryBlock ReadText(StoryLineReader& reader, bool isOption);
    StoryNode ReadInline(StoryLineReader& reader);
    bool TakePick(StoryLineReader& reader, StoryNode& node);
    StoryNode ReadDivert(StoryLineReader& reader);

    StoryExpression ReadExpression(StoryLineReader& reader);
    std::string ReadOr(StoryLineReader& reader);
    std::string ReadAnd(StoryLineReader& reader);
    std::string ReadComparison(StoryLineReader& reader);
    std::string ReadSum(StoryLineReader& reader);
    std::string ReadProduct(StoryLineReader& reader);
    std::string ReadOperand(StoryLineReader& reader);
    std::string ReadNumber(StoryLineReader& reader);
    std::string ReadQuoted(StoryLineReader& reader);
    std::string ReadName(StoryLineReader& reader);
    std::vector<std::string> ReadArguments(StoryLineReader& reader);

    // The index current is not checked, so this may be called only while a line is being read.
    StoryNode Node(Kind kind) const
    {
        StoryNode node;
        node.kind = kind;
        node.line = lines[current].number;
        return node;
    }
    bool HasLine(int indent) const { return current < lines.size() && lines[current].indent >= indent; }
    void AddError(int line, std::string text) { errors.emplace_back(line, std::move(text)); }
    void CheckNames();

    StorySource& source;
    std::vector<Line> lines;
    std::size_t current = 0;
    int linesRead = 0; // in all files
    int depth = 0;
    // ReadName and ReadDivert just note a name here with its line and do not look it up, so
    // reading does not depend on whether the declaration has come by yet.
    std::vector<Use> usedVariables, usedKnots;
    std::vector<std::pair<int, std::string>> errors;
    std::set<std::string> variableNames, knotNames;
};
