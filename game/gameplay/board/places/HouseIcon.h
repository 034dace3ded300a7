#pragma once

#include "engine/interface/Rectangle.h"
#include "game/rules/model/Enumerations.h"

namespace game {

class GameModel;

/// A house with the roof of its owner.
engine::Node& AddHouseIcon(engine::Node& parent, const GameModel& model, PlayerColor owner, float size);

}  // namespace game
