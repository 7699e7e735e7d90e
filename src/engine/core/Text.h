#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

// Texts are UTF-8. Lengths that players or files see count UTF-16 units.

// Fills "{0}", "{1}" ... with optional alignment and number form ("{0,5}", "{1:D2}", "{{", "}}"). A bad placeholder
// stays as written, so texts from tables and translators are safe; isSound becomes false for them.
std::string FormatList(std::string_view pattern, const std::vector<std::string>& values, bool* isSound = nullptr);

std::string ToText(int value);
std::string ToText(std::int64_t value);
std::string ToText(std::size_t value);
std::string ToText(float value); // the shortest text that reads back the same, always with a point for decimals
std::string ToText(double value);
std::string ToText(bool value);
inline std::string ToText(std::string_view value) { return std::string(value); }
inline std::string ToText(const std::string& value) { return value; }
inline std::string ToText(const char* value) { return value; }

template <class... Values>
std::string Format(std::string_view pattern, const Values&... values)
{
    return FormatList(pattern, {ToText(values)...});
}

// Code points; invalid bytes become U+FFFD.
std::u32string ToCodePoints(std::string_view text);
std::string FromCodePoints(std::u32string_view text);
void AppendCodePoint(std::string& text, char32_t codePoint);
bool IsValidUtf8(std::string_view text);

int Utf16Length(std::string_view text);
std::string Utf16Cut(std::string_view text, int start, int length); // never splits a character

std::string_view Trim(std::string_view text); // Unicode white space at both ends
std::string ToLower(std::string_view text);   // letters of the Latin alphabet
std::vector<std::string> Split(std::string_view text, std::string_view separator);
std::string ReplaceAll(std::string_view text, std::string_view what, std::string_view with);
bool StartsWith(std::string_view text, std::string_view start);
bool EndsWith(std::string_view text, std::string_view end);

// Numbers out of outside texts: 0 when the text is none, whatever the locale.
int ParseInt(std::string_view text);
float ParseFloat(std::string_view text);

// Local time by a pattern of yyyy MM dd HH hh (12 hours) mm ss.
std::string LocalTimeText(std::string_view pattern);
std::string LocalTimeText(std::string_view pattern, std::int64_t unixSeconds);
std::int64_t UnixSeconds();
