#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "game/rules/model/Entity.h"
#include "game/rules/model/ForumTileType.h"

namespace game {

/// One line of the log, with the target of a click on it: places on the map, or a page of the rulebook if there are
/// none.
struct LogRow {
  /// Rich text.
  std::string Text;
  /// The text for a place where the player's name is the heading above it.
  std::string TextBelowName;
  /// The name of the acting player, as written in the text.
  std::string Doer;
  /// The picture and the name of the card, if the line is about playing one. Otherwise empty.
  std::string PlayedCard;
  /// The text key of the page in the rulebook.
  std::string_view RuleKey = "LKey_Card List Subcategory";
  std::vector<Entity> Cities;
  Entity Province;
  /// The forum tile that has changed an action, if the line is about that. Otherwise NoType.
  ForumTileType Helper = ForumTileType::NoType;
};

}  // namespace game
