#pragma once

#include "engine/interface/ClipView.h"

namespace game {

/// Repeats the first clip of a figure, and plays the second clip in between at random. The chance for the second clip
/// grows with each repetition of the first.
class RandomAnimationPlayer : public engine::Component {
public:
  engine::Ref<engine::ClipView> Figure;
  // How often the first clip is repeated, at least and at most, before the second one is played.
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
