#pragma once

#include <vector>

#include "game/gameplay/board/BoardTags.h"

namespace game {

struct BoardPlaces;

/// The root of a board template. It finds the tags of the board's places.
class BoardTag : public engine::Component {
public:
  /// Sets the entity of each tag to its place in a game.
  void Show(const BoardPlaces& places);

  // All places of a kind, in the order of the template, which is also that of the game's entities.
  std::vector<ProvinceTag*> ProvincesTags() const;
  std::vector<CityTag*> CitiesTags() const;
  std::vector<LineTag*> LinesTags() const;
  std::vector<SeaStartingPlaceTag*> SeaStartingPlacesTags() const;
  std::vector<TradingPostTag*> TradingPostTags() const;
};

}  // namespace game
