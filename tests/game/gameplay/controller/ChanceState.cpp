#include "tests/game/gameplay/controller/ChanceState.h"

#include <gtest/gtest.h>

#include <map>

#include "game/gameplay/controller/GameplayHelper.h"
#include "game/rules/model/GameModel.h"
#include "game/rules/timeline/TimelineSystem.h"

namespace game {

namespace {

constexpr int LongestSearch = 300;

/// Returns the type of an answer. A skip contains no answer: for it, returns the type that input states send with a
/// skip.
engine::ComponentType typeOf(const ActionInfo& info, engine::ComponentType expected) {
  if (!info.ComponentDataList.empty()) return info.ComponentDataList.front().Type();
  if (!info.BufferElementDataList.empty()) return info.BufferElementDataList.front().front().Type();
  std::string name = engine::ComponentTypes::Info(expected).Name;
  name.back() = 'A';
  return engine::ComponentTypes::Find(name);
}

template <typename Answer>
ActionStatus makeOne(GameplayController& controller, const ActionInfo& info) {
  const auto answer = info.ComponentDataList.empty() ? Answer() : info.ComponentDataList.front().As<Answer>();
  return controller.MakeMove(answer, info.PlayerID, {.Skipped = info.Skipped});
}

template <typename Element>
std::vector<Element> listOf(const ActionInfo& info) {
  std::vector<Element> list;
  for (const auto& elements : info.BufferElementDataList) {
    for (const auto& element : elements) list.push_back(element.As<Element>());
  }
  return list;
}

template <typename Element>
ActionStatus makeList(GameplayController& controller, const ActionInfo& info) {
  return controller.MakeMove(listOf<Element>(info), info.PlayerID, {.Skipped = info.Skipped});
}

using Make = ActionStatus (*)(GameplayController&, const ActionInfo&);

/// Adds a function for each type of answer that input states give.
template <typename... Answers>
void add(std::map<int32_t, Make>& calls) {
  (calls.emplace(engine::ComponentTypes::Of<Answers>().Id, makeOne<Answers>), ...);
}
template <typename... Elements>
void addLists(std::map<int32_t, Make>& calls) {
  (calls.emplace(engine::ComponentTypes::Of<Elements>().Id, makeList<Elements>), ...);
}

std::map<int32_t, Make> allCalls() {
  std::map<int32_t, Make> calls;
  addLists<BuildHousesA, BuyCardsFromBankA, BuyStartingGoodsA, ExchangeGoodsA, GainGoodA, MoveColonistsToTradingPostsA,
           PayGoodsA>(calls);
  add<BuyA, BuyColonistA, BuyGoodFromForumTileA, ChangeBuyCardFromBankA, ConfirmBuyColonistA, ConfirmColonistsMovementA,
      ConfirmEndTurnA, MoveColonistToHarborCityA, MoveTokenOnFishMarketA, PayCoinsA, PlayForumTileA,
      PlayOtherPlayerDiscardedCardA, PlayOwnLastPlayedCardA, ProduceGoodInAllCitiesA, ReturnCardsToHandA, SelectActionA,
      SelectCardFromHandA, SelectCardFromListA, SelectCardToReturnA, SelectFishMarketActionA, SelectForumTileFromBankA,
      SelectForumTileTypeFromListA, SelectGoodFromListToGainA, SelectGoodFromListToPayA, SelectPersonalityA,
      SelectProvinceToGainGoodA, SelectRomanCastleToGetGoodFromA, SelectStartingPlaceForColonistsA, SellA,
      SellOrKeepGoodA, ShowHintRuleA, StartTurnAsAPartnerA, SuggestCardToPlayA, TradeA, TriggerEndGameA,
      TriggerGainCoinsFromProvincesA, TriggerMoveColonistsA, TriggerProductionInAProvinceA>(calls);
  return calls;
}

}  // namespace

void AddChanceStates(InputStates& states, const std::vector<engine::ComponentType>& played) {
  // These decisions are handled by the state in which the card was played.
  const auto halfPlayed = {engine::ComponentTypes::Of<SelectPersonalityE>(),
                           engine::ComponentTypes::Of<SelectActionE>()};
  for (const auto expected : engine::ComponentTypes::All()) {
    if (std::ranges::count(halfPlayed, expected) + std::ranges::count(played, expected) > 0) continue;
    for (const auto tile : {ForumTileType::NoType, ForumTileType::MinusDenarius})
      states.Add<ChanceState>(expected, tile);
  }
}

void ChanceState::OnConfirmButtonClicked() {
  auto player = helper().CanAnyLocalHumanPlayerMakeAnyMovesNow();
  const bool isForAnother = !player;
  if (isForAnother) player = helper().CanLocalPlayerDoCurrentExpectedInsteadOfRemotePlayer();
  for (int tries = 0; tries < LongestSearch && player; ++tries) {
    const auto info = Chance->Answer(*parent().gameModel());
    if (!info) return;
    // If another player gains goods, skip that only if nothing else is accepted.
    if (isForAnother && info->Skipped && tries < LongestSearch / 2) continue;
    if (info->PlayerID == *player && answer(*info) == ActionStatus::OK) return decideNextState();
  }
  GoBack(parent());
}

void ChanceState::GoBack(GameplayController& controller) {
  const GameModel& model = *controller.gameModel();
  const auto& timeline = model.GetSystem<TimelineSystem>();
  const auto startsSomething = [&] {
    const Entity expected = model.GetExpected(-1);
    return model.HasComponent<SelectCardFromHandE>(expected) || model.HasComponent<MoveTokenOnFishMarketE>(expected);
  };
  int32_t before;
  do {
    before = timeline.GetDoneCount();
    controller.UndoMove(-1);
  } while (timeline.GetDoneCount() < before && !startsSomething());
}

ActionStatus ChanceState::answer(const ActionInfo& info) {
  if (const auto status = Answer(parent(), info)) return *status;
  ADD_FAILURE() << "no state gives this answer: " << info.ToDebugString();
  return ActionStatus::UnkownError;
}

std::optional<ActionStatus> ChanceState::Answer(GameplayController& controller, const ActionInfo& info) {
  static const auto calls = allCalls();
  const auto type = typeOf(info, controller.gameModel()->GetCurrentExpectedComponentType(info.PlayerID));
  if (type == engine::ComponentTypes::Of<MoveColonistsA>()) {
    const auto colonist =
        info.ComponentDataList.empty() ? MoveColonistsA() : info.ComponentDataList.front().As<MoveColonistsA>();
    return controller.MakeMove(std::optional(colonist), listOf<MoveData>(info), info.PlayerID,
                               {.Skipped = info.Skipped});
  }
  const auto call = calls.find(type.Id);
  return call == calls.end() ? std::nullopt : std::optional(call->second(controller, info));
}

}  // namespace game
