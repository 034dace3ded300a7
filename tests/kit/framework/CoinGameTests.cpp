/*
 * Plays the coin game to test the general model beneath it, from single moves and their undo to
 * saved games, moves sent as text, the log and statistics. The tests perform answers as players
 * would and then compare coins, the owner of the turn and the ids on the timeline. A gift or a
 * skip that completes a turn is followed by the game's own action, so one call often leaves two
 * done elements, and undoing the last ones takes back both.
 */
#include <gmock/gmock.h>

#include "game/foundation/FreshSettings.h"
#include "game/foundation/JsonDictionary.h"
#include "kit/framework/model/GameLogHelper_core.h"
#include "kit/framework/records/MoveInfo_core.h"
#include "kit/framework/statistics/LocalAchievementsManager_core.h"
#include "kit/framework/statistics/LocalStatsManager_core.h"
#include "kit/framework/statistics/SavedInTimelineGetters.h"
#include "kit/framework/statistics/StatisticRules.h"
#include "kit/framework/statistics/Storages.h"
#include "tests/kit/framework/CoinGame.h"

using namespace game;
using testing::ElementsAre;

namespace {

constexpr auto Ok = ActionStatus_core::Ok;
constexpr auto Controller = LogicConsts_core::ControllerActionPlayerID;

// Equal lists of ids show that the same elements stand in the same order, whatever they contain.
std::vector<int32_t> idsOf(const DozezList_core<TimelineElement_core>& list) {
  std::vector<int32_t> ids;
  for (const auto& element : list) ids.push_back(element->Id);
  return ids;
}

// Each test starts with 10 coins for both players and a gift expected from player 0.
struct CoinGameTest : testing::Test {
  CoinGame game{NewGameData_core()};
};

}  // namespace

TEST_F(CoinGameTest, APlayerGivesAndTheGameGoesOnByItself) {
  // Player 1 is not expected yet, and 11 is more than player 0 has. Neither refusal changes
  // anything, as the next move shows.
  EXPECT_EQ(game.PerformAction(GiveCoinsPAD(1, 1)), ActionStatus_core::ActionNotExpected);
  EXPECT_EQ(game.PerformAction(GiveCoinsPAD(0, 11)), ActionStatus_core::UnknownError);
  EXPECT_EQ(game.PerformAction(GiveCoinsPAD(0, 4)), Ok);
  EXPECT_EQ(game.CoinsOf(1), 14);
  EXPECT_EQ(game.TurnOwnerPlayerId, 1);
  // The gift and the passing of the turn, which the game did by itself.
  EXPECT_EQ(game.AllLastDoneTimelineElements().size(), 2);

  // Player 1 gives all his coins. In the parallel round he has none, so the game waits only for player 0.
  EXPECT_EQ(game.PerformAction(GiveCoinsPAD(1, 14)), Ok);
  EXPECT_EQ(game.PerformAction(SkipPAD_Core(0)), Ok);
  EXPECT_EQ(game.Timeline->CurrentTurnType, TurnType_core::Parallel);
  EXPECT_EQ(game.PerformAction(GiveCoinsPAD(1, 1)), ActionStatus_core::NotAllConditionWereFullfilled);
  EXPECT_EQ(game.PerformAction(SkipPAD_Core(0)), Ok);
  EXPECT_EQ(game.Timeline->CurrentTurnType, TurnType_core::InSeries);
  // The game has answered in place of player 1, with a record that says why.
  EXPECT_TRUE(game.Timeline->GetLastDoneOfType<ConditionNotFullfilledPAD_Core>(1));
}

