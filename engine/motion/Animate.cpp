#include "engine/motion/Animate.h"

#include "engine/motion/Motions.h"
#include "engine/scene/Guard.h"
#include "engine/scene/Scene.h"

namespace engine {

Motion Animate(Object& owner, const std::function<void()>& body, const Pace& pace) {
  auto& motions = owner.GetScene().Service<Motions>();
  const auto* outer = motions.Recording;
  const auto state = motions.Begin(owner, pace);
  if (outer) state->Delay += outer->State.Delay;

  const Motions::Animation animation{*state, pace.Curve};
  motions.Recording = &animation;
  RunGuarded("the body of an animation", body);
  motions.Recording = outer;
  return Motion(state);
}

bool LeaveToAnimation(Track&& track) {
  auto& motions = track.Owner->GetScene().Service<Motions>();
  if (motions.Recording) {
    motions.Record(std::move(track));
    return true;
  }
  motions.EndMoving(*track.Owner, track.Name);
  return false;
}

}  // namespace engine
