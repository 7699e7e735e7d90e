#pragma once

#include <string>
#include <string_view>
#include <vector>

// The line of text in the making, as a row of pieces: glue, functions and the search for the line's end look back at
// single pieces. A text that is collected as a value is an inner row on top of the line's.
class StoryRow
{
public:
    // Adds a text, with a line break at either end as a piece of its own. In the opening of a function, until it has
    // printed something, line breaks are left out. True if there was text that is not blank.
    bool Add(std::string_view text, bool inOpening);
    // No line break between what stands before and what comes.
    void Glue();

    void BeginText();
    std::string EndText();
    bool InText() const { return innerStart > 0; }
    int InnerStart() const { return innerStart; } // the first piece of the innermost row

    // Tags are not printed.
    void BeginTag();
    void EndTag() { inTag = false; }
    void AddTag(std::string_view tag); // a whole one

    // Takes away the blanks and line breaks that end the row, back to a piece.
    void TrimEnd(int from);

    int Size() const { return static_cast<int>(pieces.size()); }
    // The line break that ends the row, with nothing but blanks behind it; -1 if there is none.
    int EndingBreak() const { return pieces.empty() ? -1 : pieces.back().endingBreak; }
    bool HasBreak(int piece) const { return piece < Size() && pieces[piece].kind == Kind::Break; }

    std::string Line() const; // without blanks at its ends and with single ones inside
    void Clear();

private:
    enum class Kind : unsigned char { Text, Blank, Break, Tag, InnerStart };
    struct Piece
    {
        Kind kind;
        bool isContent;          // this piece or one before it: any text
        bool wasGlued, wasInTag; // before it
        int start;               // in the text
        int endingBreak;         // of the row up to here
        int innerStart;          // before it
    };
    void AddPart(std::string_view part, bool inOpening, bool& printed);
    void AddPiece(Kind kind, std::string_view content, bool isContent);
    void CutTo(int count);

    std::string text;
    std::vector<Piece> pieces;
    int innerStart = 0;
    bool glued = false; // until text comes that is not blank
    bool inTag = false;
};
