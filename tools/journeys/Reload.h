#pragma once

class Host;

// Both continue the journey. False, with the first difference on stderr, if it isn't the same then.
bool GoesOnUnchanged();           // it is saved first
bool GoesOnAfterKill(Host& host); // from the title, with what the disk has
