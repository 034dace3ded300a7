#pragma once

#include <bitset>

#include "game/ai/search/AIVertex.h"
#include "game/ai/valuation/AIHeuristicManager.h"

namespace game::ai {

struct CardBankOptions {
  int32_t maxBuy;
  /// Whether the surcharges of the slots have to be paid.
  bool calculatePositionPrice;
  /// Whether the first Consul on offer is left out, because the player copies it.
  bool excluedeConsulOnce;
  /// Whether the choice of cards ignores the surcharges of the slots, as for a Consul.
  bool consul;
  PersonalityType bannedPersonality = PersonalityType::NoType;
};

/// A card with its full price, surcharge included.
struct PricedCard {
  AICardTransaction Card;
  AICost FullCost;
};
using CardPurchase = boost::container::static_vector<PricedCard, AICardBank::maxCardsInBank>;

/// Chooses the cards that a player buys from the bank.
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
  /// Scratch states: a payment is tried on toCheckOn, and toBuildOn keeps the successful payments.
  AIPlayerState toCheckOn, toBuildOn;
};

}  // namespace game::ai
