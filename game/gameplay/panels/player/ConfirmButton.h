#pragma once

#include "engine/interface/PictureView.h"
#include "game/gameplay/controller/ConfirmButtonType.h"
#include "game/windows/controls/buttons/CustomInteractabilityControls.h"

namespace game {

/// The large button that ends each decision. Its signs say what it will do.
class ConfirmButton : public CustomInteractabilityButton_core {
public:
  // A sign in the middle and a small one beside it. Each has a layer that takes the player's colour where it has one.
  struct Sign {
    engine::Ref<engine::PictureView> Top, Bottom;
  };
  Sign Main;
  Sign Side;
  /// Runs while others play.
  engine::Ref<engine::PictureView> Waiting;
  /// Turns around the button while it can be pressed.
  engine::Ref<engine::PictureView> Rays;

  void SetPlayerColor(const glm::vec4& color);
  void Show(ConfirmButtonType type);
  ConfirmButtonType ShownType() const { return shown; }
  /// The text that explains it. Some kinds have their own.
  static std::string TooltipFor(ConfirmButtonType type, const std::string& text);

  void SetCustomInteractable(bool value) override;

private:
  void showSigns();
  void turnRays();

  ConfirmButtonType shown = ConfirmButtonType::NoType;
  glm::vec4 playerColor{1};
};

}  // namespace game
