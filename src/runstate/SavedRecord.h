#pragma once

#include <string>

class Fields;

// The local time, as saved records carry it for whoever reads a save by eye.
std::string SavedRecordDate();
