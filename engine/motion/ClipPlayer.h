#pragma once

#include <map>
#include <memory>
#include <string_view>
#include <vector>

#include "engine/motion/Clip.h"
#include "engine/scene/Event.h"

namespace engine {

/// A clip on a track. Time and speed may be changed while it plays.
struct ClipEntry {
  const Clip* Playing = nullptr;
  bool Loops = false;
  /// Seconds until it begins. Until then it shows nothing.
  double Delay = 0;
  /// Where it stands, from 0 to the duration of the clip.
  double Time = 0;
  /// Below 0 it plays backwards.
  double Speed = 1;
  /// Whenever it has been played to its end. It then stays there, or begins again.
  Event<void()> Completed;
  /// It rests at its end.
  bool HasCompleted = false;
};

/// Plays clips on numbered tracks. Of several tracks the highest one that has something to show is seen.
class ClipPlayer {
public:
  explicit ClipPlayer(std::vector<Clip> clips) : clips(std::move(clips)) {}
  ClipPlayer(const ClipPlayer&) = delete;
  ClipPlayer& operator=(const ClipPlayer&) = delete;

  const std::vector<Clip>& Clips() const { return clips; }
  /// None if there is no clip of that name.
  const Clip* Find(std::string_view name) const;

  /// In place of everything on the track.
  ClipEntry& Play(int track, const Clip& clip, bool loops);
  /// When the entry before it has been played to its end, or the present round of it if it loops.
  ClipEntry& Queue(int track, const Clip& clip, bool loops, double delay = 0);
  void Clear(int track) { tracks.erase(track); }
  void Clear() { tracks.clear(); }

  /// None on an empty track.
  ClipEntry* Current(int track) const;
  void Advance(double seconds);
  /// Empty where no track shows one: the object then looks as it does at rest.
  std::string_view Picture() const;

  /// Speed of all tracks.
  double Speed = 1;
  /// Whenever an entry of any track has been played to its end.
  Event<void(ClipEntry&)> Completed;

private:
  using Track = std::vector<std::shared_ptr<ClipEntry>>;

  void advance(int track, double seconds);

  std::vector<Clip> clips;
  /// The current entry of each track, and those that follow it.
  std::map<int, Track> tracks;
};

}  // namespace engine
