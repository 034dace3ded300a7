#pragma once

#include "engine/interface/ScrollView.h"

namespace game {

/// Scrolls a long text slowly down. Pauses when the user scrolls.
class ScrollRectAutoScroll_core : public engine::Component {
public:
  engine::Ref<engine::ScrollView> ScrollRect;
  /// The speed of the scrolling: the part of the whole scrolling distance that is passed per second.
  float ScrollSpeed = 1;
  double DefaultDelay = 1;

protected:
  void OnEnabled() override;
  void OnUpdate() override;

private:
  /// Seconds until the scrolling begins or goes on.
  double delay = 0;
};

}  // namespace game
