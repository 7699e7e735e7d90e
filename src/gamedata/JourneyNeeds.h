#pragma once

#include <string>

// What the loaded tables and stories lack for journeys to begin and to come to their end; empty if it is all there.
// Only rows are looked at.
std::string WhatJourneysLack();

// Loads the newest tables. What was downloaded gives way to the game's own files if journeys lack something with it,
// and isn't fetched again until the server offers something else.
void LoadTriedTables();

// An update that has come whole. One that was broken off may be mended by the rest of it.
void NoteWholeUpdate(const std::string& offer); // empty: it has begun
bool IsRefusedUpdate(const std::string& offer);
