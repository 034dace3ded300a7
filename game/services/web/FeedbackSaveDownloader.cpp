#include "game/services/web/FeedbackSaveDownloader.h"

#include <fmt/format.h>

#include "game/foundation/DebugLogger_core.h"
#include "game/foundation/SaveDataHandler_core.h"
#include "game/foundation/SavedGamesManager.h"
#include "game/foundation/StringValider.h"
#include "game/services/web/WebServerSettings.h"

namespace game {

namespace {

std::filesystem::path feedbackSave() {
  return SaveDataHandler_core::Instance().GetPathForFile(SavedGamesManager::FeedbackSaveFileName);
}

}  // namespace

void FeedbackSaveDownloader::DownloadFeedbackSave(std::string id) {
  if (InConnection()) return;
  feedbackId = std::move(id);
  SendRequestToServer(true);
}

engine::Routine FeedbackSaveDownloader::WWWRequest() {
  const auto server = WebServerSettings::Load();
  auto response = Http->Send(
      {fmt::format("{}/feedback/ci/index.php/report/{}/{}/{}", server.FeedbackAddress, server.FeedbackSaveMethod,
                   engine::EscapeForUrl(server.GameName), engine::EscapeForUrl(feedbackId))});
  auto wait = engine::Until([&response] { return engine::IsDone(response); });
  co_await wait;
  if (save(response.get())) OnFeedbackSaveDownloaded();
}

void FeedbackSaveDownloader::OnConnectionNotAllowed(OnlineFeaturePermissionState) {
  DebugLogger_core::LogWarning("The game of the report is not downloaded: the platform lets nobody online now.");
}

bool FeedbackSaveDownloader::save(const engine::HttpResponse& response) {
  if (!response.Error.empty()) {
    DebugLogger_core::LogWarning("The game of the report cannot be downloaded: " + response.Error);
    return false;
  }
  if (StringValider::IsBlank(response.Body)) {
    DebugLogger_core::LogWarning("The report has no game.");
    return false;
  }
  try {
    SaveDataHandler_core::Instance().SaveStringToFile(response.Body, feedbackSave());
    return true;
  } catch (const std::system_error& error) {
    DebugLogger_core::LogError(error.what());
    return false;
  }
}

bool FeedbackSaveDownloader::FeedbackSaveExists() const {
  return std::filesystem::exists(feedbackSave());
}

}  // namespace game
