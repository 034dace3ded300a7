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

/// One thing that a motion moves, at its own time within the motion.
struct Track {
  Ref<Object> Owner;
  /// The property, empty for a function that nothing else replaces.
  std::string_view Name;
  /// Takes the eased progress.
  std::function<void(float)> Step;
  double Start = 0;
  double Duration = 0;
  Ease Curve = Ease::Linear;

  enum class Stage { Ahead, Moving, Arrived, Replaced };
  Stage Now = Stage::Ahead;

  /// The motion that it belongs to.
  MotionState* Of = nullptr;

  bool IsOpen() const { return Now == Stage::Ahead || Now == Stage::Moving; }
};

/// Moves a property, from the value that it has at the first step if none is given.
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
