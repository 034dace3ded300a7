#pragma once

#include "engine/scene/Component.h"
#include "game/gameplay/controller/board/IBoardLoader.h"

namespace game {

class BoardTag;

/// Holds the board of the running game below its node.
class BoardLoader : public engine::Component, public IBoardLoader {
public:
  void LoadBoard(MapName map, const BoardPlaces& places) override;

  /// None before a board is loaded.
  game::BoardTag* BoardTag() const { return board.Get(); }

private:
  engine::Ref<game::BoardTag> board;
};

}  // namespace game
