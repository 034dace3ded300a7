#pragma once

#include <functional>
#include <optional>
#include <string_view>
#include <utility>

#include "engine/motion/Ease.h"
#include "engine/motion/Property.h"
#include "engine/scene/Object.h"

namespace engine {

struct MotionState;

/// One property (or function) that a motion moves, with its own start and duration within the motion, in seconds.
struct Track {
  Ref<Object> Owner;
  /// The name of the property. Empty for a function, which no other motion replaces.
  std::string_view Name;
  /// Applies the eased progress, which is usually from 0 to 1.
  std::function<void(float)> Step;
  double Start = 0;
  double Duration = 0;
  Ease Curve = Ease::Linear;

  enum class Stage { Ahead, Moving, Arrived, Replaced };
  Stage Now = Stage::Ahead;
  /// Whether the track has moved its property since the motion began, also if that was in an earlier round.
  bool HasMoved = false;

  /// The motion to which the track belongs.
  MotionState* Of = nullptr;

  bool IsOpen() const { return Now == Stage::Ahead || Now == Stage::Moving; }
};

/// A track that moves a property to `to`, from `from` or else from the value that the property has at the first step.
template <typename T>
Track TrackOf(Property<T> property, std::optional<T> from, T to) {
  Track track{.Owner = property.Owner, .Name = property.Name, .Step = {}};
  track.Step = [property = std::move(property), from, to](float part) mutable {
    if (!from) from = property.Get();
    property.Set(part == 1 ? to : Between(*from, to, part));
  };
  return track;
}

}  // namespace engine
