#pragma once

#include <vector>

#include "game/gameplay/board/BoardTags.h"
#include "game/rules/maps/BoardFile.h"

namespace game {

class GameModel;
struct BoardPlaces;

/// The root of a board template: gathers its tags, and gives them the places of the game that they show.
class BoardTag : public engine::Component {
public:
  BoardFile File;

  /// Makes the board of a new game. The modifier changes the draw of the goods.
  void CreateBoard(GameModel& model, int32_t seedModifier);
  /// Finds the board of a saved game.
  void LoadBoard(GameModel& model);

  // In the order of the template, which is that of the game's entities.
  std::vector<ProvinceTag*> ProvincesTags() const;
  std::vector<CityTag*> CitiesTags() const;
  std::vector<LineTag*> LinesTags() const;
  std::vector<SeaStartingPlaceTag*> SeaStartingPlacesTags() const;
  std::vector<TradingPostTag*> TradingPostTags() const;

private:
  void show(const BoardPlaces& places);
};

}  // namespace game
