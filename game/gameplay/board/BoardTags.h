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

// Components that describe the places of a board template, one on the node of each place. Their entities belong to the
// game that was last built on this board.

namespace game {

/// A place where colonists may stand. Its node has the place's name.
struct PlaceTag : engine::Component {
  game::Entity Entity;
  /// The kinds of colonists that may stand here.
  game::ColonistType ColonistType{};
  /// Only set for starting places: the colonists that start there, which may be none.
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
  /// A city or a trading post.
  engine::Ref<PlaceTag> EndLinkedPlace;
  game::ColonistType ColonistType{};
  bool OnlyVirtualHolders = false;
  bool AllowMultipleColonists = false;
  bool AllowPassOverIfColonistPresent = false;
  /// The number of steps from this line to each neighbouring one.
  int32_t Distance = 1;
  /// Cubic Bézier curves, one after the other: an anchor, two control points, an anchor and so on. In board units.
  std::vector<glm::vec2> Points;
  /// Where colonists stand on the line, in board units.
  glm::vec2 Stand{};

  /// The middle between the two places that the line connects.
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
  /// The position of the province's sign, in board units from the middle of the province.
  glm::vec2 HeaderMarker{};
};

}  // namespace game
