#pragma once

#include <array>
#include <deque>
#include <glm/mat4x4.hpp>
#include <glm/vec4.hpp>
#include <memory>
#include <string_view>
#include <vector>

#include "engine/events/Event.h"
#include "engine/graphics/Clip.h"

namespace engine {

class DrawList;
class Pictures;

/// Plays the clips of one figure on two tracks. Where both tracks move the same part, the second one counts. Parts that
/// no track moves are shown as at the beginning of the clip "rest", if there is one.
class ClipPlayer {
public:
  static constexpr int TrackCount = 2;

  /// A clip that is played or waits for its turn.
  struct Entry {
    const Clip* What;
    bool Loops;
    /// A factor for the speed of the clip. If it is negative, the clip plays backwards from Time.
    float Speed = 1;
    float Time = 0;
    /// Seconds until the clip begins. Until then it isn't shown.
    float Delay = 0;
    bool IsOver = false;
    /// Raised at the end of each repetition.
    Event<void()> Completed;
  };

  explicit ClipPlayer(std::shared_ptr<const std::vector<Clip>> clips) : clips(std::move(clips)) {}

  const std::vector<Clip>& Clips() const { return *clips; }

  /// Plays a clip at once and drops everything that the track had. Returns null if there is no such clip.
  std::shared_ptr<Entry> Play(int track, std::string_view clip, bool loops = false);
  /// Plays a clip when all earlier clips of the track have ended. If the clip before the new one loops, its present
  /// repetition is the last.
  std::shared_ptr<Entry> Queue(int track, std::string_view clip, bool loops = false);
  void Clear(int track);
  /// What the track shows: the playing clip, or the last one with its final keyframe. Null on an empty track.
  std::shared_ptr<Entry> Current(int track) const;

  /// A factor for the speed of all tracks.
  float Speed = 1;
  /// Raised at the end of each repetition of a clip, after the Completed event of its entry.
  Event<void(Entry&)> Completed;

  void Advance(float seconds);
  /// Whether the next Advance can change what is seen.
  bool IsMoving() const;

  void Draw(DrawList& list, Pictures& pictures, const glm::mat4& place, const glm::vec4& tint) const;

private:
  static constexpr std::string_view Rest = "rest";

  void advance(int track, float seconds);

  std::shared_ptr<const std::vector<Clip>> clips;
  std::array<std::deque<std::shared_ptr<Entry>>, TrackCount> tracks;
};

}  // namespace engine
