/*
 * Picks the cards of the bank that a player should buy by repeated greedy attempts. Each attempt
 * values the offered cards one by one, walks them from the best down and takes those that the
 * player's store can pay for. Later attempts run with one more card banned, and the attempt with
 * the highest total wins. Payments are made on two scratch states that the attempts share. These
 * are refilled from the player as an attempt goes on, so the player himself is unchanged.
 */
#include "game/ai/search/AICardPurchase.h"

#include <algorithm>
#include <numeric>

#include "game/ai/records/EnumsAI.h"
#include "game/ai/valuation/TolvarineCardHeuristic.h"

namespace game::ai {
namespace {

// An empty cost is worth 0. Two goods with a storage value of 3 count as 6 times HEUR_COIN, so
// that a price can be subtracted from the heuristic of a card.
int32_t valueOf(const AICost& cost) {
  return std::accumulate(cost.begin(), cost.end(), 0, [](int32_t sum, const AIResourceWithQuantity& good) {
    return sum + good.Quantity * EnumsAI::GetStorageValue(good.ResourceType) * AIHeurisitcValues::HEUR_COIN;
  });
}

}  // namespace

AICardPurchase::AICardPurchase(AISearchPosition& search, const AIHeuristicManager& heuristics)
    : search(search),
      heuristics(heuristics),
      toCheckOn(*search.Current, search.GameState),
      toBuildOn(*search.Current, search.GameState) {}

CardPurchase AICardPurchase::BestCardToBuy(const AIPlayerState& player, const CardBankOptions& options,
                                           int32_t reversedDeepLevel) {
  const AICardBank& bank = search.GameState.aiCardBank;
  CardSet banned;
  for (const auto& card : bank.AllCards()) {
    if (options.bannedPersonality != PersonalityType::NoType &&
        search.Cards[card.CardHelperID].Has(options.bannedPersonality)) {
      banned.set(card.ID);
    }
  }
  // A greedy purchase may spend everything on one dear card where two others would be better. So each attempt excludes
  // one more card.
  constexpr int32_t Attempts = 5;
  Result best{{}, std::numeric_limits<int32_t>::min()};
  for (int32_t attempt = 0; attempt < Attempts; ++attempt) {
    const Result result = buyGreedily(player, options, banned, reversedDeepLevel);
    if (result.Value > best.Value) best = result;
    const auto* const firstShown = bank.CardAt(0);
    // The card in the first slot is never chosen here. If an attempt bought nothing else, no
    // further card would be banned and the next attempt would give the same result, so the loop
    // ends.
    const auto notFirstShown = std::ranges::find_if(
        result.Cards, [&](const PricedCard& bought) { return !firstShown || bought.Card.ID != firstShown->ID; });
    if (notFirstShown == result.Cards.end()) break;
    banned.set(notFirstShown->Card.ID);
  }
  return best.Cards;
}

// The total starts at the value of the player without new cards and grows by the gain of each card
// over it. With a base of 100 and cards ranked 130 and 110, it ends at 140. Effects of the new
// cards on each other aren't counted.
AICardPurchase::Result AICardPurchase::buyGreedily(const AIPlayerState& player, const CardBankOptions& options,
                                                   const CardSet& banned, int32_t reversedDeepLevel) {
  const int32_t base = TolvarineCardHeuristic(search.Cards, player).CalculateHeuristic(heuristics.Values());
  Result result{{}, base};
  toBuildOn.CopyStore(player);
  for (const RankedCard& ranked : rank(player, options)) {
    if (static_cast<int32_t>(result.Cards.size()) >= options.maxBuy) break;
    if (banned.test(ranked.Card->ID) || (options.calculatePositionPrice && ranked.Place > 4)) continue;
    const AICost cost = fullCost(ranked, player, options);
    // The trial starts from what the earlier purchases left. If the payment fails, toBuildOn is
    // untouched, and a cheaper card further down may still fit.
    toCheckOn.CopyStore(toBuildOn);
    if (toCheckOn.virtualStore.PayResourcesAndCoins(cost, 0, search.howManyRoundsToEnd, search.CommodusGain(),
                                                    reversedDeepLevel) != VirtualStoreResponse::OK) {
      continue;
    }
    toBuildOn.CopyStore(toCheckOn);
    result.Cards.push_back({{ranked.Card->ID, ranked.Card->ModelBankID, ranked.Card->CardHelperID}, cost});
    result.Value += ranked.Value - base;
  }
  return result;
}

boost::container::static_vector<AICardPurchase::RankedCard, AICardBank::maxCardsInBank> AICardPurchase::rank(
    const AIPlayerState& player, const CardBankOptions& options) const {
  const AICardBank& bank = search.GameState.aiCardBank;
  const TolvarineCardHeuristic own(search.Cards, player);
  boost::container::static_vector<RankedCard, AICardBank::maxCardsInBank> ranking;
  bool passOverConsul = options.excluedeConsulOnce;
  for (int32_t place = 0; place < AICardBank::maxCardsInBank; ++place) {
    const auto* const card = bank.CardAt(place);
    if (!card) break;
    const AICard& personalities = search.Cards[card->CardHelperID];
    if (passOverConsul && personalities.Has(PersonalityType::Consul)) {
      passOverConsul = false;
      continue;
    }
    TolvarineCardHeuristic withCard = own;
    withCard.Add(personalities);
    int32_t value = withCard.CalculateHeuristic(heuristics.Values()) - valueOf(card->Cost);
    if (!options.consul) {
      // The first card has no surcharge, so the next player would get it cheaply.
      const bool isEarly = AIHeurisitcValues::howManyRoundsBeforeEndTurnOffBuy1stAtSenator < search.howManyRoundsToEnd;
      if (place == 0 && isEarly) value += AIHeurisitcValues::additional_Heruistic_For_First_Place_Card;
      value -= valueOf(bank.PositionCost(place));
    }
    ranking.push_back({card, place, value});
  }
  // The sort is stable, so cards of equal value stay in the order of the bank.
  std::ranges::stable_sort(ranking, std::greater(), &RankedCard::Value);
  return ranking;
}

AICost AICardPurchase::fullCost(const RankedCard& ranked, const AIPlayerState& player,
                                const CardBankOptions& options) const {
  AICost cost = ranked.Card->Cost;
  if (!options.calculatePositionPrice) return cost;
  const bool anyGood = player.HasForumTile(ForumTileType::CorneliusScipio);
  // With this tile, Cloth in the surcharge may be paid with any good. Cloth in the card's own
  // price stays as it is, and the loop changes a copy, not the bank.
  for (auto good : search.GameState.aiCardBank.PositionCost(ranked.Place)) {
    if (anyGood && good.ResourceType == AIResourceType::Cloth) good.ResourceType = AIResourceType::Any;
    cost.push_back(good);
  }
  return cost;
}

}  // namespace game::ai
