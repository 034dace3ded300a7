#include "engine/motion/ClipPlayer.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace engine {

const Clip* ClipPlayer::Find(std::string_view name) const {
  for (const auto& clip : clips) {
    if (clip.Name == name) return &clip;
  }
  return nullptr;
}

ClipEntry& ClipPlayer::Play(int track, const Clip& clip, bool loops) {
  Clear(track);
  return Queue(track, clip, loops);
}

ClipEntry& ClipPlayer::Queue(int track, const Clip& clip, bool loops, double delay) {
  auto entry = std::make_shared<ClipEntry>();
  entry->Playing = &clip;
  entry->Loops = loops;
  entry->Delay = delay;
  return *tracks[track].emplace_back(std::move(entry));
}

ClipEntry* ClipPlayer::Current(int track) const {
  const auto found = tracks.find(track);
  return found == tracks.end() ? nullptr : found->second.front().get();
}

void ClipPlayer::Advance(double seconds) {
  std::vector<int> numbers;
  for (const auto& [number, entries] : tracks) numbers.push_back(number);
  for (const int number : numbers) advance(number, seconds * Speed);
}

void ClipPlayer::advance(int track, double seconds) {
  const auto entry = tracks.contains(track) ? tracks[track].front() : nullptr;
  if (!entry || seconds <= 0) return;
  const double late = seconds - entry->Delay;
  entry->Delay = std::max(0.0, -late);
  if (late < 0) return;

  const double duration = entry->Playing->Duration;
  const bool isBackwards = entry->Speed < 0;
  const double time = entry->Time + late * entry->Speed;
  // How far it has come past its end, in time of the clip.
  const double over = isBackwards ? -time : time - duration;
  if (over < 0) {
    entry->Time = time;
    entry->HasCompleted = false;
    return;
  }
  const double inRound = entry->Loops && duration > 0 ? std::fmod(over, duration) : 0;
  const double begin = isBackwards ? duration : 0;
  entry->Time = entry->Loops ? std::abs(begin - inRound) : duration - begin;
  if (!std::exchange(entry->HasCompleted, !entry->Loops)) {
    entry->Completed();
    Completed(*entry);
  }
  if (Current(track) != entry.get() || tracks[track].size() == 1) return;
  tracks[track].erase(tracks[track].begin());
  advance(track, entry->Speed == 0 ? 0 : over / std::abs(entry->Speed));
}

std::string_view ClipPlayer::Picture() const {
  for (auto track = tracks.rbegin(); track != tracks.rend(); ++track) {
    const auto& entry = *track->second.front();
    const auto picture = entry.Delay > 0 ? std::string_view() : entry.Playing->PictureAt(entry.Time);
    if (!picture.empty()) return picture;
  }
  return {};
}

}  // namespace engine
