#pragma once

#include <string>

#include "game/services/web/DozezServerConnectionManager_core.h"

namespace game {

/// Fetches newer texts from the maker's web server when the program starts and at changes of scene, but not more often
/// than every half hour. They are shown as soon as they are here.
class LocalizationDownloader : public DozezServerConnectionManager_core {
public:
  static constexpr int64_t DownloadInterval = 30 * 60 * 1000;

  /// Makes itself, and thereby starts a download, where there is none yet.
  static LocalizationDownloader& Instance() {
    return InstanceInScene<LocalizationDownloader>("LocalizationDownloader");
  }

  /// Where newer texts lie. Without an address there are none.
  std::string Address;

  /// Does nothing while a download is under way, or soon after one.
  void DownloadLocalizationFile();

  /// The table that was fetched last, perhaps by an earlier run; empty without one.
  static std::string ReadDownloadedFile();

protected:
  void OnCreated() override;
  void OnEnabled() override { DownloadLocalizationFile(); }
  engine::Routine WWWRequest() override;
  void OnConnectionNotAllowed(OnlineFeaturePermissionState state) override;
};

}  // namespace game
