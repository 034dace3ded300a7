#pragma once

#include <functional>

#include "engine/motion/Motion.h"

namespace engine {

/// Runs the body now. Each property that the body sets through Change moves to its new value in the time of `pace`,
/// instead of jumping there. The body may call Animate itself: the inner changes then begin with the outer ones, plus
/// the inner delay. The motion's completion is called after the duration, even if the body changed nothing.
Motion Animate(Object& owner, const std::function<void()>& body, const Pace& pace = {.Curve = Ease::Smooth});

/// Adds the track to the animation whose body runs now, and returns true. Outside of the body of an Animate call, the
/// function ends the present motion of the property and returns false: the caller then has to set the value at once.
bool LeaveToAnimation(Track&& track);

/// Sets a property. Within the body of Animate, the property moves to the value in the time of the animation. Elsewhere
/// the property gets the value at once, and a running motion of the property ends.
template <typename T>
void Change(const Property<T>& property, const std::type_identity_t<T>& value) {
  if (property.Owner && !LeaveToAnimation(TrackOf<T>(property, std::nullopt, value))) property.Set(value);
}

}  // namespace engine
