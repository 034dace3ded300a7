#pragma once

#include "game/services/web/DozezServerConnectionManager_core.h"
#include "game/services/web/VersionData.h"
#include "game/services/web/WebServerSettings.h"

namespace game {

/// Asks the maker's web server whether this version may play online: when the program starts, and later whenever an
/// online window opens, but not more often than every ten minutes. Until it has answered, online play is open.
class GameVersionManager : public DozezServerConnectionManager_core {
public:
  static constexpr int64_t DownloadInterval = 10 * 60 * 1000;

  /// Makes itself in the current scene when it is first needed.
  static GameVersionManager& Instance() { return InstanceInScene<GameVersionManager>("GameVersionManager"); }

  void CheckVersionWithServer();

  /// Nobody is asked without one.
  std::string ServerAddress = WebServerSettings::Load().Address;

  const game::VersionData& VersionData() const { return versionData; }
  bool IsOnlinePlayAvailable() const { return versionData.IsOnlinePlayAvailable(); }
  game::OnlineMultiplayerState OnlineMultiplayerState() const { return versionData.OnlineMultiplayerState; }
  ClientVersionState GameClientVersionState() const { return versionData.ClientVersionState; }
  bool IsDataFromServer() const { return lastDownloadTime != 0; }

  /// After the server has answered.
  engine::Event<void()> OnVersionDataCheckedWithServer;

protected:
  void OnStarted() override;
  engine::Routine WWWRequest() override;
  void OnConnectionNotAllowed(OnlineFeaturePermissionState state) override;

private:
  game::VersionData versionData;
  /// 0 until an answer could be read.
  int64_t lastDownloadTime = 0;
};

}  // namespace game
