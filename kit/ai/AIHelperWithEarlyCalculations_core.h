#pragma once

#include <deque>
#include <optional>

#include "game/gameplay/ai/AIHelper.h"

namespace game {

class IMadeMoveAINotifier_core {
public:
  virtual ~IMadeMoveAINotifier_core() = default;

  /// After every move in the game that is played.
  virtual void NotifyOnMadeMove(const GameModel& model) = 0;
};

/// Looks for the moves of AI players before anybody asks for them, while the screen still shows earlier ones. Derive
/// from it to say how a move is found.
class AIHelperWithEarlyCalculations_core : public engine::Component,
                                           public IAIHelper_core,
                                           public IMadeMoveAINotifier_core {
public:
  bool AiThreadRunning() const override { return running; }
  /// The answer comes in the next frame, or when it is found.
  void RequestMoveInfoForPlayer(int32_t playerId) override;
  void NotifyOnMadeMove(const GameModel& model) override;

  /// Online one device alone looks for moves ahead. Unset while the game is played on this one only.
  std::function<bool()> IsMasterClient;

protected:
  /// Starts to look for a move. The game may change as soon as this returns.
  virtual void requestMoveForPlayer(int32_t playerId, const GameModel& game) = 0;
  /// Is due on the main thread after every request, with an empty move where none was found.
  void invokeOnAIPlayerTurnCalculationReady(const MoveInfo& move);

private:
  struct EarlyMove {
    int32_t PlayerId;
    MoveInfo Move;
  };

  engine::Routine answerNextFrame();
  void answer();
  void startFrom(const GameModel& model);
  void tryToContinueMakingMoves();
  void forget();

  bool running = false;
  /// While a move is handed out, which may be played at once.
  bool requestsLocked = false;
  std::optional<int32_t> wantedPlayer;
  std::deque<EarlyMove> cachedAIMoves;
  /// The game as it is after these moves. None when they are outdated.
  std::unique_ptr<GameModel> aiGameModel;
};

}  // namespace game
