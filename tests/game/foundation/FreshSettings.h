#pragma once

#include "game/foundation/SaveDataHandler_core.h"
#include "tests/engine/storage/FailingDisk.h"

namespace game {

/// The settings of a fresh installation, in place of the user's own, while it lives.
class FreshSettings {
public:
  FreshSettings() { SaveDataHandler_core::SetInstance(std::make_unique<SaveDataHandler_core>(folder.Path())); }
  ~FreshSettings() { SaveDataHandler_core::SetInstance(nullptr); }
  FreshSettings(const FreshSettings&) = delete;
  FreshSettings& operator=(const FreshSettings&) = delete;

private:
  const engine::TemporaryFolder folder;
};

}  // namespace game
