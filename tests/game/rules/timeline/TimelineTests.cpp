#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "game/rules/model/CurrentActionSystem.h"
#include "game/rules/model/Expected.h"
#include "game/rules/model/GameDataSystem.h"
#include "game/rules/timeline/PlayersOrderSystem.h"
#include "game/rules/timeline/PlayersSystem.h"
#include "game/rules/timeline/SecretTagsSystem.h"
#include "game/rules/timeline/SelectActionSystem.h"
#include "game/rules/timeline/SwitchParallelTurnsSystem.h"
#include "game/rules/timeline/TestActionSystem.h"
#include "game/rules/timeline/TimelineSystem.h"
#include "game/rules/timeline/TimelineTruncateSystem.h"
#include "tests/game/rules/Games.h"

namespace {

using namespace game;
using testing::ElementsAre;

class Timeline : public testing::Test {
protected:
  Timeline() : Timeline(NewGame(3)) {}
  explicit Timeline(const NewGameData& data) : model(data, 7), timeline(model.GetSystem<TimelineSystem>()) {}

  template <typename T>
  T& system() {
    return model.GetSystem<T>();
  }
  /// Adds an expected test action, which changes nothing, and makes it the current one.
  Entity expect(int32_t player, int32_t position = 0) {
    const Entity action = system<TestActionSystem>().CreateNewTestExpected(player);
    timeline.ModifyExpected({}, action, TimelineModificationType::Insert, position, false);
    return action;
  }
  /// Adds a done action with an answer.
  template <typename Answer>
  Entity done(int32_t player, const Answer& answer = {}) {
    const Entity action = expect(player);
    model.World().Put(action, answer);
    timeline.ModifyExpected(action, action, TimelineModificationType::Archive, 0, false);
    return action;
  }
  ActionStatus endTurn() { return EndTurn(model); }

