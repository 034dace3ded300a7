/*
 * Tests that moves of AI players are searched for before anybody asks for them, and that a
 * repeated error is queued once for sending. Foresight computes a move at once but keeps it until
 * Finish hands it over, so the test decides when a search ends. The finished move waits in the
 * helper until it is requested; the subscriber then plays it and reports it with NotifyOnMadeMove.
 */
#include <gmock/gmock.h>

#include <stdexcept>

#include "engine/scene/Scene.h"
#include "engine/storage/Log.h"
#include "kit/ai/AIHelperLogSender_core.h"
#include "kit/ai/AIHelperWithEarlyCalculations_core.h"
#include "tests/game/rules/Games.h"

namespace {

using namespace game;
using testing::ElementsAre;

class Foresight : public AIHelperWithEarlyCalculations_core {
public:
  /// Ends the requested search.
  void Finish() {
    ASSERT_TRUE(AiThreadRunning());
    // The move is taken out of found before the call, because the call can start the next player's
    // search, which writes found again.
    invokeOnAIPlayerTurnCalculationReady(std::exchange(found, {}));
  }
  std::vector<int32_t> Asked;

protected:
  void requestMoveForPlayer(int32_t playerId, const GameModel& game) override {
    Asked.push_back(playerId);
    found = ai::AIMoveCalculation(game, playerId).Run(false).Move;
  }

private:
  MoveInfo found;
};

TEST(EarlyMoves, AreReadyWhenSomebodyAsks) {
  const auto game = GameOnBoard(NewGame(3));
  game->SetThisInstanceAsCurrent();
  engine::Scene scene;
  auto& helper = scene.AddRoot("Controller").Add<Foresight>();
  std::vector<int32_t> answered;
  const auto subscription = helper.OnAIPlayerTurnCalculationReady.Subscribe([&](int32_t player, const MoveInfo& move) {
    answered.push_back(player);
    EXPECT_FALSE(move.Actions.empty());
    for (const ActionInfo& action : move.Actions) {
      EXPECT_EQ(game->MakeMove(action), ActionStatus::OK);
      helper.NotifyOnMadeMove(*game);
    }
  });
  const auto ask = [&] {
    helper.RequestMoveInfoForPlayer(game->GetExpectedPlayerId());
    scene.RunFrame(0.016);
  };

  while (game->GetExpectedPlayerId() != 0) {
    ask();
    if (helper.AiThreadRunning()) helper.Finish();
  }
  helper.Asked.clear();
  answered.clear();
  ASSERT_EQ(EndTurn(*game), ActionStatus::OK);
  helper.NotifyOnMadeMove(*game);
  helper.Finish();
  // This succeeds only if the call before started the search for player 2, although player 1's
  // move isn't played in the game yet.
  helper.Finish();
  EXPECT_FALSE(helper.AiThreadRunning()) << "it is a person's turn then";
  EXPECT_THAT(helper.Asked, ElementsAre(1, 2));
  EXPECT_THAT(answered, ElementsAre());
  ask();
  ask();
  EXPECT_THAT(helper.Asked, ElementsAre(1, 2));
  EXPECT_THAT(answered, ElementsAre(1, 2));
  GameModel::CleanInstance();
}

TEST(AIErrors, AreSentOnce) {
  engine::LogCapture log;
  AIHelperLogSender_core errors;
  errors.LogAIError(std::runtime_error("lost"));
  errors.LogAIError(std::runtime_error("lost"));
  EXPECT_THAT(errors.UnsentErrors(), ElementsAre(testing::HasSubstr("lost")));
  errors.OnAutologSent();
  errors.LogAIError(std::runtime_error("lost"));
  EXPECT_FALSE(errors.ShouldAutologBeSent());
  // Repeats are kept out of the list to send, even after it was sent, but all three calls reach
  // the log.
  EXPECT_EQ(log.Errors().size(), 3u);
}

}  // namespace
