#pragma once

#include "engine/events/Event.h"

namespace engine {
class Scene;
}

namespace game {

/// Makes the fonts follow the user's language, since Chinese, Japanese and Korean draw some shared characters
/// differently. The program switches this on by calling scene.Service<LanguageFonts>().
class LanguageFonts {
public:
  explicit LanguageFonts(engine::Scene& scene);

private:
  engine::Subscription languageChange;
};

}  // namespace game