  GameModel model;
  TimelineSystem& timeline;
};

TEST_F(Timeline, KnowsWhatAPlayerDidSinceHeDidSomethingElse) {
  done<SelectCardFromHandA>(1);
  const Entity oldTrade = done<TradeA>(1);
  done<SelectCardFromHandA>(2);
  const Entity foreign = done<TradeA>(2);
  const Entity newTrade = done<TradeA>(1);

  const auto trades = [&](int32_t player) {
    return timeline.GetAllDoneEntitiesOfTypeTillAnotherAction<TradeA, SelectCardFromHandA>(player);
  };
  EXPECT_THAT(trades(1), ElementsAre(newTrade, oldTrade)) << "another player's card does not end his turn";
  EXPECT_THAT(trades(-1), ElementsAre(newTrade, foreign));
  EXPECT_EQ((timeline.GetLastDoneActionWithComponentTillAnotherAction<TradeA, SelectCardFromHandA>(1)), newTrade);
  done<SelectCardFromHandA>(2);
  EXPECT_FALSE((timeline.GetLastDoneActionWithComponentTillAnotherAction<TradeA, SelectCardFromHandA>(1)))
      << "here anybody's card ends the search";
  EXPECT_EQ(timeline.GetLastDoneActionWithComponent<TradeA>(1), newTrade);
  EXPECT_EQ(timeline.GetDoneCountOfType<TradeA>(-1), 3);
}

TEST_F(Timeline, BeginsATurnWhereTheOneBeforeItEnded) {
  const int32_t player = model.GetCurrentPlayerId();
  done<ConfirmEndTurnA>((player + 2) % 3);
  const Entity beforeTheCard = done<TradeA>(player);
  const Entity card = done<SelectCardFromHandA>(player);
  const Entity afterTheCard = done<TradeA>(player);
  EXPECT_THAT(timeline.GetAllDoneEntitiesOfTurn(), ElementsAre(afterTheCard, card, beforeTheCard));
  EXPECT_THAT(timeline.GetAllDoneEntitiesUntilStartOfTurn(), ElementsAre(afterTheCard));
}

TEST_F(Timeline, CountsRoundsByTurnsWhereTheWorldHasNoCounter) {
  model.World().Destroy(model.World().First(engine::With<RoundCounter>()));
  EXPECT_EQ(timeline.GetRoundNumber(), 1);
  for (int turn = 0; turn < 3; ++turn) ASSERT_EQ(endTurn(), ActionStatus::OK);
  EXPECT_EQ(timeline.GetRoundNumber(), 2);
}

TEST_F(Timeline, AllowsUndoAboveTheNewestBarrier) {
  EXPECT_FALSE(timeline.CanUndo(1));
  model.World().Add<CantUndoTag>(done<TestA>(1));
  EXPECT_FALSE(timeline.CanUndo(1));
  model.World().Add<AutomaticActionTag>(done<TestA>(1));
  EXPECT_FALSE(timeline.CanUndo(1)) << "nobody chose that";
  done<TestA>(1);
  model.World().Add<AutomaticActionTag>(done<TestA>(1));
  EXPECT_TRUE(timeline.CanUndo(1));
  done<TestA>(2);
  EXPECT_FALSE(timeline.CanUndo(1));
  EXPECT_TRUE(timeline.CanUndo(-1));
}

TEST_F(Timeline, LetsEverybodyActInParallelTurns) {
  const int32_t player = model.GetCurrentPlayerId();
  auto& switches = system<SwitchParallelTurnsSystem>();
  const Entity open = switches.CreateSwitchCurrentTurnTypeExpected(player, TurnType::Parallel, true);
  const Entity close = switches.CreateSwitchCurrentTurnTypeExpected(player, TurnType::Series, true);
  model.World().Remove<CurrentActionTag>(timeline.GetFirstExpected());
  model.World().Add<CurrentActionTag>(open);
  const Entity a1 = expect(1), b1 = expect(1), a2 = expect(2);
  const Entity order[] = {open, a1, b1, a2, close};
  for (const Entity action : {a1, b1, a2}) timeline.RemoveSpecificExpected(action);
  for (int32_t i = 0; i < 5; ++i) {
    timeline.ModifyExpected({}, order[i], TimelineModificationType::Insert, i, false);
  }
  const auto current = [&] { return model.World().Entities(engine::With<CurrentActionTag>()); };

  ASSERT_EQ(model.MakeMove(SwitchParallelTurnsA{}, player), ActionStatus::OK);
  EXPECT_THAT(current(), testing::UnorderedElementsAre(a1, a2));
  ASSERT_EQ(model.MakeMove(TestA{}, 2), ActionStatus::OK);
  EXPECT_THAT(current(), ElementsAre(a1)) << "the end waits for everybody";
  ASSERT_EQ(model.MakeMove(TestA{}, 1), ActionStatus::OK);
  ASSERT_EQ(model.MakeMove(TestA{}, 1), ActionStatus::OK);
  EXPECT_THAT(current(), ElementsAre(close));
  ASSERT_EQ(model.MakeMove(SwitchParallelTurnsA{}, player), ActionStatus::OK);
  EXPECT_FALSE(system<GameDataSystem>().IsInParallelTurn());
}

TEST_F(Timeline, PutsTheChosenActionNextAndTakesItBack) {
  const int32_t player = model.GetCurrentPlayerId();
  auto& tests = system<TestActionSystem>();
  const std::vector<Entity> offered{tests.CreateNewTestExpected(player), tests.CreateNewTestExpected(player)};
  const Entity choice = system<SelectActionSystem>().CreateSelectActionExpected(
      model.World().Create<ResultEntityID>(), player, offered, PersonalityType::NoType);
  model.World().Remove<CurrentActionTag>(timeline.GetFirstExpected());
  model.World().Add<CurrentActionTag>(choice);
  timeline.ModifyExpected({}, choice, TimelineModificationType::Insert, 0, false);

  for (const int32_t wrong : {-1, 2}) {
    EXPECT_EQ(model.MakeMove(SelectActionA{wrong}, player), ActionStatus::ActionDoesNotExist);
  }
  ASSERT_EQ(model.MakeMove(SelectActionA{1}, player), ActionStatus::OK);
  EXPECT_EQ(timeline.GetFirstExpected(), offered[1]);
  ASSERT_TRUE(model.Undo(player));
  ASSERT_EQ(model.MakeMove(SelectActionA{0}, player), ActionStatus::OK);
  EXPECT_EQ(timeline.GetFirstExpected(), offered[0]);
  EXPECT_EQ(timeline.GetExpectedIndex(offered[1]), -1);
}

TEST_F(Timeline, MakesAnActionFinalOnceItsSecretIsSeen) {
  const Entity older = done<TestA>(1), newer = done<TestA>(1);
  for (const Entity action : {older, newer}) model.World().Add<PotentiallyCantUndoTag>(action);
  auto& secrets = system<SecretTagsSystem>();
  secrets.RevealSecretEntitiesAndMarkLastPotentiallyCantUndoActionAsCantUndo();
  EXPECT_FALSE(model.HasComponent<CantUndoTag>(newer)) << "there was no secret";

  const Entity card = model.World().Create<SecretEntityTag>();
  secrets.RevealSecretEntitiesAndMarkLastPotentiallyCantUndoActionAsCantUndo();
  EXPECT_FALSE(model.HasComponent<SecretEntityTag>(card));
  EXPECT_TRUE(model.HasComponent<CantUndoTag>(newer));
  EXPECT_FALSE(model.HasComponent<CantUndoTag>(older));
}

TEST_F(Timeline, EndsTheGameWhenEverybodyHadHisLastTurn) {
  auto& players = system<PlayersSystem>();
  ASSERT_EQ(endTurn(), ActionStatus::OK);
  // The second player in order triggers the end in his turn.
  const int32_t second = players.GetPlayerIdWithOrder(1);
  system<GameDataSystem>().SetLastTurn({}, true, second, false);
  for (const int32_t order : {1, 2, 0}) {
    EXPECT_FALSE(system<GameDataSystem>().IsGameEnded());
    EXPECT_EQ(model.GetCurrentPlayerId(), players.GetPlayerIdWithOrder(order));
    ASSERT_EQ(endTurn(), ActionStatus::OK);
  }
  ASSERT_EQ(model.MakeMove(TriggerEndGameA{}, 9999), ActionStatus::OK);
  EXPECT_TRUE(system<GameDataSystem>().IsGameEnded());
  EXPECT_TRUE(model.HasComponent<EndGameFlagE>(timeline.GetExpectedList().back()));
}

class OnlineTimeline : public Timeline {
protected:
  OnlineTimeline() : Timeline(data()) {}
  static NewGameData data() {
    NewGameData data = NewGame(3);
    data.GameNetworkMode = GameNetworkMode::Online;
    return data;
  }
};

TEST_F(OnlineTimeline, KeepsTheNewestTurnsAndCountsThemAll) {
  for (int turn = 0; turn < 25; ++turn) {
    ASSERT_EQ(endTurn(), ActionStatus::OK);
    EXPECT_LE(timeline.GetDoneCountOfType<ConfirmEndTurnA>(-1), 18);
  }
  EXPECT_EQ(timeline.GetDoneCount(), 25);
  EXPECT_EQ(timeline.GetTotalTurnsCount(), 25);
  EXPECT_EQ(timeline.GetRoundNumber(), 9);
}

class TeamTimeline : public Timeline {
protected:
  TeamTimeline() : Timeline(data()) {}
  static NewGameData data() {
    RulesDataContainer rules = PlainRules();
    rules.ruleVariantTeamPlay = RuleVariantTeamPlay::Enabled;
    NewGameData data = NewGame(4, MapName::Italy, rules);
    data.PlayersData[0].PlayerType = PlayerType::AIEasy;  // AI players get no hints.
    return data;
  }
};

TEST_F(TeamTimeline, HasOneTurnForBothPartners) {
  const int32_t player = model.GetCurrentPlayerId();
  const int32_t partner = system<PlayersSystem>().GetPartnersId(player);
  done<ConfirmEndTurnA>(system<PlayersSystem>().GetNextPlayerId(player));
  const Entity partnersTrade = done<TradeA>(partner);
  const Entity partnersEnd = done<ConfirmEndTurnA>(partner);
  const Entity trade = done<TradeA>(player);
  EXPECT_THAT(timeline.GetAllDoneEntitiesUntilStartOfTurn(), ElementsAre(trade, partnersEnd, partnersTrade));
}

TEST_F(TeamTimeline, HandsTheTurnToThePartnerFirst) {
  auto& players = system<PlayersSystem>();
  EXPECT_EQ(players.GetPartnersId(0), 1) << "neighbouring seats are a team";
  EXPECT_EQ(players.GetPartnersId(3), 2);
  ASSERT_EQ(model.MakeMove(TriggerSetupColonistInTeamPlayA{}, 9999), ActionStatus::OK);
  const int32_t first = players.GetPlayerIdWithOrder(0);
  system<PlayersOrderSystem>().PassCurentPlayerTag(timeline.GetFirstExpected(), first);

  std::vector<int32_t> turns;
  for (int turn = 0; turn < 4; ++turn) {
    ASSERT_EQ(endTurn(), ActionStatus::OK);
    const int32_t player = model.GetComponentData<PlayerID>(timeline.GetLastDoneAction(-1)).Value;
    turns.push_back(players.GetPlayerOrderWithId(player));
  }
  EXPECT_THAT(turns, ElementsAre(0, 2, 1, 3));
}

TEST(Partners, AtOneDeviceSeeTheCardsOfWhoActedLast) {
  RulesDataContainer rules = PlainRules();
  rules.ruleVariantTeamPlay = RuleVariantTeamPlay::Enabled;
  NewGameData data = NewGame(4, MapName::Italy, rules);
  data.PlayersData[1].PlayerType = PlayerType::Human;
  GameModel model(data, 7);
  ASSERT_EQ(model.MakeMove(TriggerSetupColonistInTeamPlayA{}, 9999), ActionStatus::OK);

  int32_t lastPerson = -1;
  for (int turn = 0; turn < 12; ++turn) {
    const int32_t player = model.GetCurrentPlayerId();
    if (!model.GetSystem<PlayersSystem>().IsPlayerAI(player)) lastPerson = player;
    if (lastPerson != -1) {
      EXPECT_EQ(model.GetLastHumanPlayerId(), lastPerson) << turn;
    }
    ASSERT_EQ(EndTurn(model), ActionStatus::OK) << turn;
  }
}

}  // namespace
