#include "game/services/web/LocalizationDownloader.h"

#include "game/foundation/DebugLogger_core.h"
#include "game/foundation/GlobalConsts_core.h"
#include "game/foundation/GlobalPrefs_core.h"
#include "game/foundation/SaveDataHandler_core.h"
#include "game/services/texts/LanguageManager.h"
#include "game/services/texts/LocalizationTable.h"
#include "game/services/web/WebServerSettings.h"

namespace game {

namespace {

std::filesystem::path downloadedFile() {
  return SaveDataHandler_core::Instance().GetPathForFile("Localization.csv");
}

}  // namespace

void LocalizationDownloader::OnCreated() {
  GetNode().Root().SurvivesClearing = true;
  if (Address.empty()) Address = WebServerSettings::Load().LocalizationFile;
}

void LocalizationDownloader::DownloadLocalizationFile() {
  if (Address.empty()) return;
  auto& lastTime = GlobalPrefs_core::Instance().LastLocalizationDownloadTime;
  const auto now = GlobalConsts_core::NowTimeInMilliseconds();
  if (InConnection() || now - lastTime.Get() < DownloadInterval) return;
  lastTime.Set(now);
  SendRequestToServer(true);
}

std::string LocalizationDownloader::ReadDownloadedFile() {
  return SaveDataHandler_core::Instance().LoadStringFromFile(downloadedFile());
}

engine::Routine LocalizationDownloader::WWWRequest() {
  auto answer = Http->Send({Address});
  auto wait = engine::Until([&answer] { return engine::IsDone(answer); });
  co_await wait;
  const auto response = answer.get();
  if (!response.Error.empty()) {
    DebugLogger_core::LogWarning("Newer texts cannot be downloaded: " + response.Error);
    co_return;
  }
  // Networks that want a login answer with a page of their own.
  if (LocalizationTable(response.Body).Version() == 0) {
    DebugLogger_core::LogWarning("What came in place of newer texts is no table of texts.");
    co_return;
  }
  try {
    SaveDataHandler_core::Instance().SaveStringToFile(response.Body, downloadedFile());
  } catch (const std::system_error& error) {
    DebugLogger_core::LogError(error.what());
    co_return;
  }
  LanguageManager::Reload();
}

void LocalizationDownloader::OnConnectionNotAllowed(OnlineFeaturePermissionState) {
  DebugLogger_core::LogWarning("Newer texts are not downloaded: the platform lets nobody online now.");
}

}  // namespace game
