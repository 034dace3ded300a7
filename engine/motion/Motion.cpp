#include "engine/motion/Motion.h"

#include <algorithm>

#include "engine/motion/Motions.h"
#include "engine/scene/Scene.h"

namespace engine {

namespace {

Motions& motionsOf(const Object& owner) {
  return owner.GetScene().Service<Motions>();
}

bool isAlive(const std::shared_ptr<MotionState>& state) {
  return state && state->Owner;
}

}  // namespace

void Motion::Play() {
  if (isAlive(state)) motionsOf(*state->Owner).Play(state);
}

void Motion::Pause() {
  if (state) state->IsPlaying = false;
}

void Motion::Rewind() {
  if (isAlive(state)) motionsOf(*state->Owner).Rewind(*state);
}

void Motion::Kill() {
  if (!isAlive(state)) return;
  motionsOf(*state->Owner).Stop(*state);
  state->Owner = nullptr;
}

void Motion::Complete() {
  if (isAlive(state)) motionsOf(*state->Owner).Complete(*state);
}

Motion& Motion::SetDelay(double seconds) {
  if (state) state->Delay = seconds;
  return *this;
}

Motion& Motion::SetCompletion(std::function<void()> completion) {
  if (state) state->Completion = std::move(completion);
  return *this;
}

Motion& Motion::Repeat() {
  if (state) state->Repeats = true;
  return *this;
}

Motion& Motion::AppendPause(double seconds) {
  if (state) state->Length += seconds;
  return *this;
}

Motion& Motion::Insert(double time, Motion part) {
  if (!isAlive(state) || !isAlive(part.state)) return *this;
  MotionState& inner = *part.state;
  const double begin = time + inner.Delay;
  const double end = begin + inner.Length;
  auto& motions = motionsOf(*state->Owner);
  for (const auto& track : inner.Tracks) {
    track->Start += begin;
    motions.Add(*state, track);
  }
  state->ReplacedTracks += inner.ReplacedTracks;
  if (inner.Completion) {
    const auto call = [completion = inner.Completion](float progress) {
      if (progress == 1) completion();
    };
    motions.Add(*state, std::make_shared<Track>(Track{.Owner = inner.Owner, .Name = {}, .Step = call, .Start = end}));
  }
  std::ranges::stable_sort(state->Tracks, {}, [](const auto& track) { return track->Start; });
  state->Length = std::max(state->Length, end);
  inner.Tracks.clear();
  part.Kill();
  return *this;
}

bool Motion::IsPlaying() const {
  return isAlive(state) && state->IsPlaying;
}

Ticket Motion::End() const {
  return state ? state->End : Ticket();
}

double Motion::length() const {
  return state ? state->Length : 0;
}

Motion Play(Track track, const Pace& pace) {
  if (!track.Owner) return {};
  const auto state = motionsOf(*track.Owner).Begin(*track.Owner, pace);
  track.Duration = pace.Duration;
  track.Curve = pace.Curve;
  motionsOf(*state->Owner).Add(*state, std::make_shared<Track>(std::move(track)));
  return Motion(state);
}

Motion Run(Object& owner, std::function<void(float)> step, const Pace& pace) {
  return Play({.Owner = owner, .Name = {}, .Step = std::move(step)}, pace);
}

Motion Sequence(Object& owner) {
  return Motion(motionsOf(owner).Begin(owner, {.Duration = 0}));
}

void StopMotions(const Object& owner, std::string_view property) {
  motionsOf(owner).Stop(owner, property);
}

void StopMotionsBelow(const Node& node) {
  motionsOf(node).StopBelow(node);
}

bool HasMotions(const Object& owner) {
  return motionsOf(owner).Has(owner);
}

}  // namespace engine
