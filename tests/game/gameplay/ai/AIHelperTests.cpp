#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/scene/Scene.h"
#include "engine/storage/Log.h"
#include "game/gameplay/ai/AIHelper.h"
#include "game/rules/board/CitiesSystem.h"
#include "game/rules/board/ProvincesSystem.h"
#include "game/rules/model/State.h"
#include "tests/game/rules/Games.h"

namespace {

using namespace game;

class AIHelpers : public testing::Test {
protected:
  ~AIHelpers() override { GameModel::CleanInstance(); }

  void Start(MapName map, GameModeType mode) {
    NewGameData data = NewGame(2, map);
    data.GameModeType = mode;
    game = GameOnBoard(data, GameModel::TutorialSeed);
    game->SetThisInstanceAsCurrent();
    helper = &scene.AddRoot("Controller").Add<AIHelper>();
    subscription = helper->OnAIPlayerTurnCalculationReady.Subscribe(
        [this](int32_t player, const MoveInfo& move) { answers.emplace_back(player, move); });
  }
  void WaitForAnswer() {
    while (helper->AiThreadRunning()) scene.RunFrame(0.016);
  }

  std::unique_ptr<GameModel> game;
  engine::Scene scene;
  AIHelper* helper = nullptr;
  engine::Subscription subscription;
  std::vector<std::pair<int32_t, MoveInfo>> answers;
};

TEST_F(AIHelpers, AnswerOnceOnTheMainThread) {
  Start(MapName::Italy, GameModeType::SingleGame);
  const int32_t player = game->GetExpectedPlayerId();
  helper->RequestMoveInfoForPlayer(player);
  helper->RequestMoveInfoForPlayer(player);
  EXPECT_TRUE(answers.empty());
  WaitForAnswer();
  ASSERT_EQ(answers.size(), 1u);
  EXPECT_EQ(answers[0].first, player);
  // The move holds the ids that other devices need to make it.
  EXPECT_FALSE(answers[0].second.Map.empty());
  for (const ActionInfo& action : answers[0].second.Actions) {
    EXPECT_EQ(game->MakeMove(action), ActionStatus::OK);
  }
}

TEST_F(AIHelpers, MayDisappearWhileTheyThink) {
  Start(MapName::Italy, GameModeType::SingleGame);
  helper->RequestMoveInfoForPlayer(game->GetExpectedPlayerId());
  helper->GetNode().Destroy();
  game.reset();
  GameModel::CleanInstance();
  scene.RunFrame(0.016);
  EXPECT_TRUE(answers.empty());
}

TEST_F(AIHelpers, PlayTheirScriptInTheTutorial) {
  engine::LogCapture log;
  Start(MapName::DivoziduRevorav, GameModeType::Tutorial);
  GameModel& model = (*game);
  const auto& provinces = model.GetSystem<ProvincesSystem>();
  std::vector<std::string> harvested;
  for (int turn = 0; turn < 6; ++turn) {
    const int32_t player = model.GetExpectedPlayerId();
    if (player == 0) {
      ASSERT_EQ(EndTurn(model), ActionStatus::OK);
      continue;
    }
    answers.clear();
    helper->RequestMoveInfoForPlayer(player);
    WaitForAnswer();
    for (const ActionInfo& action : answers.at(0).second.Actions) ASSERT_EQ(model.MakeMove(action), ActionStatus::OK);
  }
  for (const Entity province : provinces.GetAllNotActiveProvinces()) {
    harvested.emplace_back(model.GetComponentData<Name>(province).Value.View());
  }
  const auto houses = model.GetSystem<CitiesSystem>().GetAllCitiesWithHouseOfPlayer(1);
  ASSERT_EQ(houses.size(), 1u);
  EXPECT_EQ(model.GetComponentData<Name>(houses[0]).Value.View(), "NOVARIA");
  EXPECT_THAT(harvested, testing::UnorderedElementsAre("ITALIA", "HISPANIA"));
  EXPECT_EQ(log.Errors(), std::vector<std::string>());
}

}  // namespace
