#include "game/gameplay/board/AddBoard.h"

#include "engine/scene/Node.h"
#include "game/gameplay/board/BoardLoader.h"

namespace game {

void AddBoard(engine::Node& parent) {
  parent.AddChild("Board").Add<BoardLoader>();
}

}  // namespace game
