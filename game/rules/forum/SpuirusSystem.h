#pragma once

#include "game/rules/forum/PlayableTile.h"
#include "game/rules/model/Enumerations.h"

namespace game {

/// A salt.
class SpuirusSystem : public PlayableTile<ForumTileType::Spurius> {};

}  // namespace game
