#pragma once

#include <string_view>

#include "game/services/texts/LocalizationHelper_core.h"

namespace engine {
struct Picture;
}

namespace game {

/// The pictures of the game by name. Every name is unique among all of them.
class SpritesManager_core {
public:
  /// Nothing for an empty name. One that is missing shows a placeholder, and the log says so once.
  static const engine::Picture* GetSprite(std::string_view spriteName);
  /// For names that come from data, and views that do without: nothing if there is no such picture.
  static const engine::Picture* FindSprite(std::string_view spriteName);

  static const engine::Picture* GetConfirmButtonIconSprite(LocalizationHelper_core::ConfirmButtonTextType buttonType);
};

}  // namespace game
