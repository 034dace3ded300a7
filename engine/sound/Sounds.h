#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

struct Mix_Chunk;

namespace engine {

/// Plays short sounds: scene.Service<Sounds>(). Without a sound card, everything is silent. The sound NAME is the file
/// sounds/NAME.ogg of the assets. A missing sound is silent and logged once. Frequent sounds have further recordings,
/// NAME.2.ogg and so on, which are played in turn.
class Sounds {
public:
  Sounds();
  ~Sounds();
  Sounds(const Sounds&) = delete;
  Sounds& operator=(const Sounds&) = delete;

  /// Loads a sound ahead of its first use. Returns whether it exists.
  bool Load(std::string_view name);
  /// Plays a sound, in addition to those that are playing already.
  void Play(std::string_view name);
  /// Length in seconds; 0 for a missing sound.
  double Length(std::string_view name);

  /// Volume of all sounds except for music, from 0 to 1.
  float Volume() const { return volume; }
  void SetVolume(float newVolume);
  void Mute(bool mute);

private:
  struct Free {
    void operator()(Mix_Chunk* sound) const;
  };

  struct Sound {
    /// The recordings of the sound. Empty for a missing sound.
    std::vector<std::unique_ptr<Mix_Chunk, Free>> Takes;
    size_t Next = 0;
  };

  Sound& find(std::string_view name);
  static bool addTake(Sound& sound, std::string_view name, const std::string& file);
  void applyVolume() const;

  bool hasDevice = false;
  float volume = 1;
  bool muted = false;
  std::map<std::string, Sound, std::less<>> sounds;
};

}  // namespace engine
