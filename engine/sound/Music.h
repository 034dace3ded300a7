#pragma once

#include <atomic>
#include <cstdint>
#include <memory>
#include <set>
#include <string>
#include <string_view>

#include "engine/motion/Property.h"

namespace engine {

class Piece;
class Scene;

/// Plays one piece of music at a time: scene.Service<Music>().
class Music {
public:
  explicit Music(Scene& scene);
  ~Music();
  Music(const Music&) = delete;
  Music& operator=(const Music&) = delete;

  /// Plays the piece once from its beginning, in place of the one before. A missing one is silent, and the log says
  /// so once.
  void Play(std::string_view name);
  void Stop();
  bool IsPlaying() const;
  /// In seconds, of the piece that was played last.
  double Length() const;
  double Position() const;

  /// From 0 to 1.
  float Volume() const { return volume; }
  void SetVolume(float newVolume);

private:
  static void mix(void* music, std::uint8_t* stream, int size);

  /// The sound card's thread reads it.
  std::atomic<float> volume = 1;
  std::set<std::string, std::less<>> missing;
  std::unique_ptr<Piece> piece;
  bool isStopped = true;
};

/// For fades, which end with their owner: Move(VolumeOf(music, *this), 0, {.Duration = 3}).
Property<float> VolumeOf(Music& music, Object& owner);

}  // namespace engine
