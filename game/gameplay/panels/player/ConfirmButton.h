#pragma once

#include "engine/interface/PictureView.h"
#include "game/gameplay/controller/ConfirmButtonType.h"
#include "game/windows/controls/buttons/CustomInteractabilityControls.h"

namespace game {

/// The large button that ends each decision. Its icons show what it will do.
class ConfirmButton : public CustomInteractabilityButton_core {
public:
  // The icon in the middle and a small one beside it. An icon can have two layers, one of them in the player's colour.
  struct Sign {
    engine::Ref<engine::PictureView> Top, Bottom;
  };
  Sign Main;
  Sign Side;
  /// The icon that turns while the player has to wait.
  engine::Ref<engine::PictureView> Waiting;

  void SetPlayerColor(const glm::vec4& color);
  void Show(ConfirmButtonType type);
  void SetCustomInteractable(bool value) override;
  ConfirmButtonType ShownType() const { return shown; }
  /// Whether a press would end the turn or the visit to the fish market.
  bool EndsSomething() const;
  /// The text of the tooltip for a function of the button. `text` comes from the input state; some functions have a
  /// text of their own.
  static std::string TooltipFor(ConfirmButtonType type, const std::string& text);

private:
  void showSigns();

  ConfirmButtonType shown = ConfirmButtonType::NoType;
  glm::vec4 playerColor{1};
};

}  // namespace game
