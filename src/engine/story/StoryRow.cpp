/*
 * Builds the line piece by piece and leaves out line breaks that would be doubled or are glued
 * away. Each piece records where its text starts, which break ends the row so far and the flags
 * before it, so that gluing and closing an inner text need no search through earlier pieces.
 * BeginText and EndText have to pair up, as inner rows lie on top of the outer one.
 */
#include "engine/story/StoryRow.h"

#include <algorithm>

namespace {
constexpr std::string_view Blanks = " \t", BlanksAndBreaks = " \t\n";
} // namespace

bool StoryRow::Add(std::string_view added, bool inOpening)
{
    if (inTag)
        return false;
    bool printed = false;
    const std::size_t head = std::min(added.find_first_not_of(BlanksAndBreaks), added.size());
    // Several breaks at the front count as one: " \n\n  Hi\n" is added as a blank, a break, "  Hi"
    // and a break. Breaks between words stay inside the text's piece.
    if (const std::size_t breakAt = added.substr(0, head).find('\n'); breakAt != added.npos)
    {
        if (breakAt > 0)
            AddPart(added.substr(0, breakAt), inOpening, printed);
        AddPart("\n", inOpening, printed);
        added.remove_prefix(added.rfind('\n', head - 1) + 1);
        if (added.find_first_not_of(Blanks) == added.npos)
            return printed;
    }
    const std::size_t tail = added.find_last_not_of(BlanksAndBreaks) + 1;
    const std::size_t breakAt = added.find('\n', tail);
    AddPart(added.substr(0, breakAt), inOpening, printed);
    if (breakAt != added.npos)
    {
        AddPart("\n", inOpening, printed);
        if (const std::size_t last = added.rfind('\n'); last + 1 < added.size())
            AddPart(added.substr(last + 1), inOpening, printed);
    }
    return printed;
}

void StoryRow::AddPart(std::string_view part, bool inOpening, bool& printed)
{
    if (part == "\n")
    {
        const bool isFirst = pieces.empty() || !pieces.back().isContent;
        if (!isFirst && !glued && (!inOpening || printed) && EndingBreak() < 0)
            AddPiece(Kind::Break, part, true);
    }
    else if (part.find_first_not_of(Blanks) == part.npos)
        AddPiece(Kind::Blank, part, true);
    else
    {
        AddPiece(Kind::Text, part, true);
        glued = false;
        printed = true;
    }
}

void StoryRow::AddPiece(Kind kind, std::string_view content, bool isContent)
{
    // A blank passes on the break before it: after text, break, blank the last piece still names
    // piece 1. Text and tags set it back to -1.
    const int endingBreak = kind == Kind::Break ? Size() : kind == Kind::Blank ? EndingBreak() : -1;
    isContent |= !pieces.empty() && pieces.back().isContent;
    pieces.push_back({kind, isContent, glued, inTag, static_cast<int>(text.size()), endingBreak, innerStart});
    text += content;
}

void StoryRow::CutTo(int count)
{
    if (count >= Size())
        return;
    text.resize(pieces[count].start);
    pieces.resize(count);
}

void StoryRow::Glue()
{
    // Blanks behind the break go with it, while glued holds off breaks still to come: "Hello\n",
    // glue and "\n world" give "Hello world".
    if (EndingBreak() >= 0)
        CutTo(EndingBreak());
    glued = true;
}

void StoryRow::BeginText()
{
    // The marker stores the outer flags, so it has to be added before they are reset. It also
    // keeps innerStart above 0, which InText relies on.
    AddPiece(Kind::InnerStart, {}, false);
    innerStart = Size();
    glued = inTag = false;
}

std::string StoryRow::EndText()
{
    // A copy, since CutTo removes the piece itself.
    const Piece around = pieces[innerStart - 1];
    std::string collected = text.substr(around.start);
    CutTo(innerStart - 1);
    innerStart = around.innerStart;
    glued = around.wasGlued;
    inTag = around.wasInTag;
    return collected;
}

void StoryRow::BeginTag()
{
    AddPiece(Kind::Tag, {}, false);
    inTag = true;
}

void StoryRow::AddTag(std::string_view tag)
{
    if (!tag.empty())
        AddPiece(Kind::Tag, {}, false);
}

void StoryRow::TrimEnd(int from)
{
    int count = Size();
    while (count > from && (pieces[count - 1].kind == Kind::Blank || pieces[count - 1].kind == Kind::Break))
        --count;
    CutTo(count);
}

std::string StoryRow::Line() const
{
    std::string line;
    line.reserve(text.size());
    bool blank = false;
    for (char c : text)
    {
        if (c == ' ' || c == '\t')
        {
            blank = true;
            continue;
        }
        // A blank is written only once a visible character follows on the same line: "  a \t b \n
        // c" becomes "a b\nc".
        if (blank && c != '\n' && !line.empty() && line.back() != '\n')
            line += ' ';
        blank = false;
        line += c;
    }
    return line;
}

void StoryRow::Clear()
{
    text.clear();
    pieces.clear();
    innerStart = 0;
    glued = inTag = false;
}
