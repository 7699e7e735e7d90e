#pragma once

void RegisterFrontend(); // what leads into a journey, and what outlasts it
