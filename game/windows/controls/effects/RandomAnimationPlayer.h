#pragma once

#include "engine/interface/ClipView.h"

namespace game {

/// Plays the first clip of a figure over and over, and now and then its second one instead: the longer that did not
/// come, the more likely it is.
class RandomAnimationPlayer : public engine::Component {
public:
  engine::Ref<engine::ClipView> Figure;
  // So often the first one plays at least, and at most.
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
