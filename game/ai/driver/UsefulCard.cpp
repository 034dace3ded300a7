#include "game/ai/driver/UsefulCard.h"

#include <algorithm>
#include <exception>

#include "game/ai/search/AIMoveGenerator.h"
#include "game/ai/search/AIMovePerformer.h"

namespace game::ai {
namespace {

using enum PersonalityType;

constexpr PersonalityType ByUse[] = {Architect, Senator,   Praetor,   Consul, Proconsul,
                                     Prefect,   Mercator5, Mercator3, Tribune};
constexpr size_t CardsWorthTakingBack = 3;

/// Whether there is a reason to do now what could always be done.
bool isTime(PersonalityType personality, const AIPlayerState& player) {
  const AIVirtualStore& store = player.virtualStore;
  const bool hasRoom = store.CalculateHowManyFreeSlots(store.CurrentTransactionsIndex()) > 1;
  switch (personality) {
    case Prefect:
      return hasRoom && store.PrefectState().MaxStorageValueToTrigger_OnStart(player.playerId) > 0;
    case Mercator3:
    case Mercator5:
      return !hasRoom;
    case Tribune:
      return player.cardsOnDiscard.size() >= CardsWorthTakingBack;
    default:
      return true;
  }
}

/// Plays it, on a position that nobody needs afterwards.
bool canUse(PersonalityType personality, const GameModel& gameModel, int32_t playerId) {
  AISearchPosition position(gameModel, playerId, PlayerType::AIEasy);
  const bool isInHand = std::ranges::any_of(position.Current->cardsOnHand,
                                            [&](int32_t card) { return position.Cards[card].Has(personality); });
  if (!isInHand || !isTime(personality, *position.Current)) return false;
  AITreeLevels levels(position);
  AIHeuristicManager heuristics(position);
  AIMovePerformer performer(position, levels, heuristics);
  const AIPlayerState before(*position.Current, position.GameState);
  const int32_t top = position.howDeepSearchGlobal - 1;
  AIVertex root;
  const auto moves = AIMoveGenerator(position, levels, heuristics).getPossibleMovesForGameState(top, root);
  for (const auto& move : moves) {
    if (move->moveInfo.fromHandPersonality != personality) continue;
    if (move->isMoveLegal == AIVertexIsMoveLegalState::IsValid) return true;
    if (personality != Tribune) return performer.performeMove(*move, top, before);
  }
  return false;
}

}  // namespace

PersonalityType FindUsefulCard(const GameModel& gameModel, int32_t playerId) {
  const auto useful = std::ranges::find_if(ByUse, [&](PersonalityType personality) {
    try {
      return canUse(personality, gameModel, playerId);
    } catch (const std::exception&) {
      // An AI player would try something weaker now. For a piece of advice that is not worth it.
      return false;
    }
  });
  return useful == std::end(ByUse) ? NoType : *useful;
}

}  // namespace game::ai
