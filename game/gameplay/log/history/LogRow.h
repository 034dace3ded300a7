#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "game/rules/model/Entity.h"
#include "game/rules/model/ForumTileType.h"

namespace game {

/// One line of the history, and what it leads to: places on the map, or else its rule.
struct LogRow {
  /// Rich text.
  std::string Text;
  /// The same, where the name of whoever it tells of stands above it.
  std::string TextBelowName;
  /// Whoever it tells of, as he is called in the text.
  std::string Doer;
  /// The card that it tells of, where somebody plays one: its picture and its name.
  std::string PlayedCard;
  /// The place in the rulebook.
  std::string_view RuleKey = "LKey_Card List Subcategory";
  std::vector<Entity> Cities;
  Entity Province;
  /// The forum tile that has changed what was done.
  ForumTileType Helper = ForumTileType::NoType;
};

}  // namespace game