TEST_F(CoinGameTest, ARefusedUndoLeavesTheOrderOfWhatWasDone) {
  ASSERT_EQ(game.PerformAction(GiveCoinsPAD(0, 1)), Ok);
  ASSERT_EQ(game.PerformAction(GiveCoinsPAD(1, 1)), Ok);
  const auto done = idsOf(game.Timeline->DoneActions);
  // The mark belongs to the expected action, which the answer refers to. The passing of the turn
  // after it can still be undone.
  game.Timeline->GetLastDoneOfType<GiveCoinsPAD>(1)->EAD->CanBeUndo = UndoStateType_core::CanNotBeUndo;

  EXPECT_EQ(game.UndoAllLastDoneActions(), ActionStatus_core::UnknownError);
  EXPECT_EQ(game.UndoAction(Controller), Ok);
  EXPECT_EQ(game.UndoAction(1), ActionStatus_core::ActionCannotBeUndo);
  // Just the last passing of the turn is missing. The refused attempts before and after it have
  // neither removed nor reordered anything.
  EXPECT_EQ(idsOf(game.Timeline->DoneActions), std::vector(done.begin(), done.end() - 1));
  EXPECT_EQ(game.ForceUndoAction(1), Ok);
  // 10 coins and the one received. The coin that he gave is back, because the forced undo ignores
  // the mark.
  EXPECT_EQ(game.CoinsOf(1), 11);

  // A skipped action can always be undone. The actions after it keep their ids.
  ASSERT_EQ(game.PerformAction(SkipPAD_Core(1)), Ok);
  EXPECT_EQ(idsOf(game.Timeline->DoneActions), done);
  EXPECT_EQ(game.UndoAllLastDoneActions(), Ok);
}

TEST_F(CoinGameTest, AnAITakesOverASeatWhileAnotherPlayerIsExpected) {
  const auto expected = idsOf(game.Timeline->ExpectedActions);
  const ChangePlayerTypePAD_core change(1, PlayerType::AIHard);
  // The change is nobody's expected action. It is done in between, and player 0 is still the one
  // to move.
  ASSERT_EQ(game.PerformAction(change), Ok);
  EXPECT_EQ(game.GetPlayerType(1), PlayerType::AIHard);
  EXPECT_TRUE(game.IsGameSinglePlayer());
  EXPECT_EQ(game.GetFirstExpectedOwnerId(), 0);
  // A change to the type that the player already has is refused, and so is a seat beyond the ids 0
  // and 1.
  EXPECT_EQ(game.PerformAction(change), ActionStatus_core::PlayerIsAlreadyOfType);
  EXPECT_EQ(game.PerformAction(ChangePlayerTypePAD_core(2, PlayerType::AIHard)), ActionStatus_core::InvalidPlayerID);

  EXPECT_EQ(game.UndoAction(0), Ok);
  EXPECT_EQ(game.GetPlayerType(1), PlayerType::Human);
  // The undo also leaves no trace of the change among the expected actions.
  EXPECT_EQ(idsOf(game.Timeline->ExpectedActions), expected);

  // Even an unexpected change needs a current action on the timeline, so an empty list refuses it.
  game.Timeline->ExpectedActions.List.clear();
  EXPECT_EQ(game.PerformAction(change), ActionStatus_core::NoCurrentActionOnTimeline);
}

TEST_F(CoinGameTest, WhatDependsOnASkippedActionIsSkippedToo) {
  GiveCoinsEAD again(0);
  // This replaces the HasCoins condition from the constructor. The reference ties the second gift
  // to the first one, which is still expected.
  again.Components = {AutomationTypeComponent_core(AutomationType_core::DynamicAutomatic),
                      ReferencedTimelineElementID_core(game.GetFirstExpectedTimelineElement()->Id)};
  // Index 1 lies between the first gift and the passing of the turn.
  game.Timeline->InsertEAD(again, 1);
  EXPECT_EQ(game.PerformAction(SkipPAD_Core(0)), Ok);
  EXPECT_EQ(game.TurnOwnerPlayerId, 1);
  EXPECT_EQ(game.UndoAllLastDoneActions(), Ok);
  // When the first gift is made instead of skipped, the second one is still to be answered, so the
  // turn stays with player 0.
  EXPECT_EQ(game.PerformAction(GiveCoinsPAD(0, 1)), Ok);
  EXPECT_EQ(game.TurnOwnerPlayerId, 0);
}

