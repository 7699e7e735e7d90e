#pragma once

// Gives back to the system what was freed and lies idle in the heap. It takes some milliseconds.
void ReturnFreeMemory();
