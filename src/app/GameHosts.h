#pragma once

// Lets battles and runs reach the parts of the game that stand above them: windows, sounds, and whoever leads the run.
void ConnectHosts();
void LetButtonsBeHeard(); // in the scene that begins
