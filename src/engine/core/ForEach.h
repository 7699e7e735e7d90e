#pragma once

// For lists of names that would otherwise stand twice, as code and as text:
// FOR_EACH(step, with, a, b, c) is step(with, a) step(with, b) step(with, c). Up to 256 names.
#define FOR_EACH(step, with, ...) __VA_OPT__(FOR_EACH_SCAN256(FOR_EACH_STEP(step, with, __VA_ARGS__)))
#define FOR_EACH_STEP(step, with, name, ...)                                                                           \
    step(with, name) __VA_OPT__(FOR_EACH_AGAIN FOR_EACH_NOT_YET()(step, with, __VA_ARGS__))
#define FOR_EACH_AGAIN() FOR_EACH_STEP
#define FOR_EACH_NOT_YET
#define FOR_EACH_SCAN256(...) FOR_EACH_SCAN64(FOR_EACH_SCAN64(FOR_EACH_SCAN64(FOR_EACH_SCAN64(__VA_ARGS__))))
#define FOR_EACH_SCAN64(...) FOR_EACH_SCAN16(FOR_EACH_SCAN16(FOR_EACH_SCAN16(FOR_EACH_SCAN16(__VA_ARGS__))))
#define FOR_EACH_SCAN16(...) FOR_EACH_SCAN4(FOR_EACH_SCAN4(FOR_EACH_SCAN4(FOR_EACH_SCAN4(__VA_ARGS__))))
#define FOR_EACH_SCAN4(...) FOR_EACH_SCAN1(FOR_EACH_SCAN1(FOR_EACH_SCAN1(FOR_EACH_SCAN1(__VA_ARGS__))))
#define FOR_EACH_SCAN1(...) __VA_ARGS__
