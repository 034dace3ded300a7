#pragma once

#include <atomic>

#include "game/ai/search/AIExperiment.h"
#include "game/ai/search/AIMoveGenerator.h"
#include "game/ai/search/AIMovePerformer.h"
#include "game/ai/search/BegunTurn.h"
#include "game/ai/search/SavedPosition.h"

namespace game::ai {

/// Thrown by a search after its `cancelled` flag was set.
struct SearchCancelled : std::exception {
  const char* what() const noexcept override { return "AI: cancelled"; }
};

/// Searches the best line of moves, depth first. All moves are made and undone on a single position. An object serves
/// one search; several objects may search in parallel.
class AIAlgorithmerTolvarine {
public:
  AIAlgorithmerTolvarine(const ReadableGame& gameModel, int32_t playerId, PlayerType level,
                         const std::atomic<bool>& cancelled, const AIExperiment& experiment = {});

  /// Finds the best line of moves and plays it on Position(). `begun` holds the choices that were already made in this
  /// turn. Throws if the player can make no move.
  void Search(const BegunTurn& begun = {});
  /// Chooses a Tribune that places no colonist, without any search. Throws if the player has none in hand.
  void PlayDummyMove();

  /// The first move of the best line, which is to be made now.
  const AIVertex& FirstMove() const { return *tree.BestChild(); }
  /// The position at the end of the best line, and the state of the game before its first move.
  AISearchPosition& Position() { return position; }
  const AIGameState& GameStateBefore() const { return saved.back()->GameState(); }
  const AIPlayerState& PlayerBefore() const { return saved.back()->Player(position.mainPlayer); }
  /// The best line as text for the log.
  std::string LineText() const;

private:
  static constexpr int32_t NoValue = std::numeric_limits<int32_t>::min();

  class MonteCarlo;
  int32_t searchBySamples();
  int32_t getBestMoveAndHeuristic(AIVertex& vertex, int32_t deepLevel);
  int32_t analyseVertex(AIVertex& vertex, int32_t deepLevel);
  /// Adds all possible moves to a node as its children. The node's own move must already be made on the position.
  void expand(AIVertex& vertex, int32_t deepLevel);
  /// enter makes a move on the position and returns whether it is possible; leave undoes it. leave has to be called
  /// even if enter returned false.
  bool enter(AIVertex& vertex, int32_t deepLevel);
  void leave(AIVertex& vertex, int32_t deepLevel);
  void replay();
  int32_t CalculateLeafValue(bool printDebugInfo);
  bool missesBestCard() const;
  int32_t searchSecondChoice(int32_t valueOfFirst);
  void makeCurrent(int32_t playerId) { position.Current = position.StateOf(playerId); }
  bool perform(AIVertex& vertex, int32_t deepLevel);

  const std::atomic<bool>& cancelled;
  const bool isMonteCarlo;
  AISearchPosition position;
  AITreeLevels levels;
  AIHeuristicManager heuristics;
  AIMoveGenerator generator;
  AIMovePerformer performer;
  /// The saved positions: one for each depth, and that of the start.
  std::vector<std::unique_ptr<SavedPosition>> saved;
  AIVertex tree;
  BegunTurn begun;
  /// The personality that the player overlooks in this turn.
  PersonalityType missedCard = PersonalityType::NoType;
  int32_t howManyVertexesVisited = 0;
};

}  // namespace game::ai
