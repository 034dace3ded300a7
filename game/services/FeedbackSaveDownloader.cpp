#include "game/services/FeedbackSaveDownloader.h"

#include <fmt/format.h>

#include "game/foundation/DebugLogger_core.h"
#include "game/foundation/SaveDataHandler_core.h"
#include "game/foundation/SavedGamesManager.h"
#include "game/services/WebServerSettings.h"

namespace game {

void FeedbackSaveDownloader::DownloadFeedbackSave(std::string_view feedbackId) {
  if (download.valid()) return;
  const auto server = WebServerSettings::Load();
  download =
      http.Send({fmt::format("{}/feedback/ci/index.php/report/{}/{}/{}", server.Address, server.FeedbackSaveMethod,
                             engine::EscapeForUrl(server.GameName), engine::EscapeForUrl(feedbackId))});
}

void FeedbackSaveDownloader::Update() {
  if (!download.valid() || !engine::IsDone(download)) return;
  if (save(download.get())) OnFeedbackSaveDownloaded();
}

bool FeedbackSaveDownloader::save(const engine::HttpResponse& response) {
  if (!response.Error.empty()) {
    DebugLogger_core::LogWarning("The game of the report cannot be downloaded: " + response.Error);
    return false;
  }
  if (response.Body.find_first_not_of(" \t\r\n") == std::string::npos) {
    DebugLogger_core::LogWarning("The report has no game.");
    return false;
  }
  try {
    store.SaveStringToFile(response.Body, store.GetPathForFile(SavedGamesManager::FeedbackSaveFileName));
    return true;
  } catch (const std::system_error& error) {
    DebugLogger_core::LogError(error.what());
    return false;
  }
}

bool FeedbackSaveDownloader::FeedbackSaveExists() const {
  return std::filesystem::exists(store.GetPathForFile(SavedGamesManager::FeedbackSaveFileName));
}

}  // namespace game
