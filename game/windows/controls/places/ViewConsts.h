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

  /// That of the scene. There may be none.
  static ViewConsts* Instance();
  static bool IsInstanceActive() { return Instance() != nullptr; }

  /// Part of the screen's height that a window has to leave free so that the board behind it is not dimmed.
  static constexpr float MinimalPercentageScreenHeight = 0.4f;
  /// Seconds in which a window opens, closes or is minimised. Scenes without panels are a little quicker.
  static double WindowChangeStateAnimationDuration() { return IsInstanceActive() ? 0.35 : 0.25; }

protected:
  void OnCreated() override;
};

}  // namespace game
