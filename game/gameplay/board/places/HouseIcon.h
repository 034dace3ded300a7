#pragma once

#include "engine/interface/Rectangle.h"
#include "game/rules/model/Enumerations.h"

namespace game {

/// A house with the roof of its owner.
engine::Node& AddHouseIcon(engine::Node& parent, PlayerColor owner, bool isTeamPlay, float size);

}  // namespace game