namespace {

/// Adds an expected gift of coins if the only expected action is a virtual one, which stands for several others.
class OfferSystem : public ExpectedActionsSystem_core {
public:
  using ExpectedActionsSystem_core::ExpectedActionsSystem_core;
  // The result tells whether the list was changed. With the gift added the size is 2, so another
  // call adds nothing.
  Boolean_core UpdateExpectedActionsList(ExpectedActionsList& list) override {
    if (list.size() != 1 || list[0]->IsVirtual != IsExpectedVirtual_core::True) return Boolean_core::False;
    list.push_back(std::make_shared<GiveCoinsEAD>(list[0]->OwnerPlayerId));
    return Boolean_core::True;
  }
};

class GameWithOffers : public CoinGame {
public:
  using CoinGame::CoinGame;
  void initActionSystems() override {
    CoinGame::initActionSystems();
    // The system only offers actions and performs none, so it has no partner.
    actionSystems->AddActionsSystems(std::make_unique<OfferSystem>(*this), nullptr);
  }
};

}  // namespace

TEST(GameWithOffersTest, AnAnswerToOneOfSeveralActionsRemembersWhichItWas) {
  GameWithOffers game{NewGameData_core()};
  // The constructor of CoinGame has set up the systems before this class existed, without the
  // override above. This call sets them up again, now with OfferSystem.
  game.InitializeAfterLoadFromSave();
  auto& several = *game.GetFirstExpected();
  several.IsVirtual = IsExpectedVirtual_core::True;
  const auto offered = game.GenerateExpectedActionsList(0);
  // OfferSystem has left the virtual action and the gift in the list, but only the concrete one is
  // offered.
  ASSERT_EQ(offered.size(), 1);
  EXPECT_EQ(offered[0]->IsVirtual, IsExpectedVirtual_core::False);

  EXPECT_EQ(game.PerformAction(GiveCoinsPAD(0, 2)), Ok);
  // The virtual action stays the one that was answered. The choice is attached to it as a
  // component, which the undo removes again.
  EXPECT_EQ(*several.GetFirstComponentOfType<ConcreteExpected_core>()->Expected, *offered[0]);
  EXPECT_EQ(game.UndoAllLastDoneActions(), Ok);
  EXPECT_FALSE(several.HasComponentOfType<ConcreteExpected_core>());
}

TEST_F(CoinGameTest, AMoveTravelsAsTextAndNamesOnlyWhatTheGameKnows) {
  MoveInfo_core move{.PlayerID = 0, .Actions = {GiveCoinsPAD(0, 3)}};
  const auto text = SerializeToString(move);
  const auto received = DeserializeMove(text, game.Records());
  EXPECT_EQ(*received.Actions.front(), *move.Actions.front());
  // Records are compared by their contents and not only by their class.
  EXPECT_FALSE(*received.Actions.front() == GiveCoinsPAD(0, 4));
  EXPECT_EQ(game.PerformAction(*received.Actions.front()), Ok);

  // The same text can't be read with the general records alone, because GiveCoinsPAD is not among
  // them.
  EXPECT_ANY_THROW(DeserializeMove(text, GameModel_core::KnownRecords()));
  EXPECT_ANY_THROW(DeserializeMove(text.substr(0, text.size() - 8), game.Records()));
  // A record that is no answer is refused in a list of answers.
  engine::ByteWriter other;
  WriteValue(other, std::vector<Owned<ExpectedActionData_core>>{NextTurnEAD()});
  RecordReader in(other.Bytes, game.Records());
  std::vector<Owned<PerformedActionData_core>> answers;
  EXPECT_THROW(ReadValue(in, answers), engine::BytesError);
}

TEST_F(CoinGameTest, TheLogSaysWhatWasDone) {
  ASSERT_EQ(game.PerformAction(GiveCoinsPAD(0, 3)), Ok);
  const GameLogHelper_core log(game);
  constexpr bool IncludesResults = true, IgnoresLists = true;
  // With lists ignored, Components shows just its type, although the expected gift holds a
  // condition. No results follow, since they belong to the passing of the turn and not to the
  // gift.
  EXPECT_EQ(log.GetTimelineElementDescription(*game.Timeline->DoneActions[0], IncludesResults, IgnoresLists, 5),
            "Expected: GiveCoinsEAD{List<Component_core> Components: List<Component_core>, int OwnerPlayerId: 0, "
            "SkipStateType_core CanBeSkipped: CanBeSkipped, UndoStateType_core CanBeUndo: CanBeUndo, "
            "IsExpectedVirtual_core IsVirtual: False}\n"
            "Performed: GiveCoinsPAD{List<Component_core> Components: List<Component_core>, int OwnerPlayerId: 0, "
            "int Coins: 3}");
}

