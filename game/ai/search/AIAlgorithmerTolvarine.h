#pragma once

#include <atomic>

#include "game/ai/search/AIExperiment.h"
#include "game/ai/search/AIMoveGenerator.h"
#include "game/ai/search/AIMovePerformer.h"
#include "game/ai/search/BegunTurn.h"
#include "game/ai/search/SavedPosition.h"

namespace game::ai {

/// Nobody waits for the move any more.
struct SearchCancelled : std::exception {
  const char* what() const noexcept override { return "AI: cancelled"; }
};

/// One search for the best line of moves. It walks the tree depth first over a single position, which every move
/// changes and gives back. The object serves one search; several may run side by side.
class AIAlgorithmerTolvarine {
public:
  AIAlgorithmerTolvarine(const ReadableGame& gameModel, int32_t playerId, PlayerType level,
                         const std::atomic<bool>& cancelled, const AIExperiment& experiment = {});

  /// Finds the line that the turn leads to and plays it on the position. Throws where the player can make no move at
  /// all.
  void Search(const BegunTurn& begun = {});
  /// Instead of a search: a Tribune without a colonist. Throws where the player holds none.
  void PlayDummyMove();

  /// The move to make now.
  const AIVertex& FirstMove() const { return *tree.BestChild(); }
  /// The position at the end of the line, and the one at its start.
  AISearchPosition& Position() { return position; }
  const AIGameState& GameStateBefore() const { return saved.back()->GameState(); }
  const AIPlayerState& PlayerBefore() const { return saved.back()->Player(position.mainPlayer); }
  /// The line in words, for developers.
  std::string LineText() const;

private:
  static constexpr int32_t NoValue = std::numeric_limits<int32_t>::min();

  class MonteCarlo;
  int32_t searchBySamples();
  int32_t getBestMoveAndHeuristic(AIVertex& vertex, int32_t deepLevel);
  int32_t analyseVertex(AIVertex& vertex, int32_t deepLevel);
  /// Finds the moves after a node, where the position stands.
  void expand(AIVertex& vertex, int32_t deepLevel);
  /// Plays a move, and takes it back. The latter is due even where the move was refused.
  bool enter(AIVertex& vertex, int32_t deepLevel);
  void leave(AIVertex& vertex, int32_t deepLevel);
  void replay();
  int32_t CalculateLeafValue(bool printDebugInfo);
  bool missesBestCard() const;
  int32_t searchSecondChoice(int32_t valueOfFirst);
  int32_t worthOfSuggestion(const AIVertex& move) const;
  void makeCurrent(int32_t playerId) { position.Current = position.StateOf(playerId); }
  bool perform(AIVertex& vertex, int32_t deepLevel);

  const std::atomic<bool>& cancelled;
  const bool isMonteCarlo;
  AISearchPosition position;
  AITreeLevels levels;
  AIHeuristicManager heuristics;
  AIMoveGenerator generator;
  AIMovePerformer performer;
  /// One for each depth, and the one of the start.
  std::vector<std::unique_ptr<SavedPosition>> saved;
  AIVertex tree;
  BegunTurn begun;
  /// The player does not think of it in this turn.
  PersonalityType missedCard = PersonalityType::NoType;
  /// By his partner, for this turn; null for none.
  const AICard* const suggestedCard;
  int32_t howManyVertexesVisited = 0;
};

}  // namespace game::ai
