#pragma once

#include "engine/interface/Element.h"

namespace game {

/// What the windows of a scene have in common: the panels at its edges, and how fast windows move.
class ViewConsts : public engine::Component {
public:
  engine::Ref<engine::Node> UpperPanel;
  engine::Ref<engine::Node> BottomPanel;
  engine::Ref<engine::Node> LeftPanel;
  engine::Ref<engine::Node> RightPanel;

  /// The ViewConsts of the scene, or null.
  static ViewConsts* Instance();
  static bool IsInstanceActive() { return Instance() != nullptr; }

  /// The part of the screen's height, from 0 to 1, that panels and window have to leave free. If they do, the board
  /// behind the window isn't dimmed.
  static constexpr float MinimalPercentageScreenHeight = 0.4f;
  /// Seconds in which a window opens, closes or is minimised. Scenes without panels are a little quicker.
  static double WindowChangeStateAnimationDuration() { return IsInstanceActive() ? 0.35 : 0.25; }

protected:
  void OnCreated() override;
};

}  // namespace game
