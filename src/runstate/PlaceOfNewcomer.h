#pragma once

struct OriginalGameData_Unit;
struct RunData;

// Whether somebody who joins now would stand in the front row. His own may be full: then he takes what is left.
bool ComesToTheFront(const RunData& run, const OriginalGameData_Unit& unit);
