/*
 * Proposes the answers that an inexperienced person would try, ordered by preference, and leaves
 * it to the caller to try them. FindAnswers looks at the type of the expected decision and lets a
 * helper list the candidates; the game itself isn't changed. The one state between calls is the
 * list of wanted cards: it is made when a card from the hand is due and read again when a card
 * from a list or a personality is due. One object must therefore see the decisions of a turn in
 * their order, and shouldn't serve two players whose turns overlap.
 */
#include "game/workbench/Beginner.h"

#include <algorithm>
#include <iterator>
#include <set>

#include "game/rules/board/BoardSystem.h"
#include "game/rules/board/BuildHousesSystem.h"
#include "game/rules/board/ColonistHolderSystem.h"
#include "game/rules/board/ProvincesSystem.h"
#include "game/rules/board/TriggerMoveColonistsSystem.h"
#include "game/rules/cards/CardBankSystem.h"
#include "game/rules/cards/PersonalitiesSystem.h"
#include "game/rules/cards/SpecialistCardSystem.h"
#include "game/rules/cards/TriggerProductionInAProvinceSystem.h"
#include "game/rules/goods/StorehouseSystem.h"
#include "game/rules/goods/TradeSystem.h"
#include "game/rules/model/EnumsLogic.h"
#include "game/rules/model/Expected.h"
#include "game/rules/model/GameModel.h"
#include "game/rules/model/State.h"
#include "game/rules/timeline/TimelineSystem.h"
#include "game/workbench/UsefulCard.h"

