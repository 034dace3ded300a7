#pragma once

#include <deque>
#include <optional>

#include "game/gameplay/ai/AIHelper.h"

namespace game {

class IMadeMoveAINotifier_core {
public:
  virtual ~IMadeMoveAINotifier_core() = default;

  /// Tells the AI that a move was made in the running game. To be called after every move.
  virtual void NotifyOnMadeMove(const GameModel& model) = 0;
};

/// Searches the moves of AI players in advance, while the screen still shows earlier moves. A derived class says how a
/// move is found.
class AIHelperWithEarlyCalculations_core : public engine::Component,
                                           public IAIHelper_core,
                                           public IMadeMoveAINotifier_core {
public:
  bool AiThreadRunning() const override { return running; }
  /// Requests the move of an AI player. OnAIPlayerTurnCalculationReady is raised with the move in the next frame, or
  /// later if the move isn't found by then.
  void RequestMoveInfoForPlayer(int32_t playerId) override;
  void NotifyOnMadeMove(const GameModel& model) override;

  /// Whether this device searches moves in advance. In online games only one device does. Unset in local games.
  std::function<bool()> IsMasterClient;

protected:
  /// Starts the search for a move. `game` may change as soon as this function has returned, so the search needs a copy.
  virtual void requestMoveForPlayer(int32_t playerId, const GameModel& game) = 0;
  /// The derived class must call this on the main thread after each search, with an empty move if none was found.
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
  /// Whether OnAIPlayerTurnCalculationReady is being raised. Its handlers may play the found move at once, and
  /// NotifyOnMadeMove must ignore this move.
  bool requestsLocked = false;
  std::optional<int32_t> wantedPlayer;
  std::deque<EarlyMove> cachedAIMoves;
  /// A copy of the game after all cached moves; null if the cached moves are outdated.
  std::unique_ptr<GameModel> aiGameModel;
};

}  // namespace game
