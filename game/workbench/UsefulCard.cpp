#include "game/workbench/UsefulCard.h"

#include <algorithm>
#include <exception>
#include <iterator>

#include "game/ai/search/AIMoveGenerator.h"
#include "game/ai/search/AIMovePerformer.h"
#include "game/ai/search/SavedPosition.h"

namespace game::ai {
namespace {

using enum PersonalityType;

constexpr PersonalityType ByUse[] = {Architect, Senator,   Praetor,   Consul, Proconsul,
                                     Prefect,   Mercator5, Mercator3, Tribune};
constexpr size_t CardsWorthTakingBack = 3;

/// Whether the player has a house in a province that can be harvested now.
bool canHarvest(const AIBoard& board, int32_t player) {
  return std::ranges::any_of(board.provinces, [&](const AIProvince& province) {
    const auto hasHouse = [&](int32_t city) { return board.cities[city].HasHouse(player); };
    return province.wasProvinceActive && std::ranges::any_of(province.cities, hasHouse);
  });
}

/// Whether a personality that can always be played is worth playing now.
bool isTime(PersonalityType personality, const AISearchPosition& position) {
  const AIPlayerState& player = *position.Current;
  const AIVirtualStore& store = player.virtualStore;
  const bool hasRoom = store.CalculateHowManyFreeSlots(store.CurrentTransactionsIndex()) > 1;
  switch (personality) {
    case Prefect:
      return hasRoom && canHarvest(position.GameState.board, player.playerId);
    case Mercator3:
    case Mercator5:
      return !hasRoom;
    case Tribune:
      return player.cardsOnDiscard.size() >= CardsWorthTakingBack;
    default:
      return true;
  }
}

/// Tries out the cards of a hand on one position, which is restored after each of them.
class CardTester {
public:
  CardTester(const ReadableGame& gameModel, int32_t playerId)
      : position(gameModel, playerId, PlayerType::AIEasy),
        levels(position),
        heuristics(position),
        performer(position, levels, heuristics),
        before(position, levels),
        moves(AIMoveGenerator(position, levels, heuristics).getPossibleMovesForGameState(top(), root)) {}

  bool IsOfUse(PersonalityType personality) {
    const AIPlayerState& player = *position.Current;
    const bool isInHand =
        std::ranges::any_of(player.cardsOnHand, [&](int32_t card) { return position.Cards[card].Has(personality); });
    if (!isInHand || !isTime(personality, position)) return false;
    for (const auto& move : moves) {
      if (move->moveInfo.fromHandPersonality != personality) continue;
      if (move->isMoveLegal == AIVertexIsMoveLegalState::IsValid) return true;
      if (personality != Tribune) return canMake(*move);
    }
    return false;
  }

private:
  int32_t top() const { return position.howDeepSearchGlobal - 1; }

  bool canMake(AIVertex& move) {
    const bool isPossible = performer.performeMove(move, top(), before.Player(position.mainPlayer));
    performer.undo(move, top());
    before.Restore(position, levels);
    return isPossible;
  }

  AISearchPosition position;
  AITreeLevels levels;
  AIHeuristicManager heuristics;
  AIMovePerformer performer;
  const SavedPosition before;
  AIVertex root;
  AIVertexes moves;
};

}  // namespace

std::vector<PersonalityType> FindUsefulCards(const ReadableGame& gameModel, int32_t playerId) {
  try {
    CardTester tester(gameModel, playerId);
    std::vector<PersonalityType> useful;
    std::ranges::copy_if(ByUse, std::back_inserter(useful),
                         [&](PersonalityType personality) { return tester.IsOfUse(personality); });
    return useful;
  } catch (const std::exception&) {
    // The beginner then plays one of his other cards.
    return {};
  }
}

}  // namespace game::ai
