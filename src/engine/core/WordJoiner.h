#pragma once

// Holds a word together where lines break. Nobody sees or reads it, so it has no length.
constexpr char32_t kWordJoiner = 0x2060;
