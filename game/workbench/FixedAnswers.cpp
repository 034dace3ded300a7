/*
 * Answers a decision by looking up the type of what is expected in a table of functions. A row is
 * built by a small template, for a constant answer or the first offered entry, or holds a function
 * of its own where the choice needs a look at the game. The functions answer through the AITurn
 * and hand back the status from there; nullopt means that there was nothing to choose from. Types
 * without a row get the plain answer of AITurn.
 */
#include "game/workbench/FixedAnswers.h"

#include <algorithm>
#include <unordered_map>

#include "game/rules/board/BoardSystem.h"
#include "game/rules/board/CitiesSystem.h"
#include "game/rules/board/ProvincesSystem.h"
#include "game/rules/cards/PersonalitiesSystem.h"
#include "game/rules/fishmarket/FishMarketSystem.h"
#include "game/rules/model/Expected.h"
#include "game/rules/model/State.h"

namespace game {
namespace {

using ai::AITurn;
using Answer = std::function<std::optional<ActionStatus>(AITurn&)>;
using Row = std::pair<const int32_t, Answer>;

// Stands in wherever an answer must name a good and the choice doesn't matter: in trades, and in
// payments that accept any good.
constexpr GoodType AnyGood = GoodType::FOOD;

// Makes a table row whose key is the runtime id of the expected type, the same id by which
// AnswerFixedly searches. Functions that return a bare ActionStatus fit too, because it converts
// to the optional.
template <typename Expected>
Row to(Answer answer) {
  return {engine::ComponentTypes::Of<Expected>().Id, std::move(answer)};
}

template <typename Expected, typename Choice>
Row always(Choice choice) {
  // The choice is captured by value, since the row outlives this call.
  return to<Expected>([choice](AITurn& turn) { return turn.Answer(choice); });
}

/// A row that answers with the first offered choice.
template <typename Expected, typename Choose>
Row first(Choose choose) {
  return to<Expected>([choose](AITurn& turn) -> std::optional<ActionStatus> {
    const auto offered = turn.Offered<Expected>();
    // Must be checked before front, which isn't allowed on an empty list.
    if (offered.empty()) return std::nullopt;
    return turn.Answer(choose(offered.front()));
  });
}

/// Selects the first card that doesn't copy another one: two cards that copy each other would go on for ever.
std::optional<ActionStatus> selectCard(AITurn& turn) {
  for (const auto& [card] : turn.Offered<SelectCardFromListE>()) {
    const auto personalities = turn.Model.GetSystem<PersonalitiesSystem>().GetPersonalities(card);
    // One copying personality is enough to rule the card out, even if it has others. If all
    // offered cards copy, there is no answer.
    const bool copies = std::ranges::any_of(personalities, [](PersonalityType personality) {
      return personality == PersonalityType::Diplomat || personality == PersonalityType::Magister;
    });
    if (!copies) return turn.Answer(SelectCardFromListA{card});
  }
  return std::nullopt;
}

// Takes all offered goods without a look at the space for them; the rules may refuse that.
ActionStatus gainAll(AITurn& turn) {
  std::vector<GainGoodA> all;
  for (const auto& [good] : turn.Offered<GainGoodE>()) all.push_back({good});
  return turn.AnswerWithList(all);
}

ActionStatus payAll(AITurn& turn) {
  std::vector<PayGoodsA> all;
  // The entry is copied, not referenced, because its type may be changed. A price of one FOOD and
  // one ANY becomes two separate entries of FOOD; they aren't merged.
  for (auto [good] : turn.Offered<PayGoodsE>()) {
    if (good.GoodType == GoodType::ANY) good.GoodType = AnyGood;
    all.push_back({good});
  }
  return turn.AnswerWithList(all);
}

std::optional<ActionStatus> produceInFirstProvince(AITurn& turn) {
  const auto provinces = turn.Model.GetSystem<ProvincesSystem>().GetAllActiveProvinces();
  if (provinces.empty()) return std::nullopt;
  return turn.Answer(TriggerProductionInAProvinceA{provinces.front()});
}

/// Moves a colonist one step out of the first starting city that holds a colonist of this player.
std::optional<ActionStatus> moveFromStart(AITurn& turn) {
  const auto& board = turn.Model.GetSystem<BoardSystem>();
  for (const Entity start : turn.Model.GetSystem<CitiesSystem>().GetStartingCities()) {
    const auto reached = board.GetPossibleMovesList(turn.PlayerId, ColonistType::LandColonist, start);
    // No possible step for a land colonist from this city, so the next starting city is tried.
    if (reached.empty()) continue;
    ActionInfo answer(turn.PlayerId);
    answer.ComponentDataList.push_back(engine::Record::Of(MoveColonistsA{ColonistType::LandColonist}));
    // The way lists the place of departure first, then the destination. It goes into the answer
    // next to the type of colonist, so the whole answer is built by hand and passed to Play.
    answer.BufferElementDataList.push_back(
        {engine::Record::Of(MoveData{start}), engine::Record::Of(MoveData{reached.front()})});
    return turn.Play(answer);
  }
  return std::nullopt;
}

ActionStatus moveTokenByOne(AITurn& turn) {
  const int32_t index = turn.Model.GetSystem<FishMarketSystem>().GetIndexOfPlayerToken(turn.PlayerId);
  // An index of 3 leads to 4, but -1 leads to 1 and not to 0. No upper limit is checked here.
  return turn.Answer(MoveTokenOnFishMarketA{index == -1 ? 1 : index + 1, 0});
}

const std::unordered_map<int32_t, Answer>& answers() {
  // Built once, at the first call, so the type ids aren't needed before that. A type may have only
  // one row, since the map keeps a single entry for a key.
  static const std::unordered_map<int32_t, Answer> table{
      always<TestE>(TestA{}),
      always<SelectActionE>(SelectActionA{0}),
      always<SelectFishMarketActionE>(SelectFishMarketActionA{0}),
      always<TradeE>(TradeA{TradeActionType::Buy, AnyGood}),
      always<BuyE>(BuyA{1}),
      always<SellE>(SellA{1}),
      always<BuyGoodFromForumTileE>(BuyGoodFromForumTileA{AnyGood, 1}),
      to<SelectCardFromListE>(selectCard),
      first<SelectCardToReturnE>([](const auto& choice) { return SelectCardToReturnA{choice.CardEntity}; }),
      first<SelectPersonalityE>([](const auto& choice) { return SelectPersonalityA{choice.PersonalityType}; }),
      first<SelectForumTileFromListE>(
          [](const auto& choice) { return SelectForumTileFromListA{choice.ForumTileEntity}; }),
      first<BuyColonistE>([](const auto& choice) {
        return BuyColonistA{choice.LegalPlace, ColonistType::LandColonist};
      }),
      to<BuildHousesE>([](AITurn& turn) -> std::optional<ActionStatus> {
        const auto places = turn.Offered<BuildHousesE>();
        if (places.empty()) return std::nullopt;
        // Builds in one city only, but the answer must still be a list, which is why the template
        // for first entries doesn't fit.
        return turn.AnswerWithList(std::vector<BuildHousesA>{{places.front().LegalPlace}});
      }),
      to<BuyCardsFromBankE>(
          [](AITurn& turn) { return turn.AnswerWithList(std::vector<BuyCardsFromBankA>{{BoughtSlot}}); }),
      to<GainGoodE>(gainAll),
      to<PayGoodsE>(payAll),
      to<TriggerProductionInAProvinceE>(produceInFirstProvince),
      to<MoveColonistsE>(moveFromStart),
      to<MoveTokenOnFishMarketE>(moveTokenByOne),
  };
  return table;
}

}  // namespace

std::optional<ActionStatus> AnswerFixedly(AITurn& turn) {
  const auto found = answers().find(turn.ExpectedType().Id);
  return found == answers().end() ? turn.AnswerPlainly() : found->second(turn);
}

}  // namespace game
