#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "game/rules/model/Entity.h"
#include "game/rules/model/ForumTileType.h"

namespace game {

/// One line of the log. A click on it leads to places on the map, or to a page of the rulebook if the line names no
/// places.
struct LogRow {
  /// The text of the line, as rich text.
  std::string Text;
  /// The text without the player's name at its beginning. It is shown where his name is the heading above it.
  std::string TextBelowName;
  /// The name of the acting player, as written in the text.
  std::string Doer;
  /// The picture and the name of a card, if the line says that a player has played it. Otherwise empty.
  std::string PlayedCard;
  /// The text key of the title of the rulebook page that a click opens.
  std::string_view RuleKey = "LKey_Card List Subcategory";
  std::vector<Entity> Cities;
  Entity Province;
  /// The forum tile, if the line says that it has changed an action. Otherwise NoType.
  ForumTileType Helper = ForumTileType::NoType;
};

}  // namespace game
