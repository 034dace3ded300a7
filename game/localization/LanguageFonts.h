#pragma once

#include "engine/events/Event.h"

namespace engine {
class Scene;
}

namespace game {

/// Shows letters that several languages share as the user's language writes them: scene.Service<LanguageFonts>().
class LanguageFonts {
public:
  explicit LanguageFonts(engine::Scene& scene);

private:
  engine::Subscription languageChange;
};

}  // namespace game
