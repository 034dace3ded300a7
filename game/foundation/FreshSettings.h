#pragma once

#include "engine/storage/TemporaryFolder.h"
#include "game/foundation/SaveDataHandler_core.h"

namespace game {

/// Replaces the user's settings by those of a fresh installation, for as long as the object exists. For tests and
/// tools.
class FreshSettings {
public:
  FreshSettings() {
    SaveDataHandler_core::SetInstance(
        std::make_unique<SaveDataHandler_core>(folder.Path(), std::make_unique<HastyDisk>()));
  }
  ~FreshSettings() { SaveDataHandler_core::SetInstance(nullptr); }
  FreshSettings(const FreshSettings&) = delete;
  FreshSettings& operator=(const FreshSettings&) = delete;

private:
  /// A disk that doesn't wait until the data is safe, which is faster.
  struct HastyDisk : engine::Disk {
    void sync(int, const std::filesystem::path&) override {}
  };

  const engine::TemporaryFolder folder;
};

}  // namespace game
