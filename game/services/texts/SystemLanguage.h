#pragma once

#include "game/foundation/Enums.h"

namespace game {

/// The first of the languages that the user has chosen for his system and that this program has; otherwise English.
Language SystemLanguage();

}  // namespace game
