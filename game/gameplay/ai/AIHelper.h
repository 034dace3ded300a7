#pragma once

#include <atomic>
#include <functional>
#include <string>
#include <thread>

#include "engine/scene/Component.h"
#include "game/ai/driver/AIMoveCalculation.h"

namespace game {

/// Calculates the moves of AI players for the controller of a game.
class IAIHelper_core {
public:
  virtual ~IAIHelper_core() = default;

  /// Raised on the main thread after a move was calculated, with the id of the player and the move.
  engine::Event<void(int32_t, const MoveInfo&)> OnAIPlayerTurnCalculationReady;
  virtual bool AiThreadRunning() const = 0;
  /// Starts calculating a move. Does nothing while another move is being calculated, or if no game is open.
  virtual void RequestMoveInfoForPlayer(int32_t playerId) = 0;
};

/// Calculates the moves of AI players on another thread, one at a time. It works on copies, so the game can change or
/// end in the meantime. The calculation is cancelled when the component is disabled.
class AIHelper : public engine::Component, public IAIHelper_core {
public:
  ~AIHelper() override;

  bool AiThreadRunning() const override { return running; }
  void RequestMoveInfoForPlayer(int32_t playerId) override;

  /// The function that reports an error that has ended a calculation. Its parameter is the error message. The function
  /// must check whether the user allows sending such reports.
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
  /// The calculated move. Only the worker thread may use it until `finished` is set.
  ai::AIAnswer answer;
};

}  // namespace game
