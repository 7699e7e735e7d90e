/*
 * Decodes JSON in one pass into a flat row of nodes. ReadValue picks a reader by the first
 * character, and ReadList calls it again for each inner value, so the nodes stand in the order of
 * the source. The readers share one position and leave it just behind the value they read. The
 * first mismatch throws through Fail, with the line and byte reached. QuoteJson goes the other way
 * and writes a text as a JSON string.
 */
#include "engine/story/StoryJson.h"

#include "engine/core/Text.h"

#include <algorithm>
#include <charconv>

namespace {
// ReadValue and ReadList call each other once per level, so this bounds the call stack: depth 1000
// is still read, 1001 fails.
constexpr int DeepestNesting = 1000;
constexpr std::size_t BytesPerNode = 6; // a good guess, so that the row grows at most once
} // namespace

StoryJson::StoryJson(std::string& source) : start(source.data()), at(source.data()), stop(source.data() + source.size())
{
    nodes.reserve(source.size() / BytesPerNode + 1);
    if (StartsWith(source, "\xEF\xBB\xBF"))
        at += 3;
    ReadValue(0);
    SkipBlanks();
    if (at != stop)
        Fail("the end of the file");
}

const StoryJson::Node* StoryJson::Find(const Node& object, std::string_view key)
{
    if (object.kind != Kind::Object)
        return nullptr;
    // A value's Next() jumps over all that it holds, so names inside inner objects are never
    // compared. Of equal keys the first wins.
    for (const Node* name = object.begin(); name != object.end(); name = name->Next()->Next())
        if (name->Text() == key)
            return name->Next();
    return nullptr;
}

void StoryJson::ReadValue(int depth)
{
    if (depth > DeepestNesting)
        Fail("an end of the nesting");
    SkipBlanks();
    // At the end of the source this takes the default, where ReadNumber finds no digits and fails
    // with "a value".
    switch (at == stop ? '\0' : *at)
    {
    case '[':
        return ReadList(depth, Kind::Array, ']');
    case '{':
        return ReadList(depth, Kind::Object, '}');
    case '"':
        return ReadText();
    case 'n':
        return ReadWord("null", Kind::Null);
    case 't':
        return ReadWord("true", Kind::True);
    case 'f':
        return ReadWord("false", Kind::False);
    default:
        return ReadNumber();
    }
}

void StoryJson::ReadList(int depth, Kind kind, char last)
{
    // Kept as an index, because the nodes of inner values may move the row and leave a reference
    // dangling.
    const std::size_t list = nodes.size();
    Add(kind);
    ++at;
    SkipBlanks();
    while (at != stop && *at != last)
    {
        if (kind == Kind::Object)
        {
            if (*at != '"')
                Fail("a name in quotes");
            ReadText();
            SkipBlanks();
            if (at == stop || *at != ':')
                Fail("':'");
            ++at;
        }
        ReadValue(depth + 1);
        SkipBlanks();
        if (at == stop || (*at != ',' && *at != last))
            Fail(kind == Kind::Array ? "',' or ']'" : "',' or '}'");
        if (*at == ',')
        {
            ++at;
            SkipBlanks();
            if (at != stop && *at == last)
                Fail("a value");
        }
    }
    if (at == stop)
        Fail(kind == Kind::Array ? "']'" : "'}'");
    ++at;
    // For [1,[2]] the row is Array, Int, Array, Int: the outer size is 4 - 0 - 1 = 3 and the inner
    // one 4 - 2 - 1 = 1, so Next() lands behind the whole list.
    nodes[list].size = static_cast<std::uint32_t>(nodes.size() - list - 1);
}

