#pragma once

class GameProcess;

// Soldiers take no taps. For one in danger whom no button sends back, a tap says why there is none.
void AnswerTapOnWounded(const GameProcess& battle);
