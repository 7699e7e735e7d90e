/*
 * Keeps a tree of plain values in one variant and turns it into JSON and back. Absent and empty
 * are the same here: the constructor from children drops those that hold nothing, and Set rebuilds
 * each level through it, so a branch that loses its last value goes too. Lookups that miss return
 * a shared nothing and can therefore be chained. FromJson refuses the whole text if any part of it
 * is nested too deeply.
 */
#include "engine/services/Data.h"

#include "engine/core/JsonSize.h"
#include "engine/core/Text.h"

#include <charconv>
#include <cmath>
#include <nlohmann/json.hpp>

using nlohmann::json;

Data::Data(Children children)
{
    std::erase_if(children, [](const auto& child) { return !child.second.Exists(); });
    // With no children left the variant stays at nothing, so {} reads like null.
    if (!children.empty())
        value = std::move(children);
}

std::string Data::Text() const
{
    if (const bool* flag = std::get_if<bool>(&value))
        return *flag ? "true" : "false";
    if (const std::int64_t* number = std::get_if<std::int64_t>(&value))
        return ToText(*number);
    if (const double* number = std::get_if<double>(&value))
        return ToText(*number);
    const std::string* text = std::get_if<std::string>(&value);
    return text ? *text : "";
}

std::optional<std::int64_t> Data::Integer() const
{
    // 9e18 lies just below 2^63, beyond which the cast is undefined. 2.7 gives 2; NaN fails the
    // comparison.
    if (const double* number = std::get_if<double>(&value); number && std::fabs(*number) < 9e18)
        return static_cast<std::int64_t>(*number);
    std::string text = Text();
    std::int64_t number = 0;
    auto [end, fault] = std::from_chars(text.data(), text.data() + text.size(), number);
    // The number must fill the whole text: "12" gives 12, but "12a", "true" and an empty text give
    // nothing.
    return fault == std::errc() && end == text.data() + text.size() ? std::optional(number) : std::nullopt;
}

const Data::Children& Data::GetChildren() const
{
    static const Children none;
    const Children* children = std::get_if<Children>(&value);
    return children ? *children : none;
}

const Data& Data::operator[](std::string_view child) const
{
    static const Data nothing;
    auto found = GetChildren().find(child);
    return found == GetChildren().end() ? nothing : found->second;
}

void Data::Set(std::string_view path, Data child)
{
    if (path.empty())
    {
        *this = std::move(child);
        return;
    }
    // For "a/b" the name is "a" and the rest "b"; for "b" the rest is empty, which ends the
    // descent.
    std::size_t end = std::min(path.find('/'), path.size());
    std::string name(path.substr(0, end));
    // A number or text at this place gives way to the new children; std::get would throw on it.
    Children children = GetChildren().empty() ? Children() : std::move(std::get<Children>(value));
    children[name].Set(path.substr(std::min(end + 1, path.size())), std::move(child));
    *this = Data(std::move(children)); // without those that hold nothing now
}

int Data::Compare(const Data& a, const Data& b)
{
    // Ranks are the variant's indices, except that doubles (3) share rank 2 with whole numbers, so
    // 3 and 3.5 compare by value.
    auto rank = [](const Data& data) { return data.value.index() == 3 ? 2 : static_cast<int>(data.value.index()); };
    if (rank(a) != rank(b))
        return rank(a) < rank(b) ? -1 : 1;
    auto compare = [](const auto& x, const auto& y) { return x < y ? -1 : y < x ? 1 : 0; };
    // Flags compare as texts, which puts "false" before "true". Two sets of children count as
    // equal.
    if (rank(a) != 2)
        return std::holds_alternative<Children>(a.value) ? 0 : compare(a.Text(), b.Text());
    const std::int64_t *x = std::get_if<std::int64_t>(&a.value), *y = std::get_if<std::int64_t>(&b.value);
    if (x && y)
        return compare(*x, *y);
    return compare(x ? static_cast<double>(*x) : std::get<double>(a.value),
                   y ? static_cast<double>(*y) : std::get<double>(b.value));
}

void Data::Write(json& target) const
{
    std::visit(
        [&]<class T>(const T& known) {
            if constexpr (std::is_same_v<T, Children>)
                for (const auto& [name, child] : known)
                    child.Write(target[name]);
            else if constexpr (!std::is_same_v<T, std::monostate>)
                target = known;
        },
        value);
}

std::string Data::ToJson() const
{
    json written;
    Write(written);
    // Bytes that aren't UTF-8 are replaced, where dump would otherwise throw.
    return written.dump(-1, ' ', false, json::error_handler_t::replace);
}

static std::optional<Data> Understood(const json& source, int depth)
{
    constexpr int kDeepest = 32;
    if (depth > kDeepest)
        return {};
    if (source.is_boolean())
        return Data(source.get<bool>());
    // Whole numbers from 2^63 up don't fit the signed type and become doubles.
    if (source.is_number_float() || (source.is_number_unsigned() && source.get<std::uint64_t>() >> 63))
        return Data(source.get<double>());
    if (source.is_number())
        return Data(source.get<std::int64_t>());
    if (source.is_string())
        return Data(source.get<std::string>());
    Data::Children children;
    // Nulls take a place too, though they are dropped afterwards: [5, null, 7] becomes the
    // children "0" and "2".
    int place = 0;
    for (auto child = source.begin(); child != source.end(); ++child, ++place)
    {
        std::optional<Data> value = Understood(*child, depth + 1);
        if (!value)
            return {};
        children[source.is_object() ? child.key() : ToText(place)] = std::move(*value); // a list counts its children
    }
    return Data(std::move(children));
}

std::optional<Data> Data::FromJson(std::string_view text)
{
    if (HoldsTooMuch(text))
        return {};
    json source = json::parse(text, nullptr, false);
    return source.is_discarded() ? std::nullopt : Understood(source, 0);
}
