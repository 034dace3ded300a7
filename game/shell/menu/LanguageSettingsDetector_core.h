#pragma once

#include "engine/scene/Component.h"

namespace game {

/// Asks the user for his language when the main menu opens, until he has chosen one.
class LanguageSettingsDetector_core : public engine::Component {
protected:
  void OnStarted() override;
};

}  // namespace game
