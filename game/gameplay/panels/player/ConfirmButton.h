#pragma once

#include "engine/interface/PictureView.h"
#include "engine/scene/Clock.h"
#include "game/gameplay/controller/ConfirmButtonType.h"
#include "game/windows/controls/buttons/CustomInteractabilityControls.h"

namespace game {

/// A short time after each press, in which a button ignores further presses. The button's function may have changed,
/// while the second press of a double click is still meant for the old one.
class PressPause {
public:
  void Begin(const engine::Clock& clock);
  /// Returns whether a press counts. A press that counts begins the next pause.
  bool Accept(const engine::Clock& clock);

private:
  double until = 0;
};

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
  /// Rays that turn around the button while a press would end the turn or the visit to the fish market.
  engine::Ref<engine::PictureView> Rays;

  void SetPlayerColor(const glm::vec4& color);
  void Show(ConfirmButtonType type);
  ConfirmButtonType ShownType() const { return shown; }
  /// The text of the tooltip for a function of the button. `text` comes from the input state; some functions have a
  /// text of their own.
  static std::string TooltipFor(ConfirmButtonType type, const std::string& text);

  void SetCustomInteractable(bool value) override;
  /// Whether a press counts, with the mouse, a key or a gamepad. Presses are ignored for a moment after each press, and
  /// after the button's function has changed.
  bool AcceptPress();

protected:
  void OnUpdate() override { trackFunction(); }

private:
  void showSigns();
  void turnRays();
  bool asksForChoice() const;
  void trackFunction();

  ConfirmButtonType shown = ConfirmButtonType::NoType;
  /// The button's last function, and the time in seconds at which the button last had it. Both stay the same while the
  /// button asks for a choice.
  ConfirmButtonType lastFunction = ConfirmButtonType::NoType;
  double lastFunctionTime = -1;
  PressPause pause;
  glm::vec4 playerColor{1};
};

}  // namespace game
