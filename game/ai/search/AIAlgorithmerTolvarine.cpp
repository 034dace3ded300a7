#include "game/ai/search/AIAlgorithmerTolvarine.h"

#include <fmt/format.h>

#include <algorithm>
#include <stdexcept>
#include <utility>

#include "game/ai/search/LineText.h"
#include "game/foundation/DebugLogger_core.h"

namespace game::ai {

AIAlgorithmerTolvarine::AIAlgorithmerTolvarine(const ReadableGame& gameModel, int32_t playerId, PlayerType level,
                                               const std::atomic<bool>& cancelled, const AIExperiment& experiment)
    : cancelled(cancelled),
      isMonteCarlo(experiment.MonteCarlo),
      position(gameModel, playerId, level),
      levels(position),
      heuristics(position, experiment.WorthOfCoin),
      generator(position, levels, heuristics, experiment.Style),
      performer(position, levels, heuristics) {
  for (int32_t depth = 0; depth <= position.howDeepSearchGlobal; ++depth) {
    saved.push_back(std::make_unique<SavedPosition>(position, levels));
  }
}

void AIAlgorithmerTolvarine::Search(const BegunTurn& begunTurn) {
  begun = begunTurn;
  int32_t value = isMonteCarlo ? searchBySamples() : getBestMoveAndHeuristic(tree, position.howDeepSearchGlobal);
  if (value != NoValue && missesBestCard()) value = searchSecondChoice(value);
  if (value == NoValue) {
    if (begun.IsOpen()) throw std::runtime_error("AI: no move is possible");
    // The turn was begun with a choice that the search never makes. An empty node then stands for the rest of the turn,
    // which is played with plain answers.
    tree.childrens.clear();
    tree.childrens.push_back(std::make_unique<AIVertex>());
    tree.childrens.front()->TypeInfo = levels.At(position.howDeepSearchGlobal - 1);
    tree.bestNextVertexInd = 0;
  }
  replay();
  DebugLogger_core::Log(
      fmt::format("AI: {} << {} vertexes={} heur={}", LineText(), position.mainPlayer, howManyVertexesVisited, value),
      DebugLogType::AI);
}

/// Whether an easy player overlooks his best card in this turn. He never does so in two successive choices.
bool AIAlgorithmerTolvarine::missesBestCard() const {
  const int32_t period = position.Rules.Limits.TurnsPerMissedCard;
  // In team play a player chooses a card in every other turn only.
  const int32_t choices =
      position.Current->partnerID == -1 ? position.GameState.turnNumber : position.GameState.turnNumber / 2;
  return period > 0 && begun.IsOpen() && FirstMove().moveInfo.fromHandPersonality != PersonalityType::NoType &&
         (choices + position.mainPlayer) % period == 0;
}

/// Searches again without the best card. If no other card can be played, the first result stays.
int32_t AIAlgorithmerTolvarine::searchSecondChoice(int32_t valueOfFirst) {
  missedCard = FirstMove().moveInfo.fromHandPersonality;
  AIVertex first = std::exchange(tree, AIVertex());
  const int32_t value = getBestMoveAndHeuristic(tree, position.howDeepSearchGlobal);
  if (value != NoValue) return value;
  tree = std::move(first);
  return valueOfFirst;
}

void AIAlgorithmerTolvarine::PlayDummyMove() {
  const auto& hand = position.Current->cardsOnHand;
  const auto tribune =
      std::ranges::find_if(hand, [&](int32_t card) { return position.Cards[card].Has(PersonalityType::Tribune); });
  if (levels.At(position.howDeepSearchGlobal - 1).PlayType != PlayType::PlayCard || tribune == hand.end())
    throw std::runtime_error("AI: no Tribune in hand");
  auto vertex = std::make_unique<AIVertex>();
  vertex->isMoveLegal = AIVertexIsMoveLegalState::IsValid;
  vertex->moveInfo = {.selectedCardIndex = static_cast<int32_t>(tribune - hand.begin()),
                      .selectedPersona = PersonalityType::Tribune,
                      .fromHandPersonality = PersonalityType::Tribune,
                      .idFromCardHelper = *tribune};
  vertex->TypeInfo = levels.At(position.howDeepSearchGlobal - 1);
  vertex->detailedMoveInfo = AITribuneMoveInfo();
  vertex->prevVertex = &tree;
  tree.childrens.push_back(std::move(vertex));
  tree.bestNextVertexInd = 0;
}

int32_t AIAlgorithmerTolvarine::getBestMoveAndHeuristic(AIVertex& vertex, int32_t deepLevel) {
  if (deepLevel == 0) {
    ++howManyVertexesVisited;
    return CalculateLeafValue(false);
  }
  expand(vertex, deepLevel);
  int32_t best = NoValue;
  for (size_t child = 0; child < vertex.childrens.size(); ++child) {
    const int32_t value = analyseVertex(*vertex.childrens[child], deepLevel - 1);
    // Only the best line is needed later, so all other subtrees are freed.
    size_t dropped = child;
    if (value > best) {
      best = value;
      dropped = static_cast<size_t>(std::exchange(vertex.bestNextVertexInd, static_cast<int32_t>(child)));
    }
    if (dropped < vertex.childrens.size()) vertex.childrens[dropped]->childrens.clear();
  }
  return best;
}

void AIAlgorithmerTolvarine::expand(AIVertex& vertex, int32_t deepLevel) {
  makeCurrent(levels.At(deepLevel - 1).PlayerId);
  vertex.childrens = generator.getPossibleMovesForGameState(deepLevel - 1, vertex);
  if (&vertex != &tree) return;
  std::erase_if(vertex.childrens, [&](const auto& move) {
    const PersonalityType card = move->moveInfo.fromHandPersonality;
    return !begun.Allows(*move) || (card == missedCard && card != PersonalityType::NoType);
  });
}

int32_t AIAlgorithmerTolvarine::analyseVertex(AIVertex& vertex, int32_t deepLevel) {
  const int32_t value = enter(vertex, deepLevel) ? getBestMoveAndHeuristic(vertex, deepLevel) : NoValue;
  leave(vertex, deepLevel);
  return value;
}

bool AIAlgorithmerTolvarine::enter(AIVertex& vertex, int32_t deepLevel) {
  if (cancelled.load(std::memory_order_relaxed)) throw SearchCancelled();
  saved[deepLevel]->Save(position, levels);
  return perform(vertex, deepLevel);
}

void AIAlgorithmerTolvarine::leave(AIVertex& vertex, int32_t deepLevel) {
  makeCurrent(vertex.TypeInfo.PlayerId);
  performer.undo(vertex, deepLevel);
  saved[deepLevel]->Restore(position, levels);
}

bool AIAlgorithmerTolvarine::perform(AIVertex& vertex, int32_t deepLevel) {
  makeCurrent(vertex.TypeInfo.PlayerId);
  return performer.performeMove(vertex, deepLevel, saved[deepLevel]->Player(vertex.TypeInfo.PlayerId));
}

/// Plays the best line on the position once more, to fill in the details of its moves. These moves aren't undone.
void AIAlgorithmerTolvarine::replay() {
  int32_t deepLevel = position.howDeepSearchGlobal;
  for (AIVertex* vertex = &tree; vertex->bestNextVertexInd != -1;) {
    vertex = vertex->childrens[vertex->bestNextVertexInd].get();
    saved[--deepLevel]->Save(position, levels);
    if (!perform(*vertex, deepLevel)) DebugLogger_core::LogWarning("AI: the chosen line cannot be walked again");
  }
  makeCurrent(position.mainPlayer);
  CalculateLeafValue(true);
}

int32_t AIAlgorithmerTolvarine::CalculateLeafValue(bool printDebugInfo) {
  makeCurrent(position.mainPlayer);
  const AIPlayerState* const partner = position.StateOf(position.Current->partnerID);
  const int32_t depth = position.howDeepSearchGlobal;
  return heuristics.calculateHeuristic(*position.Current, depth, printDebugInfo) +
         (partner ? heuristics.calculateHeuristic(*partner, depth, printDebugInfo) : 0);
}

std::string AIAlgorithmerTolvarine::LineText() const {
  return getInfoFromRoot(tree, position);
}

}  // namespace game::ai
