#pragma once

// Saves the journey and continues it from there. False, with the first difference on stderr, if it isn't the same then.
bool GoesOnUnchanged();
