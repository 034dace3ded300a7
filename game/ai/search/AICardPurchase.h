#pragma once

#include <bitset>

#include "game/ai/search/AIVertex.h"
#include "game/ai/valuation/AIHeuristicManager.h"

namespace game::ai {

struct CardBankOptions {
  int32_t maxBuy;
  /// The places' surcharges are paid.
  bool calculatePositionPrice;
  /// The first Consul of the row is passed over.
  bool excluedeConsulOnce;
  /// Places count for nothing.
  bool consul;
  PersonalityType bannedPersonality = PersonalityType::NoType;
};

/// A card with price and surcharge, as it is to be paid.
struct PricedCard {
  AICardTransaction Card;
  AICost FullCost;
};
using CardPurchase = boost::container::static_vector<PricedCard, AICardBank::maxCardsInBank>;

/// Chooses which cards of the bank a player buys.
class AICardPurchase {
public:
  AICardPurchase(AISearchPosition& search, const AIHeuristicManager& heuristics);

  CardPurchase BestCardToBuy(const AIPlayerState& player, const CardBankOptions& options, int32_t reversedDeepLevel);

private:
  using CardSet = std::bitset<512>;
  struct RankedCard {
    const AICardBank::AICardInBank* Card;
    int32_t Place;
    int32_t Value;
  };
  struct Result {
    CardPurchase Cards;
    int32_t Value;
  };
  Result buyGreedily(const AIPlayerState& player, const CardBankOptions& options, const CardSet& banned,
                     int32_t reversedDeepLevel);
  boost::container::static_vector<RankedCard, AICardBank::maxCardsInBank> rank(const AIPlayerState& player,
                                                                               const CardBankOptions& options) const;
  AICost fullCost(const RankedCard& ranked, const AIPlayerState& player, const CardBankOptions& options) const;

  const AISearchPosition& search;
  const AIHeuristicManager& heuristics;
  /// Payments are tried on one and stand on the other.
  AIPlayerState toCheckOn, toBuildOn;
};

}  // namespace game::ai
