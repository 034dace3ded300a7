#include "game/gameplay/ai/AIHelper.h"

#include "game/ai/search/AIAlgorithmerTolvarine.h"
#include "game/rules/model/GameModel.h"

namespace game {

AIHelper::~AIHelper() {
  cancel();
}

void AIHelper::RequestMoveInfoForPlayer(int32_t playerId) {
  const ReadableGame* const model = GameModel::Instance();
  if (!model || AiThreadRunning()) return;
  running = true;
  player = playerId;
  cancelled = finished = false;
  answer = {};
  worker = std::thread([this, calculation = ai::AIMoveCalculation(*model, playerId)] {
    try {
      answer = calculation.Run(cancelled);
    } catch (const ai::SearchCancelled&) {
    }
    finished = true;
  });
}

void AIHelper::OnUpdate() {
  if (!running || !finished) return;
  if (worker.joinable()) worker.join();
  running = false;
  const auto ready = std::move(answer);
  if (LogsSender) {
    for (const std::string& error : ready.Errors) LogsSender(error);
  }
  OnAIPlayerTurnCalculationReady(player, ready.Move);
}

/// Cancels the search and waits until its thread has ended. That takes little time, because the search checks the flag
/// before every move that it tries.
void AIHelper::cancel() {
  cancelled = true;
  if (worker.joinable()) worker.join();
  running = false;
}

}  // namespace game
