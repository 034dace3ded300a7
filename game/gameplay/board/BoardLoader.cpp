#include "game/gameplay/board/BoardLoader.h"

#include "engine/scene/Scene.h"
#include "game/gameplay/board/BoardTag.h"
#include "game/gameplay/board/BoardTemplate.h"

namespace game {

void BoardLoader::LoadBoard(MapName map, const BoardPlaces& places) {
  if (board) board->GetNode().DestroyNow();
  board = GetScene().Create(BoardPath(map), &GetNode()).Find<game::BoardTag>();
  board->Show(places);
}

}  // namespace game
