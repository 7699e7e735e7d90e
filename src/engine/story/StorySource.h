#pragma once

#include <string>
#include <string_view>
#include <vector>

// An expression as written, and as elements of a compiled story.
struct StoryExpression
{
    std::string written, code;
    int line = 0;
};

// An element of a story's source.
struct StoryNode;
using StoryBlock = std::vector<StoryNode>;
struct StoryNode
{
    enum class Kind { Line, Text, Print, Do, Branch, Choice, Divert };
    enum class Pick { If, Random, Shuffle, Cycle }; // how a branch picks one of its blocks

    static constexpr std::string_view End = "END"; // to go to instead of a knot: the passage ends

    Kind kind = Kind::Text;
    int line = 0;
    std::string text;                        // the text itself, or the knot to go to
    StoryExpression expression;              // to print or to do
    Pick pick = Pick::If;                    // of a branch
    std::vector<StoryExpression> conditions; // of a choice; of a branch, whose last block may have none
    bool once = false;                       // of a choice
    std::vector<StoryBlock> blocks;          // of a branch; a line's text; a choice's text and what follows it
};

// The source of a story, as tools/stories/README.md describes it.
class StorySource
{
public:
    struct File
    {
        std::string text, name; // the name is for the messages
    };
    StorySource(std::string_view text, std::string_view file);
    // Several files that read as one story.
    explicit StorySource(const std::vector<File>& files);

    // All that is wrong, as "file:line: expected …"; only a source without errors can be compiled or compared.
    const std::vector<std::string>& Errors() const { return errors; }

    std::string Compile() const;

    // Where another language's file differs in more than its texts: one message for each knot.
    std::vector<std::string> DifferencesOf(const StorySource& other) const;

    struct Knot
    {
        std::string name;
        int line;
        StoryBlock block;
    };
    const std::vector<Knot>& Knots() const { return knots; }
    std::string PlaceOf(int line) const; // "file:line"

private:
    friend class StoryParser;
    struct Variable
    {
        std::string name;
        int line;
        StoryExpression value;
    };

    // Lines are counted through all files. A file begins behind the lines of those before it.
    struct FileStart
    {
        std::string name;
        int linesBefore;
    };
    const FileStart& FileOf(int line) const;

    std::vector<FileStart> files;
    std::vector<Variable> variables;
    std::vector<Knot> knots;
    std::vector<std::string> errors;
};
