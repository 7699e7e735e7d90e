#pragma once

#include <string>

std::string UpdateServer(); // the setting "UpdateServer": where newer data files lie, "https://…/"; empty: nowhere

// "1.0.0;2026-12-24;spring": the game, its oldest downloaded file, and the last part of the server's address. Kept
// until it is refreshed, and saved: a run has the version that it began with.
const std::string& GetAllVerStr(bool refresh);
