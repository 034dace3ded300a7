#include <gtest/gtest.h>

#include <random>

#include "engine/scene/Scene.h"
#include "game/foundation/JsonDictionary.h"
#include "kit/chapters/TutorialController_core.h"
#include "kit/chapters/TutorialID_core.h"
#include "tests/kit/framework/CoinGame.h"

using namespace game;

namespace {

constexpr auto Ok = ActionStatus_core::Ok;
constexpr auto Controller = LogicConsts_core::ControllerActionPlayerID;

/// The tutorial of the coin game.
class CoinTutorial : public TutorialController_core {
public:
  CoinGame* Game = nullptr;

protected:
  ActionStatus_core performAutomaticActionOnGameplayController(const PerformedActionData_core& pad,
                                                               PerformType_Core performType) override {
    return Game->PerformAction(pad, performType);
  }
  void UndoInGameplay() override { Game->UndoAllLastDoneActions(); }
  void refreshViews() override {}
};

/// An element of the screen that the tutorial can switch on and off.
class Light : public ATutorialVisualElement_core {
public:
  bool IsOn = false;
  void Enable(bool) override { IsOn = true; }
  void Disable(bool) override { IsOn = false; }
};

/// A coin game that begins as a tutorial.
struct PlayedTutorial {
  engine::Scene scene;
  CoinGame game{[] {
    NewGameData_core data;
    data.TutorialData = {TutorialMode::Enabled, 1, 1};
    return data;
  }()};
  CoinTutorial& tutorial = scene.AddRoot("tutorial").Add<CoinTutorial>();
  Light& light = addLight();

  explicit PlayedTutorial(std::initializer_list<int16_t> chapters) {
    tutorial.Game = &game;
    for (const int16_t number : chapters) tutorial.tutorialChapters.push_back(chapter(number));
    tutorial.InitializeTutorial(game);
  }

  Light& addLight() {
    Light* made = nullptr;
    scene.AddRoot("light", [&](engine::Node& node) {
      made = &node.Add<Light>();
      auto& name = node.Add<TutorialIDCreatorConst_core>();
      name.tutorialID = "purse";
      node.Add<TutorialID_core>().Setup(*made, name);
    });
    return *made;
  }

  /// A chapter of three steps: the light goes on, player 0 has to click on the purse, and the light goes off.
  static ScriptableTutorialChapter_core chapter(int16_t number) {
    auto on = std::make_shared<ScriptableTutorialEnableElement_core>();
    on->Name = "light on";
    on->ObjectToEnableID = "purse";
    auto click = std::make_shared<ScriptableTutorialClickVisualElement_core>();
    click->Name = "click on the purse";
    click->visualElementId = "purse";
    auto off = std::make_shared<ScriptableTutorialDisableElement_core>();
    off->Name = "light off";
    off->ObjectToDisableID = "purse";
    return {1, number, {on, click, off}};
  }
};

/// Returns the state of a game as bytes, to compare it with another one. The counter of the timeline's ids is left out,
/// because the ids of the next actions show it. In a parallel turn the expected actions are sorted, since an undo may
/// change their order.
std::string stateOf(const CoinGame& game) {
  for (const int32_t player : {0, 1, Controller}) game.GenerateExpectedActionsList(player);
  Timeline_core timeline = *game.Timeline;
  if (timeline.CurrentTurnType == TurnType_core::Parallel) {
    auto& list = timeline.ExpectedActions.List;
    const auto end =
        list.begin() + timeline.GetIndexOfFistEADOfType<ChangeCurrentTurnTypeEAD_core>(Timeline_core::AnyPlayer);
    std::sort(list.begin(), end, [](auto& left, auto& right) { return left->Id < right->Id; });
  }
  for (int i = 0; i < 3; ++i) timeline.AddEAD(NextTurnEAD());
  engine::ByteWriter out;
  WriteValue(out, timeline.ExpectedActions);
  WriteValue(out, timeline.DoneActions);
  WriteValue(out, timeline.CurrentTurnType);
  WriteValue(out, game.Players);
  WriteValue(out, game.TurnOwnerPlayerId);
  WriteValue(out, game.CurrentRoundNumber());
  return out.Bytes;
}

CoinGame savedAndLoaded(const CoinGame& game) {
  return CoinGame(FromJsonToDictionary(FromDictionaryToJson(game.toDict())));
}

}  // namespace