namespace {

// The number of CoinsGiven is also part of the key S_1 in the settings, which the last test writes
// to.
enum Statistic { CoinsGiven = 1, Generosity };
constexpr int32_t Benefactor = 7;

struct CoinsGivenChecker : IStatsChecker_core {
  std::vector<StatChange_core> GetStatsChanges(const GameModel_core&, const TimelineElement_core& done,
                                               int32_t localPlayerId) override {
    // A skip, a passed turn or an element without an answer gives null here and changes no
    // statistic.
    const auto* given = dynamic_cast<const GiveCoinsPAD*>(done.PAD.get());
    if (!given || given->OwnerPlayerId != localPlayerId) return {};
    return {{CoinsGiven, localPlayerId, static_cast<float>(given->Coins)}};
  }
};

/// Gives half a point for each coin.
struct GenerosityRule : IStatisticDependentOnOtherStatsistics_core {
  std::vector<int32_t> GetDependencies() const override { return {CoinsGiven}; }
  float GetStaisticValueChange(float, float change) const override { return change / 2; }
};

}  // namespace

TEST_F(CoinGameTest, CoinsThatWereGivenAreCountedUnlessTheyAreTakenBack) {
  // The storages keep their values in the settings, so fresh ones prevent earlier values from
  // being added.
  const FreshSettings settings;
  CoinsGivenChecker checker;
  SavedStatsInTimelineGetter_core getter;
  SaveDataHandlerStatsStorage_core values;
  SaveDataHandlerAchievementsStorage_core unlocked;
  const GenerosityRule generosity;
  const DependentStatsManager_core dependent({{Generosity, &generosity}});
  // Generosity unlocks the achievement at 2.5 points, which 5 coins reach exactly.
  const AchievementsRelatedToStatsManager_core thresholds({{Generosity, {Benefactor}}}, {{Benefactor, 2.5f}});
  LocalAchievementsManager_core achievements(nullptr, nullptr, unlocked, &thresholds);
  LocalStatsManager_core statistics({.Checker = &checker,
                                     .Getter = &getter,
                                     .Storage = &values,
                                     .DependentStats = &dependent,
                                     .SlaveReceivers = {&achievements}});
  std::vector<int32_t> announced;
  const auto listening = achievements.OnAchievementUnlocked.Subscribe(
      [&](const AchievementState_core& state) { announced.push_back(state.achievementId); });

  const auto give = [&](int32_t coins) {
    EXPECT_EQ(game.PerformAction(GiveCoinsPAD(0, coins)), Ok);
    // The front element is the gift, with the passing of the turn behind it. AddComponents() only
    // attaches the changes to it; they are counted later.
    statistics.AddComponents(game, *game.AllLastDoneTimelineElements().front(), 0);
  };
  give(4);
  // The attached changes go with the undone gift, so its 4 coins are missing from the sums below.
  EXPECT_EQ(game.UndoAllLastDoneActions(), Ok);
  give(5);
  // The changes of the statistics are stored in the saved game.
  CoinGame loaded(FromJsonToDictionary(FromDictionaryToJson(game.toDict())));
  loaded.InitializeAfterLoadFromSave();
  // Only now are the statistics counted, from what the loaded game brought along: 5 coins and 5 /
  // 2 = 2.5 points, which the achievements receive in turn.
  statistics.ChangeStatsBasedOnComponentsInGameModel(loaded, *loaded.AllLastDoneTimelineElements().front(), 0);
  EXPECT_EQ(values.GetStatValue(CoinsGiven), 5);
  EXPECT_EQ(values.GetStatValue(Generosity), 2.5f);
  // It is already unlocked, so it must not be announced a second time.
  achievements.UnlockAchievement(Benefactor);
  EXPECT_THAT(announced, ElementsAre(Benefactor));

  // A value that was written into the settings directly doesn't count.
  SaveDataHandler_core::Instance().SetFloat("S_1", 1000);
  // Not even the earlier 5 is left: a value that the storage did not write itself is read as 0.
  EXPECT_EQ(values.GetStatValue(CoinsGiven), 0);
}
