#include "explore/Camp.h"

void Camp::CampingSite() {}
bool Camp::IsAutoSaveTiming() { return false; }
void Camp::Rest() {}
