#pragma once

#include <vector>

#include "game/gameplay/board/BoardTags.h"

namespace game {

struct BoardPlaces;

/// The root node of a board. It finds the tags of the board's places: the components that describe cities, lines and
/// provinces.
class BoardTag : public engine::Component {
public:
  /// Sets the entity of each tag to the entity of its place in a game.
  void Show(const BoardPlaces& places);

  // Functions that return all places of one kind, in the order in which the game has created the entities of the
  // places.
  std::vector<ProvinceTag*> ProvincesTags() const;
  std::vector<CityTag*> CitiesTags() const;
  std::vector<LineTag*> LinesTags() const;
  std::vector<SeaStartingPlaceTag*> SeaStartingPlacesTags() const;
  std::vector<TradingPostTag*> TradingPostTags() const;
};

}  // namespace game
