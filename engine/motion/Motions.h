#pragma once

#include <functional>
#include <memory>
#include <string_view>
#include <vector>

#include "engine/events/Event.h"
#include "engine/motion/Motion.h"

namespace engine {

class Node;
class Scene;

/// What the handles of a motion share.
struct MotionState {
  explicit MotionState(Object& owner) : Owner(owner) {}
  ~MotionState() { End.Settle(false); }
  MotionState(const MotionState&) = delete;
  MotionState& operator=(const MotionState&) = delete;

  /// Missing once the motion is killed.
  Ref<Object> Owner;
  /// In the order of their starts.
  std::vector<std::shared_ptr<Track>> Tracks;
  /// Those that others have replaced.
  size_t ReplacedTracks = 0;
  double Length = 0;
  double Delay = 0;
  bool Repeats = false;
  std::function<void()> Completion;

  /// Since the beginning of the delay.
  double Time = 0;
  int FirstFrame = 0;
  bool IsPlaying = false;
  bool IsOver = false;
  bool IsListed = false;
  Ticket End = Ticket::Open();
};

/// What an object knows of its motions, some of which may be over.
struct Movements {
  /// Those that it owns.
  std::vector<std::weak_ptr<MotionState>> Own;
  /// What moves one of its properties, or moves it in the motion of another object.
  std::vector<std::weak_ptr<Track>> Tracks;
};

/// The motions of a scene. What it does for an object takes time only for the motions of that object.
class Motions {
public:
  explicit Motions(Scene& scene);

  /// A motion without tracks that plays.
  std::shared_ptr<MotionState> Begin(Object& owner, const Pace& pace);
  void Add(MotionState& state, std::shared_ptr<Track> track);
  void Play(const std::shared_ptr<MotionState>& state);
  void Rewind(MotionState& state);
  void Complete(MotionState& state);
  /// Ends it where it stands.
  void Stop(MotionState& state);

  void Stop(const Object& owner, std::string_view property);
  /// Whatever moves the node, its components and all below it.
  void StopBelow(const Node& node);
  /// Whatever moves that property now ends.
  void EndMoving(const Object& owner, std::string_view property);
  void Finish(const Object& owner);
  bool Has(const Object& owner) const;

  /// The animation whose body runs now.
  struct Animation {
    MotionState& State;
    Ease Curve;
  };
  const Animation* Recording = nullptr;
  /// Gives it a track in place of an earlier one of the same property.
  void Record(Track track);

private:
  static Movements& movementsOf(const Object& owner);
  void runFrame();
  void advance(MotionState& state);
  void applyTime(MotionState& state);
  bool step(Track& track, float part);
  void arrive(MotionState& state);
  void replace(Track& track);

  Scene& scene;
  std::vector<std::shared_ptr<MotionState>> listed;
  /// One of them sets its property just now.
  bool isStepping = false;
  Subscription frames;
  Subscription settings;
};

}  // namespace engine
