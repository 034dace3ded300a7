#pragma once

#include <functional>

#include "engine/motion/Motion.h"

namespace engine {

/// Runs the body now and moves there whatever it changes through Change, instead of setting it at once. A body may
/// animate too: its changes begin when the outer ones do, its own delay added. The completion comes after the duration,
/// also when the body changed nothing.
Motion Animate(Object& owner, const std::function<void()>& body, const Pace& pace = {.Curve = Ease::Smooth});

/// Gives the track to the animation whose body runs now. Without one, what moves the property now ends, and the answer
/// is false: the value is to be set at once.
bool LeaveToAnimation(Track&& track);

/// Sets a property. Within the body of an animation the value is where the property moves to; otherwise it holds at
/// once, and a motion of the property ends.
template <typename T>
void Change(const Property<T>& property, const std::type_identity_t<T>& value) {
  if (property.Owner && !LeaveToAnimation(TrackOf<T>(property, std::nullopt, value))) property.Set(value);
}

}  // namespace engine
