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

// What a board template says about its places, one component on the object of each. The entities are those of the game
// that was built on the board last.

namespace game {

/// A place where colonists may stand. The object has its name.
struct PlaceTag : engine::Component {
  game::Entity Entity;
  /// Who may stand here.
  game::ColonistType ColonistType{};
  /// A place to start from, with those who start there. It may be nobody.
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
  /// From this line to each neighbouring one.
  int32_t Distance = 1;
  /// Cubic curves, one after the other.
  std::vector<glm::vec2> Points;
  /// Where its colonists stand.
  glm::vec2 Stand{};

  /// Half way between its ends.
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
  /// Of its sign and of the rims of its cities.
  uint32_t Color = 0;
  /// Where its name and its good are written, in the province's own coordinates.
  glm::vec2 HeaderMarker{};
};

}  // namespace game
