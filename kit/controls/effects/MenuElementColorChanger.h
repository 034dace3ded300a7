#pragma once

#include "engine/interface/Graphic.h"

namespace game {

/// Gives an element of the menu one of its fixed colours.
class MenuElementColorChanger : public engine::Component {
public:
  enum class MenuElementColors : int32_t {
    DEFAULT,
    FACEBOOK,
    SIGN_IN,
    RESET_PASSWORD,
    SIGN_OUT,
    DISABLED_INPUT_FIELD,
    DISABLED_SLIDER,
  };

  /// The graphic to colour. If it isn't set, it's the one on the same node.
  engine::Ref<engine::Graphic> Image;
  MenuElementColors ElementColor = MenuElementColors::DEFAULT;

  void ChangeElementColor(MenuElementColors elementColor);

protected:
  void OnEnabled() override { ChangeElementColor(ElementColor); }
};

}  // namespace game