namespace game {
namespace {

using enum PersonalityType;
using engine::Record;

constexpr PersonalityType Specialists[] = {Mason, Farmer, Smith, Vintner, Weaver};
constexpr PersonalityType Trades[] = {Mercator5, Mercator3};
/// The cards that a beginner plays when no other card is useful.
constexpr PersonalityType OtherCards[] = {Tribune, Prefect, Colonist, Diplomat};
// How many bricks the beginner wants to own; of other goods he wants one. With one brick in store
// he still tries to buy, with two he doesn't.
constexpr int32_t BricksInStore = 2;

// Makes an answer that consists of a single choice. Choices made of several entries go through
// addList instead.
template <typename Choice>
ActionInfo answer(int32_t playerId, const Choice& choice) {
  ActionInfo answer(playerId);
  answer.ComponentDataList.push_back(Record::Of(choice));
  return answer;
}

// Each call appends a new list to the answer, so entries that belong together must be passed in
// one call.
template <typename Element>
void addList(ActionInfo& answer, const std::vector<Element>& elements) {
  auto& list = answer.BufferElementDataList.emplace_back();
  for (const Element& element : elements) list.push_back(Record::Of(element));
}

ActionInfo skip(int32_t playerId) {
  ActionInfo answer(playerId);
  answer.Skipped = true;
  return answer;
}

/// The cards that are useful now, in the order in which the beginner plays them. Tribune, which takes back all played
/// cards, comes after them.
std::vector<PersonalityType> cardsToPlay(const ReadableGame& game, int32_t playerId) {
  // Specialists are added only if the rules let them be played now. The trades and the other cards
  // are added unchecked, and a card can be in the list twice, so whoever uses the list must expect
  // refusals.
  auto cards = ai::FindUsefulCards(game, playerId);
  // Tribune is taken out of the useful cards here, wherever it stood, so that it can follow the
  // specialists and trades.
  const bool takesBack = std::erase(cards, Tribune) > 0;
  std::ranges::copy_if(Specialists, std::back_inserter(cards), [&](PersonalityType specialist) {
    return game.GetSystem<SpecialistCardSystem>().CanPlaySpecialist(playerId, specialist);
  });
  std::ranges::copy(Trades, std::back_inserter(cards));
  if (takesBack) cards.push_back(Tribune);
  std::ranges::copy(OtherCards, std::back_inserter(cards));
  return cards;
}

/// The cities in reach in which the player can afford to build. He can afford all of them together.
std::vector<BuildHousesA> affordableHouses(const ReadableGame& game, Entity building) {
  const auto& rules = game.GetSystem<BuildHousesSystem>();
  std::vector<Entity> cities;
  for (const auto& [city] : game.GetBetterList<BuildHousesE>(building)) {
    cities.push_back(city);
    // CanBuild judges the whole list, so a city is weighed together with those kept before it. If
    // A and B together cost too much, B is dropped and C is tried with A alone. The result depends
    // on the order of the offered cities and needn't be the largest possible set.
    if (rules.CanBuild(building, cities) != ActionStatus::OK) cities.pop_back();
  }
  std::vector<BuildHousesA> houses;
  for (const Entity city : cities) houses.push_back({city});
  return houses;
}

// Gives 0 if the player has no building decision open. shortestWay compares this number before and
// after a trial move.
size_t countAffordableHouses(const ReadableGame& game, int32_t playerId) {
  const auto buildings = game.GetSystem<TimelineSystem>().GetExpectedEntitiesOfType<BuildHousesE>(playerId);
  return buildings.empty() ? 0 : affordableHouses(game, buildings.front()).size();
}

/// Moves one colonist on the shortest way to another city in which the player can afford to build. Empty if there is
/// none.
std::vector<ActionInfo> shortestWay(const ReadableGame& game, int32_t playerId) {
  struct Way {
    ColonistType Colonist;
    std::vector<MoveData> Places;
  };
  // A breadth-first search: each round makes all ways one place longer, so the first way that
  // helps is also a shortest one. A way starts with the place where the colonist stands, so after
  // the first round it has two entries. The two types of colonists are searched side by side.
  const auto& board = game.GetSystem<BoardSystem>();
  std::vector<Way> ways;
  std::set<std::pair<ColonistType, int32_t>> seen;
  for (const auto type : {ColonistType::LandColonist, ColonistType::SeaColonist}) {
    for (const auto& [place, index] : board.GetAllLinkedEntities()) {
      if (game.GetSystem<ColonistHolderSystem>().GetColonistsCount(place, type, playerId) == 0) continue;
      ways.push_back({type, {{place}}});
      seen.emplace(type, index);
    }
  }
  // The number without any move. A way must beat it, because the player may already be able to
  // build where he stands.
  const size_t houses = countAffordableHouses(game, playerId);
  const int32_t steps = game.GetSystem<TriggerMoveColonistsSystem>().GetMaxPossibleMovesCountFromLastAction(playerId);
  const auto trial = game.GetCopy();
  // Moves are tried on a copy, so the running game stays as it is. The cast isn't checked: GetCopy
  // must yield a GameModel here.
  auto& copy = static_cast<GameModel&>(*trial);
  for (int32_t step = 0; step < steps; ++step) {
    std::vector<Way> longer;
    for (const Way& way : ways) {
      for (const Entity next : board.Map().GetConnectedEntities(board.GetIndex(way.Places.back().Place))) {
        // A place is entered once for each type of colonist, by the first way that reaches it. All
        // starting places are in the set from the beginning, so no way leads through a place where
        // the player already has a colonist of that type; a way from there would be shorter.
        if (!seen.emplace(way.Colonist, board.GetIndex(next)).second) continue;
        Way& further = longer.emplace_back(way);
        further.Places.push_back({next});
        ActionInfo move = answer(playerId, MoveColonistsA{way.Colonist});
        addList(move, further.Places);
        // A way that the rules refuse isn't returned, but it stays in the list and is extended in
        // the next round.
        if (copy.MakeMove(move) != ActionStatus::OK) continue;
        if (countAffordableHouses(copy, playerId) > houses) return {move};
        // Takes the trial move back, so that the next way starts from the same position. After a
        // success this isn't needed, because the copy is dropped.
        copy.Revert(-1);
      }
    }
    ways = std::move(longer);
  }
  return {};
}

std::vector<ActionInfo> harvests(const ReadableGame& game, int32_t playerId) {
  const auto& rules = game.GetSystem<TriggerProductionInAProvinceSystem>();
  std::vector<std::pair<size_t, Entity>> provinces;
  for (const Entity province : game.GetSystem<ProvincesSystem>().GetAllActiveProvinces()) {
    provinces.emplace_back(rules.GetProductionBonusForCurrentPlayer(playerId, province).size(), province);
  }
  // Provinces with the most entries in their bonus come first; the entries are counted, not
  // valued. Equal ones keep their order: sizes 1, 3, 3 give the second, the third, then the first
  // province. Provinces without a bonus stay in the list, at its end.
  std::ranges::stable_sort(provinces, std::greater(), &std::pair<size_t, Entity>::first);
  std::vector<ActionInfo> answers;
  for (const auto& [goods, province] : provinces) {
    answers.push_back(answer(playerId, TriggerProductionInAProvinceA{province}));
  }
  return answers;
}

/// The trades that a beginner would try, best first: he sells the goods of which he has most, and after the first sale
/// buys those that are missing.
std::vector<ActionInfo> trades(const ReadableGame& game, int32_t playerId) {
  const Entity storehouse = game.GetStorehouseEntityWithPlayerID(playerId);
  auto goods = game.GetSystem<StorehouseSystem>().GetGoodsAsList(storehouse);
  std::ranges::stable_sort(goods, std::greater(), &GoodTypeWithQuantity::Quantity);
  std::vector<ActionInfo> answers;
  for (const auto& good : goods) {
    // One piece of each good is kept, so a good with a single piece isn't offered for sale.
    if (good.Quantity > 1) answers.push_back(answer(playerId, TradeA{TradeActionType::Sell, good.GoodType}));
  }
  // Any trade already made counts, a purchase as well as a sale.
  const bool hasSold = !game.GetSystem<TradeSystem>().GetGoodsForWhichTradeActionWasAlreadyMade(playerId).empty();
  std::vector<ActionInfo> needs;
  for (const GoodType good : TriggerProductionInAProvinceSystem::GetListOfAnyGoods()) {
    const int32_t wanted = good == GoodType::BRICK ? BricksInStore : 1;
    if (game.GetSystem<StorehouseSystem>().GetGoodCount(storehouse, good) >= wanted) continue;
    needs.push_back(answer(playerId, TradeA{TradeActionType::Buy, good}));
  }
  // Before the first trade the sales come first, to get coins; after it the purchases do. Skipping
  // stays last in both cases, so there is an answer even if nothing can be traded.
  answers.insert(hasSold ? answers.begin() : answers.end(), needs.begin(), needs.end());
  answers.push_back(skip(playerId));
  return answers;
}

/// All possible purchases from the card bank. Those of the most cards come first, because the first legal purchase is
/// made.
std::vector<ActionInfo> purchases(const ReadableGame& game, Entity expected, int32_t playerId) {
  std::vector<ActionInfo> answers;
  for (int32_t count = game.GetComponentData<BuyCardsFromBankE>(expected).CardsCount; count > 0; --count) {
    // Only neighbouring places are combined. If three cards were revealed and two could be bought,
    // the order would be {0, 1}, {1, 2}, {0}, {1}, {2}.
    for (int32_t first = 0; first + count <= CardBankSystem::RevealedCount; ++first) {
      std::vector<BuyCardsFromBankA> cards;
      for (int32_t card = 0; card < count; ++card) cards.push_back({first + card});
      addList(answers.emplace_back(playerId), cards);
    }
  }
  return answers;
}

}  // namespace

std::vector<ActionInfo> Beginner::FindAnswers(const ReadableGame& game, int32_t playerId) {
  const Entity expected = game.GetExpected(playerId);
  // The object passed in carries only its type, which saves the callers from naming a template
  // argument of a lambda.
  const auto expects = [&]<typename Expected>(Expected) { return game.HasComponent<Expected>(expected); };
  std::vector<ActionInfo> answers;
  if (expects(SelectCardFromHandE())) {
    // Only the plan is made here. The list of answers stays empty, so the caller has to answer
    // this decision in its own way.
    cards = cardsToPlay(game, playerId);
  } else if (expects(SelectCardFromListE())) {
    const auto offered = game.GetBetterList<SelectCardFromListE>(expected);
    // The wishes form the outer loop, so the beginner's order decides and not the order in which
    // cards are offered. A card with several wanted personalities is proposed once for each of
    // them.
    for (const PersonalityType wanted : cards) {
      for (const auto& [card] : offered) {
        const auto personalities = game.GetSystem<PersonalitiesSystem>().GetPersonalities(card);
        if (std::ranges::count(personalities, wanted) > 0) {
          answers.push_back(answer(playerId, SelectCardFromListA{card}));
        }
      }
    }
  } else if (expects(SelectPersonalityE())) {
    // Not compared with the offered personalities; the rules refuse those that the chosen card
    // doesn't have.
    for (const PersonalityType wanted : cards) answers.push_back(answer(playerId, SelectPersonalityA{wanted}));
  } else if (expects(MoveColonistsE())) {
    answers = shortestWay(game, playerId);
    // Skipping follows the way, and is the only answer if no way leads to a new building place.
    answers.push_back(skip(playerId));
  } else if (expects(BuildHousesE())) {
    const auto houses = affordableHouses(game, expected);
    // Without an affordable city no answer is given, rather than one with an empty list.
    if (!houses.empty()) addList(answers.emplace_back(playerId), houses);
  } else if (expects(SelectActionE())) {
    // Action 0 is the card's own effect, action 1 gives coins instead.
    answers = {answer(playerId, SelectActionA{0}), answer(playerId, SelectActionA{1})};
  } else if (expects(TriggerProductionInAProvinceE())) {
    answers = harvests(game, playerId);
  } else if (expects(TradeE())) {
    answers = trades(game, playerId);
  } else if (expects(BuyE())) {
    const bool isBrick = game.GetComponentData<BuyE>(expected).GoodType == GoodType::BRICK;
    // Tries the larger amount first: two bricks, then one. Other goods are bought singly.
    for (int32_t count = isBrick ? BricksInStore : 1; count > 0; --count) {
      answers.push_back(answer(playerId, BuyA{count}));
    }
  } else if (expects(SellE())) {
    const GoodType good = game.GetComponentData<SellE>(expected).GoodType;
    const Entity storehouse = game.GetStorehouseEntityWithPlayerID(playerId);
    // Sells all but one piece: of 4 he sells 3. Since trades proposes a sale only for more than
    // one piece, the amount is then at least 1.
    answers.push_back(answer(playerId, SellA{game.GetSystem<StorehouseSystem>().GetGoodCount(storehouse, good) - 1}));
  } else if (expects(BuyCardsFromBankE())) {
    answers = purchases(game, expected, playerId);
  } else if (expects(BuyColonistE())) {
    for (const auto& [city] : game.GetBetterList<BuyColonistE>(expected)) {
      for (const auto type : {ColonistType::LandColonist, ColonistType::SeaColonist}) {
        answers.push_back(answer(playerId, BuyColonistA{city, type}));
      }
    }
  }
  return answers;
}

}  // namespace game
