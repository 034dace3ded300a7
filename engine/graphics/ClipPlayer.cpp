#include "engine/graphics/ClipPlayer.h"

#include <algorithm>
#include <cmath>
#include <glm/ext/matrix_transform.hpp>
#include <glm/trigonometric.hpp>

#include "engine/graphics/DrawList.h"
#include "engine/graphics/Pictures.h"
#include "engine/storage/Log.h"

namespace engine {

std::shared_ptr<ClipPlayer::Entry> ClipPlayer::Play(int track, std::string_view clip, bool loops) {
  Clear(track);
  return Queue(track, clip, loops);
}

std::shared_ptr<ClipPlayer::Entry> ClipPlayer::Queue(int track, std::string_view name, bool loops) {
  const auto clip = std::ranges::find(*clips, name, &Clip::Name);
  if (clip == clips->end()) {
    LogWarning("There is no clip \"{}\".", name);
    return nullptr;
  }
  auto entry = std::make_shared<Entry>();
  entry->What = &*clip;
  entry->Loops = loops;
  tracks.at(track).push_back(entry);
  return entry;
}

void ClipPlayer::Clear(int track) {
  tracks.at(track).clear();
}

std::shared_ptr<ClipPlayer::Entry> ClipPlayer::Current(int track) const {
  return tracks.at(track).empty() ? nullptr : tracks.at(track).front();
}

void ClipPlayer::Advance(float seconds) {
  for (int track = 0; track < TrackCount; ++track) advance(track, seconds * Speed);
}

void ClipPlayer::advance(int track, float seconds) {
  auto& entries = tracks[track];
  while (const auto entry = Current(track)) {
    const bool hasNext = entries.size() > 1;
    if (entry->IsOver && !hasNext) return;
    if (const float waits = std::min(entry->Delay, std::abs(seconds)); waits > 0) {
      entry->Delay -= waits;
      seconds -= std::copysign(waits, seconds);
      if (entry->Delay > 0) return;
    }
    if (!entry->IsOver) {
      const float length = entry->What->Seconds;
      const float time = entry->Time + seconds * entry->Speed;
      const bool isBackwards = seconds * entry->Speed < 0;
      const bool isAtEnd = isBackwards ? time <= 0 : time >= length && seconds * entry->Speed > 0;
      entry->Time = std::clamp(time, 0.0f, length);
      if (!isAtEnd) return;
      // The rest of this time step belongs to the next repetition or the next clip.
      seconds = (isBackwards ? time : time - length) / entry->Speed;
      const bool goesOn = entry->Loops && !hasNext && length > 0;
      if (goesOn) {
        entry->Time = isBackwards ? length : 0;
      } else {
        entry->IsOver = true;
      }
      entry->Completed();
      Completed(*entry);
      if (Current(track) != entry) return;
      if (goesOn) continue;
    }
    if (entries.size() > 1) entries.pop_front();
  }
}

bool ClipPlayer::IsMoving() const {
  return Speed != 0 && std::ranges::any_of(tracks, [](const auto& entries) {
           return entries.size() > 1 || (!entries.empty() && !entries.front()->IsOver && entries.front()->Speed != 0);
         });
}

void ClipPlayer::Draw(DrawList& list, Pictures& pictures, const glm::mat4& place, const glm::vec4& tint) const {
  std::vector<std::pair<std::string_view, ClipKey>> poses;
  const auto take = [&](const Clip& clip, float time) {
    for (const ClipPart& part : clip.Parts) {
      auto known = std::ranges::find(poses, part.Name, &std::pair<std::string_view, ClipKey>::first);
      if (known == poses.end()) known = poses.emplace(poses.end(), part.Name, ClipKey());
      known->second = part.At(time);
    }
  };
  const auto rest = std::ranges::find(*clips, Rest, &Clip::Name);
  if (rest != clips->end()) take(*rest, 0);
  for (int track = 0; track < TrackCount; ++track) {
    const auto entry = Current(track);
    if (entry && entry->Delay <= 0) take(*entry->What, entry->Time);
  }
  for (const auto& [name, pose] : poses) {
    if (pose.Picture.empty() || pose.Alpha <= 0) continue;
    const Picture& picture = pictures.Find(pose.Picture);
    const glm::mat4 there = glm::translate(place, glm::vec3(pose.Position, 0));
    const glm::mat4 turned = glm::rotate(there, glm::radians(pose.Rotation), {0, 0, 1});
    const glm::vec2 size = picture.Size * pose.Scale;
    list.AddPicture(picture, turned, {-size / 2.0f, size}, tint * glm::vec4(1, 1, 1, pose.Alpha));
  }
}

}  // namespace engine
