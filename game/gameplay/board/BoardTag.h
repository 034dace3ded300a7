#pragma once

#include <vector>

#include "game/gameplay/board/BoardTags.h"

namespace game {

struct BoardPlaces;

/// The root of a board template: gathers its tags.
class BoardTag : public engine::Component {
public:
  /// Gives each tag the place of the game that it shows.
  void Show(const BoardPlaces& places);

  // In the order of the template, which is that of the game's entities.
  std::vector<ProvinceTag*> ProvincesTags() const;
  std::vector<CityTag*> CitiesTags() const;
  std::vector<LineTag*> LinesTags() const;
  std::vector<SeaStartingPlaceTag*> SeaStartingPlacesTags() const;
  std::vector<TradingPostTag*> TradingPostTags() const;
};

}  // namespace game
