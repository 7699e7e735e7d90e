#pragma once

#include <cstddef>
#include <optional>
#include <string>
#include <string_view>

// The forms in which files and cloud copies are kept. What can't be read back gives nothing.

// AES with a 256-bit key, each block by itself, padded with 1 to 16 bytes of which the last tells how many.
std::string Encipher(std::string_view plain, std::string_view key);
std::optional<std::string> Decipher(std::string_view cipher, std::string_view key);

// zlib streams. Whoever sends one can't make it grow over the limit.
std::string Compress(std::string_view plain, int level = 9); // 1 is the fastest
std::optional<std::string> Decompress(std::string_view stream, std::size_t limit = 64 << 20);

std::string ToBase64(std::string_view bytes);
std::optional<std::string> FromBase64(std::string_view text);

// The key of the data files and of the cloud copies: 32 digits, the same for every installation. The setting
// "DataFileKey" replaces it. It never goes into a log.
std::string DataFileKey();
