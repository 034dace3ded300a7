#pragma once

#include "engine/scene/Component.h"

namespace game {

/// On Windows and macOS the wheel moves the scroll view on the same node faster.
class IncreaseScrollSensitivityOnWindows_Core : public engine::Component {
protected:
  void OnStarted() override;
};

}  // namespace game
