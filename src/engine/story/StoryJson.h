#pragma once

#include <cstddef>
#include <cstdint>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

// Why a story can't be loaded or compiled.
struct StoryLoadError : std::runtime_error
{
    using runtime_error::runtime_error;
};

// The JSON of a compiled story as one row of nodes: an array or object stands before what it holds, a key before its
// value. Texts point into the source, which is decoded in place. Large stories need no other memory, and unlike in
// plain JSON a whole float stays a float.
class StoryJson
{
public:
    enum class Kind : std::uint8_t { Null, False, True, Int, Float, Text, Array, Object };

    struct Node
    {
        Kind kind;
        std::uint32_t size; // bytes of a text, nodes of an array or object with all that they hold
        union {
            std::int64_t integer;
            double number;
            const char* text;
        };

        std::string_view Text() const { return kind == Kind::Text ? std::string_view(text, size) : std::string_view(); }
        const Node* Next() const { return this + 1 + (kind >= Kind::Array ? size : 0); }
        const Node* begin() const { return this + 1; } // of an array or object
        const Node* end() const { return Next(); }
    };

    // Throws StoryLoadError. The source must live as long as the nodes.
    explicit StoryJson(std::string& source);

    const Node& Root() const { return nodes.front(); }
    // The value of a key; null if the node is no object or has no such key.
    static const Node* Find(const Node& object, std::string_view key);

private:
    void ReadValue(int depth);
    void ReadList(int depth, Kind kind, char last);
    void ReadText();
    void ReadEscape(char*& out);
    unsigned ReadHex();
    void ReadNumber();
    void ReadWord(std::string_view word, Kind kind);
    void SkipBlanks();
    Node& Add(Kind kind);
    [[noreturn]] void Fail(std::string_view expected) const;

    std::vector<Node> nodes;
    char *start, *at, *stop;
    int line = 1;
};

std::string QuoteJson(std::string_view text);
