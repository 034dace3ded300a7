#pragma once

#include <stdexcept>
#include <string_view>
#include <vector>

#include "game/gameplay/board/BoardTags.h"
#include "game/rules/board/ConnectionMap.h"

namespace game {

class GameModel;

/// A game that does not fit the board, or a board that the rules refuse.
struct BoardError : std::runtime_error {
  using std::runtime_error::runtime_error;
};

/// The root of a board template: gathers its tags, and makes the board of a game from them.
class BoardTag : public engine::Component {
public:
  /// The board of a new game: its places, the first colonists, and the goods, whose draw the modifier changes.
  void CreateBoard(GameModel& model, int32_t seedModifier);
  /// Finds the places of a saved game, which has them already, and builds their connections again.
  void LoadBoard(GameModel& model);

  // In the order of the template, which is that of the game's entities.
  std::vector<ProvinceTag*> ProvincesTags() const;
  std::vector<CityTag*> CitiesTags() const;
  std::vector<LineTag*> LinesTags() const;
  std::vector<SeaStartingPlaceTag*> SeaStartingPlacesTags() const;
  std::vector<TradingPostTag*> TradingPostTags() const;

private:
  /// The entity of every place, in the order of the connection map: cities, lines, starting places at sea, posts.
  std::vector<Entity> places() const;
  ConnectionMap connect(std::vector<Entity> connectedEntities) const;
};

}  // namespace game
