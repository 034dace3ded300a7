#pragma once

#include "game/rules/forum/PlayableTile.h"
#include "game/rules/model/Enumerations.h"

namespace game {

/// A discarded card back to hand.
class ReturnusSystem : public PlayableTile<ForumTileType::Returnus> {};

}  // namespace game
