#pragma once

#include <atomic>
#include <functional>
#include <string>
#include <thread>

#include "engine/scene/Component.h"
#include "game/ai/driver/AIMoveCalculation.h"

namespace game {

/// Finds the moves of AI players for the controller of a game.
class IAIHelper_core {
public:
  virtual ~IAIHelper_core() = default;

  /// Raised on the main thread when a move was found, with the id of the player.
  engine::Event<void(int32_t, const MoveInfo&)> OnAIPlayerTurnCalculationReady;
  virtual bool AiThreadRunning() const = 0;
  /// Starts the search for a move. Does nothing while another search is running, or without a game.
  virtual void RequestMoveInfoForPlayer(int32_t playerId) = 0;
};

/// Searches the moves of AI players on a thread of its own, one at a time. The search uses copies, so the game may
/// change or end in the meantime. It is cancelled when the component is disabled.
class AIHelper : public engine::Component, public IAIHelper_core {
public:
  ~AIHelper() override;

  bool AiThreadRunning() const override { return running; }
  void RequestMoveInfoForPlayer(int32_t playerId) override;

  /// Receives the errors of failed searches. The function must check whether the user allows sending them.
  std::function<void(const std::string&)> LogsSender;

protected:
  void OnUpdate() override;
  void OnDisabled() override { cancel(); }

private:
  void cancel();

  bool running = false;
  int32_t player = -1;
  std::thread worker;
  std::atomic<bool> cancelled = false;
  std::atomic<bool> finished = false;
  /// The result of the search. Only the worker thread may use it until `finished` is set.
  ai::AIAnswer answer;
};

}  // namespace game
