#pragma once

#include <string>
#include <vector>

#include "game/rules/model/Entity.h"
#include "game/rules/model/Enumerations.h"

namespace game {

/// One line of the history, and what it leads to: places on the map, or a page of the rulebook.
struct LogRow {
  /// Rich text.
  std::string Text;
  PersonalityType Personality = PersonalityType::NoType;
  ForumTileType Tile = ForumTileType::NoType;
  std::vector<Entity> Cities;
  Entity Province;
};

}  // namespace game
