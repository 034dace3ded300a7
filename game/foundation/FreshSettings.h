#pragma once

#include "engine/storage/TemporaryFolder.h"
#include "game/foundation/SaveDataHandler_core.h"

namespace game {

/// The settings of a fresh installation, in place of the user's own, while it lives.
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
  /// Nothing here has to survive a power cut.
  struct HastyDisk : engine::Disk {
    void sync(int, const std::filesystem::path&) override {}
  };

  const engine::TemporaryFolder folder;
};

}  // namespace game
