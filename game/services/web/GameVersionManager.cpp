#include "game/services/web/GameVersionManager.h"

#include <fmt/format.h>

#include "game/foundation/ClientAppVersion.h"
#include "game/foundation/DebugLogger_core.h"
#include "game/foundation/GlobalConsts_core.h"
#include "game/foundation/GlobalPrefs_core.h"
#include "game/services/platform/PlatformVerifier.h"
#include "game/services/texts/LanguageManager.h"
#include "game/services/web/WebServerSettings.h"

namespace game {

void GameVersionManager::OnStarted() {
  DebugLogger_core::Log(fmt::format("Version {}", ClientAppVersion()));
  CheckVersionWithServer();
}

void GameVersionManager::CheckVersionWithServer() {
  const auto age = GlobalConsts_core::NowTimeInMilliseconds() - lastDownloadTime;
  if (!ServerAddress.empty() && age >= DownloadInterval) SendRequestToServer(true);
}

engine::Routine GameVersionManager::WWWRequest() {
  const auto language = LanguageManager::GetEnglishLanguageName(GlobalPrefs_core::Instance().Language());
  auto answer = Http->Send({
      ServerAddress + "/assets/Common/VersionSupport/version.php",
      {{"platform", std::to_string(static_cast<int>(PlatformVerifier::CurrentPlatformType()))},
       {"game", WebServerSettings::Load().GameName},
       {"language", std::string(language)},
       {"clientVersion", std::string(ClientAppVersion())}},
  });
  auto wait = engine::Until([&answer] { return engine::IsDone(answer); });
  co_await wait;
  const auto response = answer.get();
  if (!response.Error.empty()) {
    DebugLogger_core::LogWarning("The version cannot be checked: " + response.Error);
    co_return;
  }
  try {
    versionData = VersionData::FromJson(response.Body);
  } catch (const std::exception& error) {
    DebugLogger_core::LogWarning(fmt::format("The answer about the version cannot be read: {}", error.what()));
    co_return;
  }
  lastDownloadTime = GlobalConsts_core::NowTimeInMilliseconds();
  OnVersionDataCheckedWithServer();
}

void GameVersionManager::OnConnectionNotAllowed(OnlineFeaturePermissionState) {
  DebugLogger_core::LogError("Cannot check the version with the server.");
}

}  // namespace game
