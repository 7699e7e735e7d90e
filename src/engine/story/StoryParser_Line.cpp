/*
 * Reads what stands inside a line: text with inline elements, diverts and expressions. ReadText
 * and ReadInline call each other and build nodes. Expressions do not become a tree: the methods
 * from ReadOr down to ReadOperand, ordered from the loosest binding to the tightest, write JSON
 * elements joined by commas in postfix order. So 1 + 2 * 3 gives 1,2,3,"*","+". TakeWord and
 * TakeSign swallow the blanks behind them, which lets the next method start right on its first
 * character.
 */
#include "engine/story/StoryJson.h"
#include "engine/story/StoryParser.h"

namespace {
// Nine digits end at 999,999,999, below the 2,147,483,647 of a signed 32-bit int, which ten could
// pass. Numbers with a decimal point are not held to it.
constexpr std::size_t LongestNumber = 9; // digits, so that it fits everywhere
} // namespace

// Text with inline elements, up to "->" or, in an option, to '|' or '}'. Blanks at both ends are left out, unless a
// backslash stands before them.
StoryBlock StoryParser::ReadText(StoryLineReader& reader, bool isOption)
{
    StoryBlock block;
    std::string plain;
    // A length of plain, so flush resets it. For an 'a', a backslash and two blanks, plain grows
    // to 3 characters with fixed at 2, so trimming takes one blank and leaves the other.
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
            // Done without trimming, so the blank before an element survives: "Hi {name}" keeps
            // the one behind "Hi".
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
StoryNode StoryParser::ReadInline(StoryLineReader& reader)
{
    Deeper deeper(*this, reader);
    StoryNode node = Node(Kind::Branch);
    reader.Expect("{");
    if (TakePick(reader, node))
    {
        do
            node.blocks.push_back(ReadText(reader, true));
        while (reader.Take("|"));
        // An if may go without a second text, but the other picks have nothing to pick from with
        // just one.
        if (node.pick == Pick::If && node.blocks.size() > 2)
            reader.Fail("one or two texts");
        if (node.pick != Pick::If && node.blocks.size() < 2)
            reader.Fail("'|' and another text");
    }
    else
    {
        node.kind = Kind::Print;
        node.expression = ReadExpression(reader);
        reader.SkipBlanks();
    }
    // Take and not Expect, which would swallow the blanks behind the brace; they belong to the
    // text that follows.
    if (!reader.Take("}"))
        reader.Fail("'}'");
    return node;
}

// What picks one of the texts behind it, up to the colon.
bool StoryParser::TakePick(StoryLineReader& reader, StoryNode& node)
{
    // Here the word alone decides, with no copy to fall back on, and node.pick keeps the value it
    // was created with.
    if (reader.TakeWord("if"))
    {
        node.conditions.push_back(ReadExpression(reader));
        reader.Expect(":");
        return true;
    }
    // Tried on a copy, because random is also a function: in {random(1, 6)} no colon follows the
    // word, so the reader stays put and the whole is read as an expression.
    for (const auto& [word, pick] : Picks)
        if (StoryLineReader ahead = reader; ahead.TakeWord(word) && ahead.TakeSign(":"))
        {
            reader = ahead;
            node.pick = pick;
            return true;
        }
    return false;
}

StoryNode StoryParser::ReadDivert(StoryLineReader& reader)
{
    StoryNode node = Node(Kind::Divert);
    reader.Expect("->");
    node.text = reader.TakeName("a knot's name");
    reader.ExpectEnd();
    usedKnots.push_back({node.text, node.line});
    return node;
}

StoryExpression StoryParser::ReadExpression(StoryLineReader& reader)
{
    const std::size_t start = reader.Place();
    std::string code = ReadOr(reader);
    return {std::string(reader.From(start)), std::move(code), lines[current].number};
}

std::string StoryParser::ReadOr(StoryLineReader& reader)
{
    Deeper deeper(*this, reader);
    std::string code = ReadAnd(reader);
    // No jump is written between the two sides, so the right one is worked out even if the left
    // one settles the result.
    while (reader.TakeOperator("or"))
        code += "," + ReadAnd(reader) + ",\"||\"";
    return code;
}

std::string StoryParser::ReadAnd(StoryLineReader& reader)
{
    std::string code = ReadComparison(reader);
    while (reader.TakeOperator("and"))
        code += "," + ReadComparison(reader) + ",\"&&\"";
    return code;
}

std::string StoryParser::ReadComparison(StoryLineReader& reader)
{
    Deeper deeper(*this, reader);
    // Takes the whole comparison behind it: not 1 == 2 gives 1,2,"==","!".
    if (reader.TakeWord("not"))
        return ReadComparison(reader) + ",\"!\"";
    std::string code = ReadSum(reader);
    // The signs of two characters come first, or "<" would match the front of "<=". Only one
    // comparison is read; a second sign stays for the caller.
    for (std::string_view sign : {"==", "!=", "<=", ">=", "<", ">"})
        if (reader.TakeSign(sign))
            return code + "," + ReadSum(reader) + ",\"" + std::string(sign) + "\"";
    return code;
}

std::string StoryParser::ReadSum(StoryLineReader& reader)
{
    std::string code = ReadProduct(reader);
    // The loop groups from the left: 8 - 3 - 2 gives 8,3,"-",2,"-", which is 3.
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

std::string StoryParser::ReadProduct(StoryLineReader& reader)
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

std::string StoryParser::ReadOperand(StoryLineReader& reader)
{
    Deeper deeper(*this, reader);
    if (reader.TakeSign("("))
    {
        std::string code = ReadOr(reader);
        reader.Expect(")");
        return code;
    }
    // The sign gets a name of its own, as postfix code could not tell one operand from two. It
    // takes a single operand, so in -2 * 3 it is applied before the product.
    if (reader.TakeSign("-"))
        return ReadOperand(reader) + ",\"_\"";
    if (reader.Next() == '"')
        return ReadQuoted(reader);
    if (std::isdigit(static_cast<unsigned char>(reader.Next())))
        return ReadNumber(reader);
    return ReadName(reader);
}

std::string StoryParser::ReadNumber(StoryLineReader& reader)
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

std::string StoryParser::ReadQuoted(StoryLineReader& reader)
{
    // The ^ sets text apart from operators: a quoted plus becomes "^+", while the operator is "+".
    std::string text = "^";
    reader.Take();
    while (reader.Next() != '"')
    {
        reader.Take("\\");
        // This also stops the loop for a quote that is never closed, as Next() then keeps giving
        // '\0'.
        if (reader.AtEnd())
            reader.Fail("'\"'");
        text += reader.Take();
    }
    reader.Take();
    return QuoteJson(text);
}

// A variable, a function of the game or one of the language's own words.
std::string StoryParser::ReadName(StoryLineReader& reader)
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
    // Arguments come before the call, each with its comma: max(1, 2) gives
    // 1,2,{"x()":"max","exArgs":2}.
    for (const std::string& argument : arguments)
        code += argument + ",";
    if (name != "random")
        return code + "{\"x()\":" + QuoteJson(name) + ",\"exArgs\":" + ToText(arguments.size()) + "}";
    if (arguments.size() != 2)
        reader.Fail("two numbers for random()");
    return code + "\"rnd\"";
}

std::vector<std::string> StoryParser::ReadArguments(StoryLineReader& reader)
{
    std::vector<std::string> arguments;
    // Needed for empty parentheses, since ReadOr fails where there is no value.
    if (reader.TakeSign(")"))
        return arguments;
    do
        arguments.push_back(ReadOr(reader));
    while (reader.TakeSign(","));
    reader.Expect(")");
    return arguments;
}