void StoryJson::ReadText()
{
    // The text is decoded over itself: out writes only where at has already read, so a\n, three
    // bytes in the source, ends as two.
    char* out = ++at;
    Node& node = Add(Kind::Text);
    node.text = out;
    for (;; ++at)
    {
        if (at == stop || static_cast<unsigned char>(*at) < ' ')
            Fail("'\"'");
        if (*at == '"')
            break;
        if (*at == '\\')
            ReadEscape(out);
        else
            *out++ = *at;
    }
    node.size = static_cast<std::uint32_t>(out - node.text);
    ++at;
}

// Stands on the backslash, and afterwards on the last character of the escape. What comes out is never longer.
void StoryJson::ReadEscape(char*& out)
{
    static constexpr std::string_view letters = "\"\\/bfnrt", meanings = "\"\\/\b\f\n\r\t";
    if (++at == stop)
        Fail("an escape");
    if (std::size_t letter = letters.find(*at); letter != letters.npos)
    {
        *out++ = meanings[letter];
        return;
    }
    if (*at != 'u')
        Fail("an escape");

    char32_t character = ReadHex();
    if (character >= 0xD800 && character < 0xDC00 && stop - at > 2 && at[1] == '\\' && at[2] == 'u')
    {
        char* first = at;
        at += 2;
        const unsigned second = ReadHex();
        if (second >= 0xDC00 && second < 0xE000)
            character = 0x10000 + ((character - 0xD800) << 10) + (second - 0xDC00);
        else
            at = first;
    }
    if (character >= 0xD800 && character < 0xE000)
        character = 0xFFFD; // half a pair
    std::string encoded;
    AppendCodePoint(encoded, character);
    out = std::copy(encoded.begin(), encoded.end(), out);
}

// Stands on the 'u', and afterwards on the last digit.
unsigned StoryJson::ReadHex()
{
    unsigned code = 0;
    if (stop - at < 5 || std::from_chars(at + 1, at + 5, code, 16).ptr != at + 5)
        Fail("four hexadecimal digits");
    at += 4;
    return code;
}

void StoryJson::ReadNumber()
{
    const char* end = std::find_if_not(at, stop, [](char c) {
        return (c >= '0' && c <= '9') || c == '-' || c == '+' || c == '.' || c == 'e' || c == 'E';
    });
    Node& node = Add(Kind::Int);
    // Whole numbers too large for the integer, and those with more behind the digits, as in 1.5,
    // are read again as a float. 1.0 takes that way too.
    auto whole = std::from_chars(at, end, node.integer);
    if (whole.ptr != end || whole.ec != std::errc())
    {
        node.kind = Kind::Float;
        auto read = std::from_chars(at, end, node.number);
        if (read.ptr != end || read.ec != std::errc())
            Fail("a value");
    }
    at += end - at;
}

void StoryJson::ReadWord(std::string_view word, Kind kind)
{
    if (!StartsWith(std::string_view(at, static_cast<std::size_t>(stop - at)), word))
        Fail("a value");
    at += word.size();
    Add(kind);
}

void StoryJson::SkipBlanks()
{
    // Texts refuse raw newlines, so each newline that is read passes through here and the line
    // count stays right.
    for (; at != stop && (*at == ' ' || *at == '\n' || *at == '\r' || *at == '\t'); ++at)
        line += *at == '\n';
}

StoryJson::Node& StoryJson::Add(Kind kind)
{
    Node& node = nodes.emplace_back();
    node.kind = kind;
    node.size = 0;
    return node;
}

void StoryJson::Fail(std::string_view expected) const
{
    throw StoryLoadError(Format("line {0}, byte {1}: expected {2}", line, at - start, expected));
}

std::string QuoteJson(std::string_view text)
{
    static constexpr std::string_view digits = "0123456789abcdef";
    std::string quoted = "\"";
    for (char c : text)
    {
        if (c == '"' || c == '\\')
            quoted += '\\';
        if (static_cast<unsigned char>(c) >= ' ')
            quoted += c;
        else
            ((quoted += "\\u00") += digits[c / 16]) += digits[c % 16];
    }
    return quoted + "\"";
}
