/*
 * Writes fields as JSON text and reads them back through the same functions. A Fields object holds
 * either the text to append to or the JSON value to read, and each Value looks at which one it
 * has. When reading, a value of another form returns false and leaves the field as it was. Writing
 * appends directly, with commas decided by the last character, while reading goes through a parsed
 * document that Parse makes after checking its size.
 */
#include "engine/services/Records.h"

#include "engine/core/JsonSize.h"
#include "engine/core/Text.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <limits>
#include <nlohmann/json.hpp>
#include <span>

using nlohmann::ordered_json;

namespace {

void AppendSpecial(std::string& json, char c)
{
    constexpr const char* kDigits = "0123456789abcdef";
    if (c == '"' || c == '\\')
        (json += '\\') += c;
    else if (c == '\n')
        json += "\\n";
    else
        ((json += "\\u00") += kDigits[c >> 4]) += kDigits[c & 15];
}

void AppendText(std::string& json, std::string_view text)
{
    // Declared out here because text may view it until the end of the function.
    std::string mended;
    if (!IsValidUtf8(text))
        text = mended = FromCodePoints(ToCodePoints(text));
    json += '"';
    // Plain stretches are copied whole and only the special character between them is escaped: a"b
    // goes out as a, then \", then b.
    while (!text.empty())
    {
        auto isSpecial = [](char c) { return static_cast<unsigned char>(c) < 0x20 || c == '"' || c == '\\'; };
        auto special = std::find_if(text.begin(), text.end(), isSpecial);
        json.append(text.begin(), special);
        text.remove_prefix(static_cast<std::size_t>(special - text.begin()));
        if (text.empty())
            break;
        AppendSpecial(json, text.front());
        text.remove_prefix(1);
    }
    json += '"';
}

template <class Number>
void AppendNumber(std::string& json, Number number)
{
    // The longest 64-bit integer takes 20 characters and the longest shortest-form double 24.
    // to_chars writes no terminator, so its end pointer gives the length.
    char digits[32];
    json.append(digits, std::to_chars(digits, digits + sizeof digits, number).ptr);
}

} // namespace

bool Fields::Value(bool& value)
{
    if (text)
        *text += value ? "true" : "false";
    else if (source->is_boolean())
        value = source->get<bool>();
    else
        return false;
    return true;
}

bool Fields::Value(std::int64_t& value)
{
    if (text)
        AppendNumber(*text, value);
    else if (source->is_number_unsigned() && source->get<std::uint64_t>() >> 63)
        return false;
    else if (source->is_number_integer())
        value = source->get<std::int64_t>();
    else if (double number = source->is_number_float() ? source->get<double>() : 1e99; std::fabs(number) < 9e18)
        value = static_cast<std::int64_t>(number);
    else
        return false;
    return true;
}

bool Fields::Value(int& value)
{
    std::int64_t wide = value;
    // 3000000000 doesn't survive the cast to int, so it is refused and the field stays.
    if (!Value(wide) || wide != static_cast<int>(wide))
        return false;
    value = static_cast<int>(wide);
    return true;
}

bool Fields::Value(double& value)
{
    if (text && std::isfinite(value))
        AppendNumber(*text, value);
    else if (text)
        Null(); // JSON knows no other numbers: it reads as absent
    else if (source->is_number())
        value = source->get<double>();
    else
        return false;
    return true;
}

bool Fields::Value(float& value)
{
    // Written as a float, 0.1f gives "0.1"; widened to double first, it would give
    // 0.10000000149011612.
    if (text && std::isfinite(value))
    {
        AppendNumber(*text, value);
        return true;
    }
    constexpr double kLargest = std::numeric_limits<float>::max(); // its shortest text reads as a little more
    double wide = value;
    if (!Value(wide))
        return false;
    // Casting a double outside float's range is undefined, so 1e300 becomes the largest float.
    value = static_cast<float>(std::clamp(wide, -kLargest, kLargest));
    return true;
}

bool Fields::Value(std::string& value)
{
    if (text)
        AppendText(*text, value);
    else if (source->is_string())
        value = source->get_ref<const std::string&>();
    else
        return false;
    return true;
}

static bool Numbers(Fields& fields, std::span<float* const> numbers)
{
    std::vector<float> list;
    for (const float* number : numbers)
        list.push_back(*number);
    // The numbers are assigned only after the length is checked, so [1, 2] for a Vec3 leaves all
    // three as they were.
    if (!fields.Value(list) || list.size() != numbers.size())
        return false;
    for (std::size_t i = 0; i < numbers.size(); ++i)
        *numbers[i] = list[i];
    return true;
}

bool Fields::Value(Vec2& value) { return Numbers(*this, std::array{&value.x, &value.y}); }
bool Fields::Value(Vec3& value) { return Numbers(*this, std::array{&value.x, &value.y, &value.z}); }
bool Fields::Value(Colour& value) { return Numbers(*this, std::array{&value.r, &value.g, &value.b, &value.a}); }

// This and the other functions that append need a Fields made for writing; the questions about the
// source below need one made for reading.
void Fields::Open(char bracket) { *text += bracket; }
void Fields::Close(char bracket) { *text += bracket; }
void Fields::Null() { *text += "null"; }

void Fields::Next()
{
    // Only a list just opened ends in '[': a text value "[" ends in its closing quote.
    if (text->back() != '[')
        *text += ',';
}

void Fields::Name(std::string_view name)
{
    if (text->back() != '{')
        *text += ',';
    AppendText(*text, name);
    *text += ':';
}

bool Fields::IsNull() const { return source->is_null(); }
bool Fields::IsObject() const { return source->is_object(); }
bool Fields::IsList() const { return source->is_array(); }

// Points into the parsed document. A source that is no object has no members, and a member that is
// null still counts as found.
const ordered_json* Fields::Member(std::string_view name) const
{
    auto found = source->find(name);
    return found == source->end() ? nullptr : &*found;
}

void Fields::ForEach(const std::function<void(std::string_view, const ordered_json&)>& take) const
{
    if (source->is_object())
        for (const auto& [name, value] : source->get_ref<const ordered_json::object_t&>())
            take(name, value);
    else
        for (const ordered_json& element : *source)
            take({}, element);
}

bool RecordDetail::Parse(std::string_view json, const std::function<bool(const ordered_json&)>& read)
{
    constexpr std::ptrdiff_t kMostNames = 50'000; // each name of an object is compared with all before it
    // Colons inside texts count as well, so the names are at most this many. 50,000 names in one
    // object would already need about 1.25 billion comparisons.
    if (HoldsTooMuch(json) || std::ranges::count(json, ':') > kMostNames)
        return false;
    ordered_json source = ordered_json::parse(json, nullptr, false);
    // The document lives only during this call; read must copy what it keeps.
    return !source.is_discarded() && read(source);
}
