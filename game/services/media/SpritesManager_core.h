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
  /// The picture of this name; null for an empty name. If there is no such picture, that is logged once, and a
  /// placeholder picture is returned.
  static const engine::Picture* GetSprite(std::string_view spriteName);
  /// The picture of this name, or null. For optional pictures, and for names from data.
  static const engine::Picture* FindSprite(std::string_view spriteName);

  static const engine::Picture* GetConfirmButtonIconSprite(LocalizationHelper_core::ConfirmButtonTextType buttonType);
};

}  // namespace game
