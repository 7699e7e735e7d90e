#pragma once

void RegisterJourney(); // the scene "ingame"
