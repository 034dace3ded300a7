#pragma once

#include "game/rules/model/Enumerations.h"
#include "game/rules/model/GameModel.h"

namespace game {

/// Whether whoever plays such a card now would have to choose where there is nothing to choose from.
bool LeadsNowhere(const GameModel& model, int32_t playerId, PersonalityType personality);

}  // namespace game
