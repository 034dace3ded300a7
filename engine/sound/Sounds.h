#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

struct Mix_Chunk;

namespace engine {

/// The sound card, and the short sounds that play on it: scene.Service<Sounds>(). Without a card everything goes its
/// way in silence.
///
/// A sound is the file of its name in the folder "sounds" of the assets. One that is missing is silent, and the log
/// says so once. A sound that is heard often has further takes, "NAME.2.ogg" and so on, which are played in turn.
class Sounds {
public:
  Sounds();
  ~Sounds();
  Sounds(const Sounds&) = delete;
  Sounds& operator=(const Sounds&) = delete;

  /// Reads the sound from the disk, so that its first playing does not have to. Says whether there is one.
  bool Load(std::string_view name);
  /// Plays it over whatever plays already.
  void Play(std::string_view name);
  /// In seconds; 0 for a missing sound.
  double Length(std::string_view name);

  /// From 0 to 1, for all sounds but music.
  float Volume() const { return volume; }
  void SetVolume(float newVolume);
  bool IsMuted() const { return muted; }
  void Mute(bool mute);

private:
  struct Free {
    void operator()(Mix_Chunk* sound) const;
  };

  struct Sound {
    /// None for a missing sound.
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
