#pragma once

#include "engine/interface/PictureView.h"
#include "engine/scene/Clock.h"
#include "game/gameplay/controller/ConfirmButtonType.h"
#include "game/windows/controls/buttons/CustomInteractabilityControls.h"

namespace game {

/// A button that counts no press for a moment: whoever presses it again at once means what it did before.
class PressRest {
public:
  void Begin(const engine::Clock& clock);
  /// Whether a press counts. It begins another rest.
  bool Take(const engine::Clock& clock);

private:
  double until = 0;
};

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
  /// Whether a press counts, from wherever it comes. The button also rests when something else has changed what it
  /// does.
  bool TakePress();

protected:
  void OnUpdate() override { followMeaning(); }

private:
  void showSigns();
  void turnRays();
  bool asksForChoice() const;
  void followMeaning();

  ConfirmButtonType shown = ConfirmButtonType::NoType;
  /// What it did last, and when.
  ConfirmButtonType meaning = ConfirmButtonType::NoType;
  double meantUntil = -1;
  PressRest rest;
  glm::vec4 playerColor{1};
};

}  // namespace game
