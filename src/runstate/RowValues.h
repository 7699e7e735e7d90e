#pragma once

#include <memory>

// Offers columns of a record's row under their own names: ROW_VALUES(row, speed, damage) makes speed() and damage().
#define ROW_VALUES(row, ...)                                                                                           \
    __VA_OPT__(ROW_VALUES_SCAN3(ROW_VALUES_SCAN3(ROW_VALUES_SCAN3(ROW_VALUES_STEP(row, __VA_ARGS__)))))
#define ROW_VALUES_STEP(row, column, ...)                                                                              \
    const auto& column() const { return row->column; }                                                                 \
    __VA_OPT__(ROW_VALUES_AGAIN ROW_VALUES_NONE(row, __VA_ARGS__))
#define ROW_VALUES_AGAIN() ROW_VALUES_STEP
#define ROW_VALUES_NONE ()
#define ROW_VALUES_SCAN3(...) ROW_VALUES_SCAN2(ROW_VALUES_SCAN2(ROW_VALUES_SCAN2(ROW_VALUES_SCAN2(__VA_ARGS__))))
#define ROW_VALUES_SCAN2(...) ROW_VALUES_SCAN1(ROW_VALUES_SCAN1(ROW_VALUES_SCAN1(ROW_VALUES_SCAN1(__VA_ARGS__))))
#define ROW_VALUES_SCAN1(...) __VA_ARGS__

// A record always has a row. Where the table has none, the lookup has said so, and the record goes on with one that
// holds nothing.
template <class Row>
std::shared_ptr<const Row> OrEmptyRow(std::shared_ptr<const Row> row)
{
    static const std::shared_ptr<const Row> empty = std::make_shared<const Row>();
    return row ? row : empty;
}
