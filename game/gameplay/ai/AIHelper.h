#pragma once

#include <atomic>
#include <functional>
#include <string>
#include <thread>

#include "engine/scene/Component.h"
#include "game/ai/driver/AIMoveCalculation.h"

namespace game {

/// Whoever moves for the AI seats, as the controller of a game sees him.
class IAIHelper_core {
public:
  virtual ~IAIHelper_core() = default;

  /// The player and his move, on the main thread.
  engine::Event<void(int32_t, const MoveInfo&)> OnAIPlayerTurnCalculationReady;
  virtual bool AiThreadRunning() const = 0;
  /// Nothing happens while a move is looked for, or without a game.
  virtual void RequestMoveInfoForPlayer(int32_t playerId) = 0;
};

/// Looks for the moves of AI players on a thread of its own, one at a time. The game may go on, end or disappear
/// meanwhile: the search has copies, and stops when nobody waits for it.
class AIHelper : public engine::Component, public IAIHelper_core {
public:
  ~AIHelper() override;

  bool AiThreadRunning() const override { return running; }
  void RequestMoveInfoForPlayer(int32_t playerId) override;

  /// Gets what went wrong in searches that had to be repeated. The users decide whether it may be sent anywhere.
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
  /// The worker's until it is finished.
  ai::AIAnswer answer;
};

}  // namespace game
