#pragma once

#include <stdexcept>

#include "engine/scene/Component.h"
#include "game/foundation/DebugLogger_core.h"

namespace game {

/// Throws an exception in the first frame and then in every 601st, to test that errors are reported and don't stop the
/// program.
class CrashlyticsTester : public engine::Component {
protected:
  void OnUpdate() override {
    if (updatesBeforeException-- > 0) return;
    updatesBeforeException = 600;
    throw std::runtime_error("Crashlytics Test Exception");
  }
  void OnPaused(bool paused) override { DebugLogger_core::Log(paused ? "On App Pause: True" : "On App Pause: False"); }
  void OnQuit() override { DebugLogger_core::Log("On App Quit"); }

private:
  int updatesBeforeException = 0;
};

}  // namespace game
