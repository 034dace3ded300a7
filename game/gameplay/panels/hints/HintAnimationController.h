#pragma once

#include "engine/interface/PictureView.h"
#include "game/localization/TextWithIcon_Core.h"

namespace game {

/// Animations of the hint bar: a pulse that draws attention to it, and a warning that appears below the hint for some
/// seconds.
class HintAnimationController : public engine::Element {
public:
  engine::Ref<TextWithIcon_Core> WarningText;
  /// The sheet of the bar, which turns red for a moment with each warning.
  engine::Ref<engine::PictureView> Background;

  /// Draws attention to the hint, in the place of a warning.
  void AnimateHint();
  void AnimateWarning(const std::string& message);
  void HideWarning();

protected:
  /// Hides the warning, because it belongs to the current hint and mustn't appear with the next one.
  void OnDisabled() override { HideWarning(); }

private:
  /// Lets the bar grow and shrink once. Does nothing while the bar is still moving.
  void pulse();
  engine::Routine showWarning();

  engine::RoutineHandle warning;
};

}  // namespace game
