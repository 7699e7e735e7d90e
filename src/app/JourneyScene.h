#pragma once

void RegisterJourney(); // the scene "journey"
