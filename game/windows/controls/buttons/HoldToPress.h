#pragma once

#include <functional>

#include "engine/interface/PictureView.h"
#include "game/windows/input/ActionType.h"

namespace game {

/// Stands on a control for which a gamepad's button has to be held, so that nobody presses it by accident.
class HoldToPress : public engine::Component {
public:
  /// Seconds for which the button has to be held.
  static constexpr double HoldTime = 0.5;

  ActionType Button = ActionType::StartGame;
  /// The picture that fills up while the button is held.
  engine::Ref<engine::PictureView> Picture;
  /// Whether the button is meant for this control now. If it isn't set, that is so if the button went down in this
  /// window, with nothing over it.
  std::function<bool()> IsMeant;

  /// Raised once when the button has been held long enough.
  engine::Event<void()> Held;
  /// Raised when the button was let go too early.
  engine::Event<void()> LetGo;

protected:
  void OnEnabled() override;
  void OnUpdate() override;

private:
  bool isPressedHere() const;
  void hold();
  void reset();

  /// The number of the last frame in which the button was held for this control; 0 while no hold is under way.
  int lastFrame = 0;
  /// Seconds for which the button had been held when the hold began.
  double heldBefore = 0;
  /// The real time in seconds since which this window has been open with nothing over it.
  double freeSince = 0;
  bool isComplete = false;
};

}  // namespace game
