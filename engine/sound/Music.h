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

  /// Plays a piece once from its beginning, and stops the one before. A missing piece is silent and logged once.
  void Play(std::string_view name);
  void Stop();
  bool IsPlaying() const;
  /// Length of the piece that was played last, in seconds.
  double Length() const;
  double Position() const;

  /// The volume of the music, from 0 to 1.
  float Volume() const { return volume; }
  void SetVolume(float newVolume);

private:
  static void mix(void* music, std::uint8_t* stream, int size);

  /// The volume, from 0 to 1. It is atomic because the audio thread reads it.
  std::atomic<float> volume = 1;
  std::set<std::string, std::less<>> missing;
  std::unique_ptr<Piece> piece;
  bool isStopped = true;
};

/// The volume as a property, for fades: Move(VolumeOf(music, *this), 0, {.Duration = 3}). A fade ends when the owner is
/// destroyed.
Property<float> VolumeOf(Music& music, Object& owner);

}  // namespace engine
