#pragma once

#include "game/windows/controls/folding/FoldableMenu.h"

namespace game {

/// The sign on the header of a foldable menu that shows whether the menu is folded.
class MainMenuFoldIcon : public engine::Component {
public:
  engine::Ref<game::FoldableMenu> FoldableMenu;

  /// The rotation of the sign in degrees.
  static float GetRotationForState(FoldableMenuState state) { return state == FoldableMenuState::FOLDED ? 180 : 0; }

protected:
  void OnEnabled() override;
};

}  // namespace game
