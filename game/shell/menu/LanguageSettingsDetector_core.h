#pragma once

#include "engine/scene/Component.h"

namespace game {

/// Asks for a language when the main menu opens, until one was chosen.
class LanguageSettingsDetector_core : public engine::Component {
protected:
  void OnStarted() override;
};

}  // namespace game
