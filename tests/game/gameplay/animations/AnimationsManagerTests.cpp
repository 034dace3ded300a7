#include <gtest/gtest.h>

#include "engine/scene/Scene.h"
#include "engine/storage/Log.h"
#include "game/foundation/FreshSettings.h"
#include "game/foundation/GlobalPrefs_core.h"
#include "game/gameplay/animations/AnimationsManager.h"
#include "game/gameplay/controller/GameplayHelper.h"
#include "game/gameplay/controller/ViewControllersManager.h"
#include "game/gameplay/controller/panels/IPlayersCardsPanel.h"
#include "game/rules/model/State.h"
#include "tests/game/rules/Games.h"

namespace {

using namespace game;

/// Records the cards that are shown. Their animations never end.
struct Cards : engine::Component, IPlayersCardsPanel::StandIn {
  engine::Ticket PlayAICard(Entity card, PersonalityType) override {
    Played.push_back(card);
    return engine::Ticket::Open();
  }
  std::vector<Entity> Played;
};

struct AnimationsOfMoves : testing::Test {
  AnimationsOfMoves() {
    scene.AddRoot("Game", [this](engine::Node& root) {
      GameplayHelper::CreateGameplayHelper(*model, root.Add<ViewControllersManager>());
      cards = &root.Add<Cards>();
      manager = &root.Add<AnimationsManager>();
    });
    manager->Setup(*model);
    scene.RunFrame(0.1);
  }

  /// Plays a card of the player whose turn it is.
  ActionInfo playCard() {
    ActionInfo choice(model->GetExpectedPlayerId());
    choice.ComponentDataList.push_back(engine::Record::Of(SelectCardFromHandA()));
    EXPECT_EQ(model->MakeMove(choice), ActionStatus::OK);
    const auto offered = model->GetBetterList<SelectCardFromListE>(model->GetExpected(-1));
    ActionInfo card(choice.PlayerID);
    card.ComponentDataList.push_back(engine::Record::Of(SelectCardFromListA{offered.front().Card}));
    EXPECT_EQ(model->MakeMove(card), ActionStatus::OK);
    return card;
  }

  const FreshSettings settings;
  std::unique_ptr<GameModel> model = GameOnBoard(NewGame(2, MapName::Italy));
  engine::Scene scene;
  Cards* cards = nullptr;
  AnimationsManager* manager = nullptr;
};

TEST_F(AnimationsOfMoves, EndOnceHoweverTheyEnd) {
  auto first = manager->Completion();
  EXPECT_TRUE(manager->IsAnimating());
  manager->AbortAllAnimations();
  EXPECT_FALSE(manager->IsAnimating());
  auto second = manager->Completion();
  first();
  EXPECT_TRUE(manager->IsAnimating()) << "one that was aborted ends no other one";
  second = {};
  EXPECT_FALSE(manager->IsAnimating()) << "nobody is left who could end it";
}

TEST_F(AnimationsOfMoves, AreShownOfOpponentsAndInReplaysUnlessThePlayerIsInAHurry) {
  const ActionInfo card = playCard();
  const auto isShown = [&](bool isReplay) {
    cards->Played.clear();
    manager->ActionIntoAnimationCheckout(card, isReplay, {card}, 0);
    manager->AbortAllAnimations();
    return !cards->Played.empty();
  };
  const int32_t seat = card.PlayerID;
  const auto setType = [&](PlayerType type) {
    model->World().Set(model->GetPlayerEntityWithID(seat), PlayerTypeComponent{type});
  };
  auto& isInAHurry = GlobalPrefs_core::Instance().SkipOppnentsAnimations;

  setType(PlayerType::Human);
  EXPECT_FALSE(isShown(false)) << "he did it himself";
  EXPECT_TRUE(isShown(true));
  setType(PlayerType::AIEasy);
  EXPECT_TRUE(isShown(false));
  isInAHurry.Set(true);
  EXPECT_FALSE(isShown(false));
  EXPECT_TRUE(isShown(true)) << "he asked for the replay";
}

TEST_F(AnimationsOfMoves, AreAsFastAsThePlayerWants) {
  GlobalPrefs_core::Instance().AnimationTimeScale.Set(2);
  const ActionInfo card = playCard();
  manager->ActionIntoAnimationCheckout(card, true, {card}, 0);
  manager->AbortAllAnimations();
  const auto wait = [](double seconds) -> engine::Routine { co_await engine::Seconds(seconds); };
  manager->Play(wait(1));
  const auto untilEnd = [&] {
    int tenths = 0;
    for (; manager->IsAnimating(); ++tenths) scene.RunFrame(0.1);
    scene.RunFrame(0.1);
    return tenths;
  };
  EXPECT_EQ(untilEnd(), 5);
  ActionInfo end(card.PlayerID);
  end.ComponentDataList.push_back(engine::Record::Of(ConfirmEndTurnA()));
  manager->ActionIntoAnimationCheckout(end, true, {end}, 0);
  manager->Play(wait(1));
  EXPECT_EQ(untilEnd(), 10) << "the next turn is no part of it";
}

TEST_F(AnimationsOfMoves, HoldUpNobodyForLong) {
  const ActionInfo card = playCard();
  engine::LogCapture log;
  manager->ActionIntoAnimationCheckout(card, true, {card}, 0);
  for (int second = 0; second < 6; ++second) scene.RunFrame(1);
  EXPECT_TRUE(manager->IsAnimating());
  EXPECT_TRUE(log.Errors().empty());
  for (int second = 0; second < 2; ++second) scene.RunFrame(1);
  EXPECT_FALSE(manager->IsAnimating());
  EXPECT_EQ(log.Errors().size(), 1u);
}

}  // namespace
