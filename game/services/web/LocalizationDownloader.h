#pragma once

#include <string>

#include "game/services/web/DozezServerConnectionManager_core.h"

namespace game {

/// Downloads newer texts from the maker's web server when the program starts and when the scene changes, but at most
/// every half hour. The new texts are shown at once.
class LocalizationDownloader : public DozezServerConnectionManager_core {
public:
  static constexpr int64_t DownloadInterval = 30 * 60 * 1000;

  /// The downloader of the scene. If there is none yet, it is made and starts a download.
  static LocalizationDownloader& Instance() {
    return InstanceInScene<LocalizationDownloader>("LocalizationDownloader");
  }

  /// The URL of the texts. If it is empty, nothing is downloaded.
  std::string Address;

  /// Starts a download, unless one is running or has ended within DownloadInterval.
  void DownloadLocalizationFile();

  /// The table that was downloaded last, perhaps in an earlier run; empty if there is none.
  static std::string GetLocalizationFileBytes();

protected:
  void OnCreated() override;
  void OnEnabled() override { DownloadLocalizationFile(); }
  engine::Routine WWWRequest() override;
  void OnConnectionNotAllowed(OnlineFeaturePermissionState state) override;
};

}  // namespace game
