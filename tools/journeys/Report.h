#pragma once

#include <string>

// What the journey of this process has come to, for a line of the log.

std::string WhatItHad(); // who joined, what it found, learned, met, and how it had set out
std::string Band();
std::string Field(); // who is left in a fight that doesn't end
