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

std::filesystem::path textsFile() {
  return SaveDataHandler_core::Instance().GetPathForFile("Localization.csv");
}

}  // namespace

void LocalizationDownloader::OnCreated() {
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

std::string LocalizationDownloader::GetLocalizationFileBytes() {
  return SaveDataHandler_core::Instance().LoadStringFromFile(textsFile());
}

engine::Routine LocalizationDownloader::WWWRequest() {
  return fetch({.From = {Address},
                .To = textsFile(),
                .Failure = "Newer texts cannot be downloaded: ",
                .Check =
                    [](const std::string& contents) {
                      if (LocalizationTable(contents).Version() == 0) throw std::runtime_error("no table of texts");
                    },
                .OnKept = LanguageManager::Reload});
}

void LocalizationDownloader::OnConnectionNotAllowed(OnlineFeaturePermissionState) {
  DebugLogger_core::LogWarning("Newer texts are not downloaded: the platform lets nobody online now.");
}

}  // namespace game
