#include "runstate/SavedRecord.h"

#include "engine/core/Text.h"

std::string SavedRecordDate() { return LocalTimeText("yyyy_MM_dd_hh_mm_ss"); }
