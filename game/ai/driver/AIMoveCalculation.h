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

/// What an AI player does now.
struct AIAnswer {
  MoveInfo Move;
  /// False for the small decisions that need none.
  bool IsSearch = false;
  /// How often the search had to be tried again with less ambition.
  int32_t SafetyLevel = 0;
  /// The answer came without any search that worked.
  bool IsFallback = false;
  /// Why the attempts failed.
  std::vector<std::string> Errors;
};

/// Finds the move of an AI seat on copies of the game. It is made where the game lives and may run on another thread.
/// The tutorial has its own moves. An attempt that fails is repeated with a weaker search, then with a fixed Tribune;
/// at last plain answers serve. The player may be in the middle of a turn: then the search goes on from there.
class AIMoveCalculation {
public:
  AIMoveCalculation(const ReadableGame& gameModel, int32_t playerId, const AIExperiment& experiment = {});
  AIMoveCalculation(AIMoveCalculation&&) noexcept;
  ~AIMoveCalculation();

  /// Throws SearchCancelled soon after the flag went up, and nothing else. The answer is empty where nothing that the
  /// rules allow leads to the end of the turn: then only taking back the last action helps.
  AIAnswer Run(const std::atomic<bool>& cancelled) const;

private:
  /// The game at the last point where the player could plan, and what he has done since.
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
