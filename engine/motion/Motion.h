#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <type_traits>
#include <utility>

#include "engine/motion/Ease.h"
#include "engine/motion/Property.h"
#include "engine/motion/Ticket.h"
#include "engine/motion/Track.h"

namespace engine {

class Node;
struct MotionState;

/// Seconds and curve of a motion.
struct Pace {
  double Duration = 0.4;
  double Delay = 0;
  Ease Curve = Ease::OutQuadratic;
};

/// Something that moves over time: a property, a function of the progress, or a sequence of motions.
///
/// A motion plays from its making on, moves for the first time in the next motion phase, and needs nobody to hold it.
/// Who holds it can pause it and play it again. It ends with its object.
class Motion {
public:
  /// Nothing. Every call of it does nothing.
  Motion() = default;
  explicit Motion(std::shared_ptr<MotionState> state) : state(std::move(state)) {}
  explicit operator bool() const { return state != nullptr; }

  /// Goes on after a pause. After its end it has to be rewound first.
  void Play();
  void Pause();
  /// Back to the beginning, with the whole delay ahead. What plays, plays on from there.
  void Rewind();
  /// Ends where it stands, for good. The completion is not called.
  void Kill();
  /// Arrives now.
  void Complete();

  Motion& SetDelay(double seconds);
  /// Called whenever the motion arrives, in place of an earlier completion. If it uses another object than the moved
  /// one, BoundTo keeps it from being called when that is gone.
  Motion& SetCompletion(std::function<void()> completion);
  /// Begins anew whenever it arrives, without its delay and without end.
  Motion& Repeat();

  /// Takes a motion in as a part that begins when all parts before it have arrived. The handle of that motion is
  /// empty from then on.
  Motion& Append(Motion part) { return Insert(length(), std::move(part)); }
  Motion& AppendPause(double seconds);
  /// The same for a part that begins at a given time.
  Motion& Insert(double time, Motion part);

  bool IsPlaying() const;
  /// The end of the present run.
  Ticket End() const;

private:
  double length() const;

  std::shared_ptr<MotionState> state;
};

/// A motion of that track alone.
Motion Play(Track track, const Pace& pace);

/// Moves a property from the value that it has after the delay. From then on it replaces an earlier motion of the same
/// property, which stops where it stands and does not call its completion. So does whoever sets the property meanwhile.
template <typename T>
Motion Move(Property<T> property, std::type_identity_t<T> to, const Pace& pace = {}) {
  return Play(TrackOf<T>(std::move(property), std::nullopt, std::move(to)), pace);
}

/// The same from a given value.
template <typename T>
Motion MoveFrom(Property<T> property, std::type_identity_t<T> from, std::type_identity_t<T> to, const Pace& pace = {}) {
  return Play(TrackOf<T>(std::move(property), std::move(from), std::move(to)), pace);
}

/// Calls the step with the eased progress, the last time with 1.
Motion Run(Object& owner, std::function<void(float)> step, const Pace& pace = {});

/// A motion without parts yet, for Append and Insert.
Motion Sequence(Object& owner);

/// Every motion of the object, or of one property, ends where it stands.
void StopMotions(const Object& owner, std::string_view property = {});
/// The same for all that moves the node and everything below it, the graphics and other components included.
void StopMotionsBelow(const Node& node);
/// Every motion of the object arrives now.
void FinishMotions(const Object& owner);
bool HasMotions(const Object& owner);

}  // namespace engine
