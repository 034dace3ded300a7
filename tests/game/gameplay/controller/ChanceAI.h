#pragma once

#include "engine/scene/Component.h"
#include "game/gameplay/ai/AIHelper.h"
#include "tests/game/rules/maps/RandomPlayer.h"

namespace game {

/// Makes random moves for AI players, without a thread. All moves are tried first, so they are legal.
class ChanceAI : public engine::Component, public IAIHelper_core {
public:
  bool AiThreadRunning() const override { return player != -1; }
  void RequestMoveInfoForPlayer(int32_t playerId) override { player = playerId; }

protected:
  void OnUpdate() override;

private:
  MoveInfo plan(GameModel& game);

  int32_t player = -1;
  RandomPlayer chance{1};
};

}  // namespace game
