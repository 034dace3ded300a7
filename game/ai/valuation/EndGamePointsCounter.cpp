#include "game/ai/valuation/EndGamePointsCounter.h"

#include <algorithm>

#include "game/ai/records/EnumsAI.h"
#include "game/ai/state/AIPlayerState.h"
#include "game/rules/model/EnumsLogic.h"
#include "game/rules/model/ScoringType.h"

namespace game::ai {

EndGamePointsCounter::EndGamePointsCounter(const AIPlayerState& player, const AICardsHelper& cards) {
  for (const auto* place : {&player.cardsOnDiscard, &player.cardsOnHand}) {
    for (const int32_t id : *place) {
      const AICard& card = cards[id];
      switch (card.scoringType) {
        case ScoringType::Jupiter:
          ++Jupiter;
          break;
        case ScoringType::Saturnus:
          ++Saturnus;
          break;
        case ScoringType::Mercurius:
          Mercurius += 2;
          break;
        case ScoringType::Mars:
          Mars += 2;
          break;
        case ScoringType::Minerva:
          for (int32_t good = 0; good < static_cast<int32_t>(AIResourceType::Salt); ++good) {
            const GoodType type = EnumsAI::GetGood(static_cast<AIResourceType>(good));
            if (card.Has(EnumsLogic::GetSpecialistPersonalityfromGoodType(type))) {
              Minerva[good] += EnumsLogic::GetScoringMultiplierForMinerva(type);
            }
          }
          break;
        default:
          break;
      }
    }
  }
  Minerva.back() = *std::ranges::max_element(Minerva);
}

}  // namespace game::ai
