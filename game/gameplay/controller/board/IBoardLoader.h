#pragma once

#include <cstdint>

namespace game {

enum class MapName : int32_t;
struct BoardPlaces;

/// Puts the board of a map into the scene.
class IBoardLoader {
public:
  struct StandIn;
  virtual ~IBoardLoader() = default;

  /// Builds the board of the map. `places` are the places of the game that is being played.
  virtual void LoadBoard(MapName map, const BoardPlaces& places) = 0;
};

struct IBoardLoader::StandIn : IBoardLoader {
  void LoadBoard(MapName, const BoardPlaces&) override {}
};

}  // namespace game
