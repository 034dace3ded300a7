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

/// Plays the clips of one figure on two tracks. Where both move a part of the same name, the second one rules. What no
/// track moves stands as the clip "rest" begins, if there is one.
class ClipPlayer {
public:
  static constexpr int TrackCount = 2;

  /// A clip that is played or waits for its turn.
  struct Entry {
    const Clip* What;
    bool Loops;
    /// Negative ones play backwards, from wherever Time is.
    float Speed = 1;
    float Time = 0;
    /// Seconds until it begins. Nothing is seen of it before.
    float Delay = 0;
    bool IsOver = false;
    /// At the end of each round.
    Event<void()> Completed;
  };

  explicit ClipPlayer(std::shared_ptr<const std::vector<Clip>> clips) : clips(std::move(clips)) {}

  const std::vector<Clip>& Clips() const { return *clips; }

  /// At once, in place of all that the track had. Answers none where there is no such clip.
  std::shared_ptr<Entry> Play(int track, std::string_view clip, bool loops = false);
  /// When all before it have ended; a looping one ends with its round.
  std::shared_ptr<Entry> Queue(int track, std::string_view clip, bool loops = false);
  void Clear(int track);
  /// None on an empty track. One that has ended stays as it was last.
  std::shared_ptr<Entry> Current(int track) const;

  /// Of all tracks.
  float Speed = 1;
  /// After that of the entry.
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
