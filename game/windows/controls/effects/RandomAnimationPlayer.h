#pragma once

#include "engine/interface/ClipView.h"

namespace game {

/// Repeats the first clip of a figure, and at random plays its second one in between. The chance for that grows with
/// each repetition.
class RandomAnimationPlayer : public engine::Component {
public:
  engine::Ref<engine::ClipView> Figure;
  // How often the first clip is repeated before the second one is played.
  int LeastLoops = 3;
  int MostLoops = 6;

protected:
  void OnEnabled() override;

private:
  void playNext();
  bool isTimeForOther();

  int counter = 0;
};

}  // namespace game
