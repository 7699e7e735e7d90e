#pragma once

// How somebody leaves the march, as the player sees it.
enum class eRemoveAction { NONE, MISSING, KILL, EXIT };
