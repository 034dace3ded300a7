#pragma once

#include "engine/scene/Component.h"
#include "game/gameplay/controller/board/IBoardLoader.h"

namespace game {

class BoardTag;

/// Builds the board of the current game, as a child of this component's node.
class BoardLoader : public engine::Component, public IBoardLoader {
public:
  void LoadBoard(MapName map, const BoardPlaces& places) override;

  /// The root of the board. Null before a board is loaded.
  game::BoardTag* BoardTag() const { return board.Get(); }

private:
  engine::Ref<game::BoardTag> board;
};

}  // namespace game
