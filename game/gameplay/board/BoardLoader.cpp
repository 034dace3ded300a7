#include "game/gameplay/board/BoardLoader.h"

#include "engine/scene/Scene.h"
#include "game/gameplay/board/BoardTag.h"
#include "game/gameplay/board/BoardTemplate.h"

namespace game {

void BoardLoader::LoadBoard(MapName map) {
  if (board) board->GetNode().DestroyNow();
  board = GetScene().Create(BoardPath(map), &GetNode()).Find<game::BoardTag>();
}

void BoardLoader::CreateBoard(GameModel& model, int32_t seedModifier) {
  board->CreateBoard(model, seedModifier);
}

void BoardLoader::LinkBoard(GameModel& model) {
  board->LoadBoard(model);
}

}  // namespace game
