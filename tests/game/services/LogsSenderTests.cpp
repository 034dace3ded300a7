#include <gmock/gmock.h>

#include "engine/scene/Scene.h"
#include "game/foundation/SaveDataHandler_core.h"
#include "game/foundation/SavedGamesManager.h"
#include "game/services/LogsSender_core.h"
#include "tests/engine/storage/FailingDisk.h"
#include "tests/game/foundation/FakeGameModel.h"

using namespace game;

TEST(LogsSender, SaysThatNothingCanBeSentWithoutAServer) {
  const engine::TemporaryFolder folder;
  SaveDataHandler_core::SetInstance(std::make_unique<SaveDataHandler_core>(folder.Path()));
  SavedGamesManager::SetInstance(
      std::make_unique<SavedGamesManager>(SaveDataHandler_core::Instance(), FakeGameModel::Make));
  engine::Scene scene;
  auto& sender = scene.AddRoot("sender").Add<LogsSender_core>();
  std::vector<SendLogStatus_core> answers;
  const auto subscription = sender.OnLogSendOperationEnd.Subscribe(
      [&](SendLogStatus_core status, const auto&) { answers.push_back(status); });
  sender.SendLogToServer({.Message = "Salve", .Type = FeedbackType::Feedback, .SendsLastSave = true});
  EXPECT_THAT(answers, testing::ElementsAre(SendLogStatus_core::FAILED));
  SavedGamesManager::SetInstance(nullptr);
  SaveDataHandler_core::SetInstance(nullptr);
}
