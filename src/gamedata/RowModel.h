#pragma once

#include "engine/core/Colour.h"
#include "engine/core/EnumNames.h"
#include "engine/core/OrderedMap.h"

#include <array>
#include <limits>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

class Columns;
struct TagCondition;

// A row of a game-data table. The loader fills its columns, calls Init once and shares it; from then on nothing
// changes it. Its fields are named like the columns, odd spellings included; a column `enum_<name>` fills the field
// `<name>`. The enumeration of a field stands above its row, and in a header of its own once others share it.
struct iOriginalGameData
{
    virtual ~iOriginalGameData() = default;
    virtual void Init() {} // checks the columns and makes what follows from them; throws CellError
    virtual std::string_view key() const = 0;

    int number = 0; // place in the table, from 1
};

// Whoever keeps a row over a reload of its table keeps the old one.
template <class T>
using TableRow = std::shared_ptr<const T>;

// What a column holds where it sets no limit.
inline constexpr int kNoLimit = std::numeric_limits<int>::max();
inline constexpr float kFarthest = std::numeric_limits<float>::max();
inline constexpr float kNotSet = std::numeric_limits<float>::lowest();

// A range to draw from: [a] is exactly a, [a, b] has both ends, no list is 0.
struct MinMax
{
    float min = 0, max = 0;
    int iMin = 0, iMax = 0; // cut toward zero

    MinMax() = default;
    MinMax(float min, float max);
    explicit MinMax(const std::vector<int>& list);
    explicit MinMax(const std::vector<float>& list);
    float GetValue() const;
    int GetValueI() const;
};

// A condition on a number: [a] is exactly a, [a, b] has both ends, [a, 0] with a > 0 is a and above, no list is
// anything.
struct FromTo
{
    int from = std::numeric_limits<int>::min();
    int to = std::numeric_limits<int>::max();

    FromTo() = default;
    FromTo(int from, int to) : from(from), to(to) {}
    explicit FromTo(const std::vector<int>& list);
    bool CheckFromToValue(int value) const { return from <= value && value <= to; }
    int GetRandomValue() const;
};

// A term of the condition language and how often a row lists it: that is the count it needs, or must stay below.
struct CountedTerm
{
    std::string term;
    int count = 1;
    mutable std::shared_ptr<const TagCondition> compiled; // made by the run state when it first meets the term
};
using TermCounts = std::vector<CountedTerm>;
TermCounts CountTerms(const std::vector<std::string>& terms);

// The rows of an actor by stance. A stance without a row does not exist for him.
template <class State, class Row>
class StateRows
{
public:
    const TableRow<Row>& Get(State state) const { return rows[static_cast<std::size_t>(state)]; }
    bool Has(State state) const { return Get(state) != nullptr; }
    void Set(State state, TableRow<Row> row) { rows[static_cast<std::size_t>(state)] = std::move(row); }

private:
    std::array<TableRow<Row>, static_cast<std::size_t>(State::MAX) + 1> rows;
};
