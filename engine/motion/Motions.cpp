#include "engine/motion/Motions.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/scene/Guard.h"
#include "engine/scene/Scene.h"
#include "engine/scene/TakeOut.h"

namespace engine {

namespace {

bool isOpen(const Track& track) {
  return track.Now == Track::Stage::Ahead || track.Now == Track::Stage::Moving;
}

bool belongs(const MotionState& state, const Object& owner) {
  return state.Owner == &owner ||
         std::ranges::any_of(state.Tracks, [&](const auto& track) { return isOpen(track) && track.Owner == &owner; });
}

}  // namespace

Motions::Motions(Scene& scene)
    : scene(scene),
      frames(scene.During(Phase::Motion).Subscribe([this] { runFrame(); })),
      settings(scene.PropertySet.Subscribe(
          [this](Object& owner, std::string_view property) { endMoving(owner, property); })) {}

std::shared_ptr<MotionState> Motions::Begin(Object& owner, const Pace& pace) {
  const auto state = std::make_shared<MotionState>(owner);
  state->Length = pace.Duration;
  state->Delay = pace.Delay;
  Play(state);
  return state;
}

void Motions::Play(const std::shared_ptr<MotionState>& state) {
  if (state->IsOver || state->IsPlaying) return;
  state->IsPlaying = true;
  state->FirstFrame = scene.GetClock().Frame();
  if (!std::exchange(state->IsListed, true)) listed.push_back(state);
}

void Motions::Rewind(MotionState& state) {
  for (auto track = state.Tracks.rbegin(); track != state.Tracks.rend(); ++track) {
    const bool hasMoved = track->Now == Track::Stage::Moving || track->Now == Track::Stage::Arrived;
    if (hasMoved && track->Owner) step(*track, 0);
    track->Now = Track::Stage::Ahead;
  }
  state.Time = 0;
  state.FirstFrame = scene.GetClock().Frame();
  if (std::exchange(state.IsOver, false)) state.End = Ticket::Open();
}

void Motions::Complete(MotionState& state) {
  if (state.IsOver) return;
  state.Time = state.Delay + state.Length;
  applyTime(state);
  if (!state.IsOver) arrive(state);
}

void Motions::Stop(MotionState& state) {
  if (std::exchange(state.IsOver, true)) return;
  state.IsPlaying = false;
  state.End.Settle(false);
}

void Motions::Stop(const Object& owner, std::string_view property) {
  const size_t count = listed.size();
  for (size_t index = 0; index < count; ++index) {
    const auto state = listed[index];
    if (!state->IsPlaying) continue;
    if (property.empty() && state->Owner == &owner) {
      Stop(*state);
    } else {
      leaveOut(*state, [&](const Track& track) {
        return track.Owner == &owner && (property.empty() || track.Name == property);
      });
    }
  }
}

void Motions::StopBelow(const Node& node) {
  const auto isThere = [&](const Ref<Object>& owner) {
    const auto* component = dynamic_cast<const Component*>(owner.Get());
    const auto* place = component ? &component->GetNode() : dynamic_cast<const Node*>(owner.Get());
    return place && (place == &node || place->IsBelow(node));
  };
  const size_t count = listed.size();
  for (size_t index = 0; index < count; ++index) {
    const auto state = listed[index];
    if (!state->IsPlaying) continue;
    if (isThere(state->Owner)) {
      Stop(*state);
    } else {
      leaveOut(*state, [&](const Track& track) { return isThere(track.Owner); });
    }
  }
}

void Motions::endMoving(const Object& owner, std::string_view property) {
  if (isStepping) return;
  const size_t count = listed.size();
  for (size_t index = 0; index < count; ++index) {
    const auto state = listed[index];
    if (!state->IsPlaying) continue;
    leaveOut(*state, [&](const Track& track) {
      return track.Now == Track::Stage::Moving && track.Name == property && track.Owner == &owner;
    });
  }
}

void Motions::Finish(const Object& owner) {
  const size_t count = listed.size();
  for (size_t index = 0; index < count; ++index) {
    const auto state = listed[index];
    if (state->IsPlaying && belongs(*state, owner)) Complete(*state);
  }
}

bool Motions::Has(const Object& owner) const {
  return std::ranges::any_of(listed, [&](const auto& state) { return state->IsPlaying && belongs(*state, owner); });
}

void Motions::runFrame() {
  const size_t count = listed.size();
  for (size_t index = 0; index < count; ++index) {
    const auto state = listed[index];
    if (state->IsPlaying) advance(*state);
  }
  TakeOut(listed, [](const auto& state) {
    state->IsListed = state->IsPlaying;
    return !state->IsPlaying;
  });
}

void Motions::advance(MotionState& state) {
  if (!state.Owner) return Stop(state);
  // The time of this frame had passed before the motion began.
  if (state.FirstFrame != scene.GetClock().Frame()) state.Time += scene.GetClock().Delta() * state.Scale;
  applyTime(state);
  const double end = state.Delay + state.Length;
  if (!state.IsPlaying || !Clock::IsReached(state.Time, end)) return;
  if (!state.Repeats) return arrive(state);
  state.Time = state.Delay + (state.Length > 0 ? std::fmod(std::max(0.0, state.Time - end), state.Length) : 0);
  for (auto& track : state.Tracks) {
    if (track.Now == Track::Stage::Arrived) track.Now = Track::Stage::Ahead;
  }
}

/// Moves every track to where it stands at the state's time.
void Motions::applyTime(MotionState& state) {
  for (auto& track : state.Tracks) {
    const double time = state.Time - state.Delay - track.Start;
    if (!Clock::IsReached(time, 0) || !isOpen(track)) continue;
    // Who waited for the replaced motion may do anything now.
    if (track.Now == Track::Stage::Ahead) Replace(track);
    if (!track.Owner) {
      track.Now = Track::Stage::Arrived;
      continue;
    }
    track.Owner->isMoving = true;
    const bool arrives = Clock::IsReached(time, track.Duration);
    track.Now = arrives ? Track::Stage::Arrived : Track::Stage::Moving;
    const float part = arrives ? 1 : Apply(track.Curve, static_cast<float>(std::max(0.0, time) / track.Duration));
    if (!step(track, part)) track.Now = Track::Stage::Arrived;
    if (state.IsOver) return;
  }
}

bool Motions::step(Track& track, float part) {
  const bool wasStepping = std::exchange(isStepping, true);
  const bool works = RunGuarded(*track.Owner, [&] { track.Step(part); });
  isStepping = wasStepping;
  return works;
}

void Motions::arrive(MotionState& state) {
  auto end = state.End;
  state.IsPlaying = false;
  state.IsOver = true;
  // The completion may play the motion again, or set another completion.
  if (const auto completion = state.Completion) RunGuarded("the completion of a motion", completion);
  end.Settle(true);
}

void Motions::Replace(const Track& track) {
  if (track.Name.empty()) return;
  const size_t count = listed.size();
  for (size_t index = 0; index < count; ++index) {
    const auto state = listed[index];
    if (!state->IsPlaying) continue;
    leaveOut(*state, [&](const Track& other) { return other.Now == Track::Stage::Moving && other.MovesSame(track); });
  }
}

/// Ends the tracks that are meant, and the motion if it has no others.
void Motions::leaveOut(MotionState& state, const std::function<bool(const Track&)>& isMeant) {
  bool changed = false;
  for (auto& track : state.Tracks) {
    if (!isOpen(track) || !isMeant(track)) continue;
    track.Now = Track::Stage::Replaced;
    changed = true;
  }
  const auto isReplaced = [](const Track& track) { return track.Now == Track::Stage::Replaced; };
  if (changed && std::ranges::all_of(state.Tracks, isReplaced)) Stop(state);
}

}  // namespace engine
