#pragma once

#include "game/services/web/DozezServerConnectionManager_core.h"
#include "game/services/web/VersionData.h"
#include "game/services/web/WebServerSettings.h"

namespace game {

/// Asks the maker's web server whether this version may play online. It does so when the program starts and when an
/// online window opens, but at most every ten minutes. Until there is an answer, online play is allowed.
class GameVersionManager : public DozezServerConnectionManager_core {
public:
  static constexpr int64_t DownloadInterval = 10 * 60 * 1000;

  /// The manager of the scene, made at the first use.
  static GameVersionManager& Instance() { return InstanceInScene<GameVersionManager>("GameVersionManager"); }

  void CheckVersionWithServer();

  /// The address of the web server. If it is empty, no server is asked.
  std::string ServerAddress = WebServerSettings::Load().Address;

  const game::VersionData& VersionData() const { return versionData; }
  bool IsOnlinePlayAvailable() const { return versionData.IsOnlinePlayAvailable(); }
  game::OnlineMultiplayerState OnlineMultiplayerState() const { return versionData.OnlineMultiplayerState; }
  ClientVersionState GameClientVersionState() const { return versionData.ClientVersionState; }
  bool IsDataFromServer() const { return lastDownloadTime != 0; }

  /// Raised when the server has answered.
  engine::Event<void()> OnVersionDataCheckedWithServer;

protected:
  void OnStarted() override;
  engine::Routine WWWRequest() override;
  void OnConnectionNotAllowed(OnlineFeaturePermissionState state) override;

private:
  game::VersionData versionData;
  /// When the last valid answer came, in milliseconds since 1970; 0 before the first one.
  int64_t lastDownloadTime = 0;
};

}  // namespace game
