/*
 * Follows a reported game from the server into the slot kept for feedback saves, from where
 * SavedGamesManager opens it like any other. A fake client supplies the answers, and frames of the
 * scene let the downloader move on between request and answer.
 */
#include <gmock/gmock.h>

#include "engine/scene/Scene.h"
#include "engine/storage/Log.h"
#include "game/foundation/SaveDataHandler_core.h"
#include "game/foundation/SavedGamesManager.h"
#include "game/services/web/FeedbackSaveDownloader.h"
#include "tests/engine/network/FakeHttpClient.h"
#include "tests/engine/storage/FailingDisk.h"
#include "tests/game/foundation/FakeGameModel.h"

using namespace game;

TEST(FeedbackSaveDownloader, OpensTheGameOfAReportLikeASavedOne) {
  const engine::TemporaryFolder folder;
  SaveDataHandler_core::SetInstance(std::make_unique<SaveDataHandler_core>(folder.Path()));
  SavedGamesManager games(SaveDataHandler_core::Instance(), FakeGameModel::Make);
  engine::FakeHttpClient http;
  engine::Scene scene;
  auto& downloader = scene.AddRoot("FeedbackSaveDownloader").Add<FeedbackSaveDownloader>();
  downloader.Http = &http;
  int downloaded = 0;
  const auto subscription = downloader.OnFeedbackSaveDownloaded.Subscribe([&] { ++downloaded; });
  const engine::LogCapture log;

  const auto text = SavedGamesManager::GetStringFromGameModel(FakeGameModel("reported", 12));
  // A refusal and a blank body must leave no save behind, which the check at the top of the next
  // round confirms. The last answer alone counts as a download.
  for (const auto& response : {engine::HttpResponse{404, "not found", "the server answered 404"},
                               engine::HttpResponse{200, " \r\n", ""}, engine::HttpResponse{200, text, ""}}) {
    EXPECT_FALSE(downloader.FeedbackSaveExists());
    // The slash and the space have to be escaped, or the id would change the path of the address.
    // The second call comes while the first is still under way and is dropped, so six calls make
    // three requests.
    downloader.DownloadFeedbackSave("12/../a b");
    downloader.DownloadFeedbackSave("ignored");
    scene.RunFrame(0);
    http.Answer(response);
    scene.RunFrame(0);
  }
  EXPECT_EQ(http.Requests.size(), 3U);
  EXPECT_THAT(http.Requests[0].Url, testing::MatchesRegex(".*/report/[a-z0-9]+/tolvarine/12%2F..%2Fa%20b"));
  EXPECT_EQ(downloaded, 1);

  // Marks slot 1 as open first, so that the -1 below can come from nothing but loading the
  // feedback save.
  games.SetCurrendOpenedId(1);
  const auto model = games.GetLocalSavedGameModel(SavedGamesManager::FeedbackSaveSlotId);
  EXPECT_EQ(model->GameName(), "reported");
  EXPECT_EQ(games.CurrentOpenedGameId(), -1) << "the next save takes a slot of its own";
  SaveDataHandler_core::SetInstance(nullptr);
}
