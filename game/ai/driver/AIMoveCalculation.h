#pragma once

#include <atomic>
#include <memory>
#include <string>
#include <vector>

#include "game/ai/search/AIExperiment.h"
#include "game/rules/model/ActionInfo.h"

namespace game {
class GameModel;
class ReadableGame;
}  // namespace game

namespace game::ai {

/// The move that an AI player makes now, and how it was found.
struct AIAnswer {
  MoveInfo Move;
  /// Whether the move needed a search. Small decisions don't.
  bool IsSearch = false;
  /// How many searches failed before. After each failure, a weaker search is tried.
  int32_t SafetyLevel = 0;
  /// Whether all searches failed, so that the move consists of plain answers.
  bool IsFallback = false;
  /// Why the attempts failed.
  std::vector<std::string> Errors;
};

/// Finds the next move of an AI player. The constructor copies the game, so Run may be called on another thread. Moves
/// of the tutorial are fixed. If a search fails, a weaker one is tried, then a Tribune without a search, and at last
/// plain answers, the first ones that the rules accept. If the player is in the middle of a turn, the search goes on
/// from there.
class AIMoveCalculation {
public:
  AIMoveCalculation(const ReadableGame& gameModel, int32_t playerId, const AIExperiment& experiment = {});
  AIMoveCalculation(AIMoveCalculation&&) noexcept;
  ~AIMoveCalculation();

  /// Finds the move. Throws only SearchCancelled, soon after `cancelled` is set. The move is empty if no accepted
  /// answer leads to the end of the turn; the last action of the turn then has to be undone.
  AIAnswer Run(const std::atomic<bool>& cancelled) const;

private:
  /// The game at the player's last decision that can be searched, and his actions since then.
  struct DecisionPoint {
    std::unique_ptr<GameModel> Model;
    std::vector<ActionInfo> DoneSince;
  };
  DecisionPoint rewind() const;
  MoveInfo attempt(int32_t safetyLevel, const std::atomic<bool>& cancelled) const;
  template <typename Find>
  static bool find(AIAnswer& answer, Find move);

  std::unique_ptr<GameModel> current;
  int32_t playerId;
  AIExperiment experiment;
};

std::unique_ptr<GameModel> CopyOf(const ReadableGame& gameModel);

}  // namespace game::ai