TEST(CoinTutorialTest, AChapterLeadsThroughItsStepsAndToTheNextOne) {
  PlayedTutorial played{1, 2};
  auto& [scene, game, tutorial, light] = played;
  EXPECT_EQ(tutorial.CanBeUndone(), Boolean_core::False);

  for (const int16_t number : {1, 2}) {
    // The link to the second chapter is a step as well.
    if (number == 2) {
      EXPECT_EQ(tutorial.PerformAutomaticAction(false), Ok);
    }
    EXPECT_EQ(game.TutorialData->Chapter, number);
    EXPECT_EQ(tutorial.PerformAutomaticAction(false), Ok);
    EXPECT_TRUE(light.IsOn);
    // The click isn't done automatically, and a click on another element is refused.
    EXPECT_EQ(tutorial.PerformAutomaticAction(false), ActionStatus_core::Unknown);
    EXPECT_EQ(game.PerformAction(TutorialClickVisualElementPAD_core(0, "hat")), ActionStatus_core::UnknownError);
    EXPECT_EQ(tutorial.PerformNextAction(PerformType_Core::Manually), Ok);
    EXPECT_EQ(tutorial.CanBeUndone(), Boolean_core::True);
    EXPECT_EQ(tutorial.PerformAutomaticAction(false), Ok);
    EXPECT_FALSE(light.IsOn);

    const TimelineElement_core last = *game.Timeline->GetLastDoneTimelineElement();
    EXPECT_EQ(game.UndoAction(Controller), Ok);
    tutorial.OnTutorialUndo(last);
    EXPECT_TRUE(light.IsOn);
    EXPECT_EQ(tutorial.PerformAutomaticAction(false), Ok);
  }
  // The last chapter has ended. The game goes on without the tutorial.
  EXPECT_EQ(tutorial.PerformAutomaticAction(false), ActionStatus_core::UnknownError);
  EXPECT_EQ(tutorial.PerformNextAction(PerformType_Core::Manually), ActionStatus_core::UnknownError);
  EXPECT_EQ(game.PerformAction(GiveCoinsPAD(0, 1)), Ok);
}

TEST(CoinTutorialTest, AnEarlierChapterIsDoneInOneGo) {
  PlayedTutorial played{1, 3};
  auto& [scene, game, tutorial, light] = played;
  const int32_t next = game.GetFirstExpectedTimelineElement()->Id;
  tutorial.LoadChapterAndPerformAutomaticActions(1, 3);
  EXPECT_EQ(game.Timeline->DoneActions.Count(), 3);
  EXPECT_EQ(game.GetFirstExpectedTimelineElement()->Id, next);
  EXPECT_EQ(game.TutorialData->Chapter, 1);
}

TEST(CoinTutorialTest, ASavedTutorialGoesOnAndACopyIsNone) {
  PlayedTutorial played{1};
  EXPECT_EQ(played.tutorial.PerformAutomaticAction(false), Ok);
  const TutorialClickVisualElementPAD_core click(0, "purse");
  CoinGame copy = played.game;
  copy.InitializeAfterLoadFromSave();
  EXPECT_EQ(copy.PerformAction(click), ActionStatus_core::ActionNotExpected);
  CoinGame loaded = savedAndLoaded(played.game);
  loaded.InitializeAfterLoadFromSave();
  EXPECT_EQ(loaded.PerformAction(click), Ok);
}

TEST(CoinTutorialTest, TenThousandTurnsWithUndoCopiesAndAChapterInBetween) {
  constexpr int Games = 500;
  constexpr int Turns = 20;
  std::mt19937 random(7);
  const auto chance = [&](int oneOf) { return random() % oneOf == 0; };
  int undone = 0;
  for (int played = 0; played < Games; ++played) {
    // The first chapter has no link to the next one, which is loaded in the middle of the game.
    PlayedTutorial here{1, 3};
    auto& [scene, game, tutorial, light] = here;
    std::vector<std::string> past;
    for (int turn = 0; turn < Turns;) {
      SCOPED_TRACE(fmt::format("game {}, turn {}", played, turn));
      if (turn == Turns / 2 && game.TutorialData->Chapter == 1) {
        tutorial.LoadNextChapter(1, 3);
        past.clear();  // No undo takes a chapter away.
      }
      while (tutorial.GetCurrentExpectedExecutionType() == TutorialElementExecutionType::Automatic) {
        ASSERT_EQ(tutorial.PerformAutomaticAction(false), Ok);
      }
      const auto before = stateOf(game);

      if (!past.empty() && chance(3)) {
        ASSERT_EQ(game.UndoAllLastDoneActions(), Ok);
        ASSERT_EQ(stateOf(game), past.back());
        past.pop_back();
        ++undone;
        continue;
      }
      past.push_back(before);
      if (tutorial.GetCurrentExpectedExecutionType() == TutorialElementExecutionType::Custom) {
        ASSERT_EQ(tutorial.PerformNextAction(PerformType_Core::Manually), Ok);
        continue;
      }

      ++turn;
      int32_t player = game.GetFirstExpectedOwnerId();
      if (game.GetExpected(1 - player) && chance(2)) player = 1 - player;
      Owned<PerformedActionData_core> move = SkipPAD_Core(player);
      if (game.CoinsOf(player) > 0 && !chance(5)) move = GiveCoinsPAD(player, 1 + random() % game.CoinsOf(player));

      std::vector<CoinGame> others;
      if (chance(10)) {
        others.push_back(game);
        others.push_back(savedAndLoaded(game));
        for (auto& other : others) {
          other.InitializeAfterLoadFromSave();
          ASSERT_EQ(other.PerformAction(*move), Ok);
        }
        ASSERT_EQ(stateOf(game), before) << "what happens in a copy reaches the game";
      }
      ASSERT_EQ(game.PerformAction(*move), Ok);
      for (const auto& other : others) ASSERT_EQ(stateOf(other), stateOf(game));
      ASSERT_EQ(game.CoinsOf(0) + game.CoinsOf(1), 20);
    }
  }
  EXPECT_GT(undone, Games * Turns / 5);
}
