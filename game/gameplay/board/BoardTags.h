#pragma once

#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <optional>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/Object.h"
#include "game/rules/model/CityType.h"
#include "game/rules/model/ColonistType.h"
#include "game/rules/model/Entity.h"

// Tags: components that describe the places of a board, one on the node of each place. The entities in the tags belong
// to the game that the board shows.

namespace game {

/// A place where colonists can stand. The name of its node is the name of the place.
struct PlaceTag : engine::Component {
  game::Entity Entity;
  /// The kinds of colonists that can stand here.
  game::ColonistType ColonistType{};
  /// For a starting place: the kinds of colonists that start there, which may be none. nullopt for all other places.
  std::optional<game::ColonistType> StartingColonistType;
};

struct CityTag : PlaceTag {
  game::CityType CityType{};
  bool IsHarbor = false;
  bool IsRomanCastle = false;
};

struct TradingPostTag : PlaceTag {
  game::TradingPostType TradingPostType{};
};

struct LineTag : engine::Component {
  game::Entity Entity;
  engine::Ref<CityTag> StartLinkedCity;
  /// The place at the end of the line: a city or a trading post. The line begins at StartLinkedCity.
  engine::Ref<PlaceTag> EndLinkedPlace;
  game::ColonistType ColonistType{};
  bool OnlyVirtualHolders = false;
  bool AllowMultipleColonists = false;
  bool AllowPassOverIfColonistPresent = false;
  /// The number of steps that a colonist needs from this line to a neighbouring one.
  int32_t Distance = 1;
  /// The curve of the line in board units: cubic Bézier curves in a row, stored as an anchor, two control points, an
  /// anchor and so on.
  std::vector<glm::vec2> Points;
  /// The point of the line where colonists stand, in board units.
  glm::vec2 Stand{};

  /// The point halfway between the two places that the line connects, in the world.
  glm::vec3 MiddlePosition() const;
};

struct SeaStartingPlaceTag : PlaceTag {
  std::vector<engine::Ref<LineTag>> AdjacentLines;

  bool IsSelectAvailable() const { return !AdjacentLines.empty(); }
};

struct ProvinceTag : engine::Component {
  game::Entity Entity;
  game::TradingPostType TradingPostType{};
  int32_t BonusFoodOrder = -1;
  bool FreeChoiceGood = false;
  /// The colour of the province's sign and of the rims of its cities.
  uint32_t Color = 0;
  /// The position of the province's sign, relative to the middle of the province, in board units.
  glm::vec2 HeaderMarker{};
};

}  // namespace game
