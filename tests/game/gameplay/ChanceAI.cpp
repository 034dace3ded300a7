#include "tests/game/gameplay/ChanceAI.h"

#include "game/rules/model/CustomIDSystem.h"
#include "game/rules/timeline/TimelineSystem.h"

namespace game {

void ChanceAI::OnUpdate() {
  if (player == -1) return;
  const MoveInfo move = plan(*GameModel::Instance());
  const int32_t mover = std::exchange(player, -1);
  OnAIPlayerTurnCalculationReady(mover, move);
}

/// Until others are to act. What leads nowhere is planned again from the beginning.
MoveInfo ChanceAI::plan(const GameModel& game) {
  for (int attempt = 0; attempt < 100; ++attempt) {
    const auto owner = game.GetCopy();
    auto& copy = static_cast<GameModel&>(*owner);
    const int32_t begin = copy.GetSystem<TimelineSystem>().GetDoneCount();
    for (int tries = 0; tries < 2000 && copy.GetExpectedPlayerId() == player; ++tries) {
      const auto answer = chance.Answer(copy);
      if (!answer) break;
      if (answer->PlayerID == player) chance.Learn(copy, copy.MakeMove(*answer));
      if (copy.GetSystem<TimelineSystem>().GetDoneCount() < begin) break;
    }
    const auto done = copy.GetSystem<TimelineSystem>().GetDoneList();
    if (copy.GetExpectedPlayerId() == player || static_cast<int32_t>(done.size()) <= begin) continue;
    MoveInfo move;
    for (auto action = done.begin() + begin; action != done.end(); ++action) {
      move.Actions.push_back(copy.GetMoveInfoFromMoveEntity(*action).value());
    }
    move.Map = copy.GetSystem<CustomIDSystem>().GetMap(move);
    return move;
  }
  return {};
}

}  // namespace game
