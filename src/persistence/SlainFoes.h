#pragma once

// Foes count towards a deed from the save on that follows their fight, or with the journey's end: who leaves before
// comes back to an earlier camp, and fights them again.
namespace SlainFoes {

void Keep();
void Forget(); // a journey begins, or goes on from its save

} // namespace SlainFoes
