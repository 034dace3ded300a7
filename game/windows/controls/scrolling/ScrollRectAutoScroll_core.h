#pragma once

#include "engine/interface/ScrollView.h"

namespace game {

/// Scrolls a long text slowly down, and waits while the user scrolls himself.
class ScrollRectAutoScroll_core : public engine::Component {
public:
  engine::Ref<engine::ScrollView> ScrollRect;
  /// Parts of the whole way, in a second.
  float ScrollSpeed = 1;
  double DefaultDelay = 1;

protected:
  void OnEnabled() override;
  void OnUpdate() override;

private:
  /// Seconds until it goes on.
  double delay = 0;
};

}  // namespace game
