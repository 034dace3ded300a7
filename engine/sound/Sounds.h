#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>

struct Mix_Chunk;

namespace engine {

/// The sound card, and the short sounds that play on it: scene.Service<Sounds>(). Without a card everything goes its
/// way in silence.
///
/// A sound is the file of its name in the folder "sounds" of the assets. One that is missing is silent, and the log
/// says so once.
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

  Mix_Chunk* find(std::string_view name);
  void applyVolume() const;

  bool hasDevice = false;
  float volume = 1;
  bool muted = false;
  /// Missing ones are null.
  std::map<std::string, std::unique_ptr<Mix_Chunk, Free>, std::less<>> sounds;
};

}  // namespace engine
