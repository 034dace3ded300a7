#pragma once

#include <cstdint>

#include "game/foundation/Enums.h"

namespace game {

class GameModel;

/// Puts the board of a map into the scene and joins it to a game.
class IBoardLoader {
public:
  virtual ~IBoardLoader() = default;

  virtual void LoadBoard(MapName /*map*/) {}
  /// Gives a new game its places.
  virtual void CreateBoard(GameModel& /*model*/, int32_t /*seedModifier*/) {}
  /// Finds the places that a saved game has.
  virtual void LinkBoard(GameModel& /*model*/) {}
};

}  // namespace game
