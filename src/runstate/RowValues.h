#pragma once

#include "engine/core/ForEach.h"

#include <memory>

// Offers columns of a record's row under their own names: ROW_VALUES(row, speed, damage) makes speed() and damage().
#define ROW_VALUES(row, ...) FOR_EACH(ROW_VALUE, row, __VA_ARGS__)
#define ROW_VALUE(row, column)                                                                                         \
    const auto& column() const { return row->column; }

// A record always has a row. Where the table has none, the lookup has said so, and the record goes on with one that
// holds nothing.
template <class Row>
std::shared_ptr<const Row> OrEmptyRow(std::shared_ptr<const Row> row)
{
    static const std::shared_ptr<const Row> empty = std::make_shared<const Row>();
    return row ? row : empty;
}
