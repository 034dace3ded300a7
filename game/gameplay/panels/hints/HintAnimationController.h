#pragma once

#include "engine/interface/Element.h"
#include "game/localization/TextWithIcon_Core.h"

namespace game {

/// Draws the eye to the hint bar, and lets a line of warning grow out of it.
class HintAnimationController : public engine::Element {
public:
  engine::Ref<TextWithIcon_Core> WarningText;

  /// One at a time.
  void AnimatePulse();
  void AnimateWarning(const std::string& message);
  void HideWarning();

protected:
  /// The next hint comes without this one's warning.
  void OnDisabled() override { HideWarning(); }

private:
  engine::Routine showWarning();

  engine::RoutineHandle warning;
};

}  // namespace game
