#include "tests/game/gameplay/controller/ChanceAI.h"

#include <stdexcept>

#include "game/rules/model/GameModel.h"
#include "game/rules/timeline/TimelineSystem.h"

namespace game {

namespace {

constexpr int MostTries = 300;

}  // namespace

void ChanceAI::OnUpdate() {
  GameModel& game = *GameModel::Instance();
  // While the last moves are shown again, others may be to act.
  if (player == -1 || game.GetExpectedPlayerId() != player) return;
  const MoveInfo move = plan(game);
  const int32_t mover = std::exchange(player, -1);
  OnAIPlayerTurnCalculationReady(mover, move);
}

/// Plans a move until other players are to act. The plan is made on the real game and then undone, which is cheaper
/// than a copy. If no legal action is left, the plan begins again.
MoveInfo ChanceAI::plan(GameModel& game) {
  const auto& timeline = game.GetSystem<TimelineSystem>();
  const int32_t begin = timeline.GetDoneCount();
  MoveInfo move;
  for (int tries = 0; move.Actions.empty(); ++tries) {
    if (tries == MostTries) throw std::logic_error("chance finds no way out of " + game.GetExpectedDebugString());
    for (int refusals = 0; refusals < 60 && game.GetExpectedPlayerId() == player;) {
      const auto answer = chance.Answer(game);
      const bool isOwn = answer->PlayerID == player;
      refusals = isOwn && game.MakeMove(*answer) == ActionStatus::OK ? 0 : refusals + 1;
    }
    const bool isPlanned = game.GetExpectedPlayerId() != player;
    while (timeline.GetDoneCount() > begin) {
      const auto done = game.GetMoveInfoFromMoveEntity(game.GetLastDoneMoveEntity(-1)).value();
      if (isPlanned) move.Actions.insert(move.Actions.begin(), done);
      game.Revert(-1);
    }
  }
  return move;
}

}  // namespace game
