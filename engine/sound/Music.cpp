#include "engine/sound/Music.h"

#include <SDL_mixer.h>

#include <algorithm>

#include "engine/scene/Scene.h"
#include "engine/sound/SoundFile.h"
#include "engine/sound/Sounds.h"
#include "engine/storage/Log.h"

namespace engine {

// The sounds open the device, and close it after the music.
Music::Music(Scene& scene) {
  scene.Service<Sounds>();
}

Music::~Music() {
  Stop();
}

void Music::Play(std::string_view name) {
  piece.reset();
  if (missing.contains(name)) return;
  if (auto found = ReadSound(name)) {
    file = std::move(*found);
    piece.reset(Mix_LoadMUS_RW(SDL_RWFromConstMem(file.data(), static_cast<int>(file.size())), 1));
    if (!piece) LogWarning("The music \"{}\" cannot be played: {}", name, SDL_GetError());
  }
  if (!piece) {
    missing.emplace(name);
    return;
  }
  Mix_PlayMusic(piece.get(), 0);
  SetVolume(volume);
}

void Music::Stop() {
  Mix_HaltMusic();
}

bool Music::IsPlaying() const {
  return Mix_PlayingMusic() != 0;
}

double Music::Length() const {
  return piece ? Mix_MusicDuration(piece.get()) : 0;
}

double Music::Position() const {
  return piece ? std::max(Mix_GetMusicPosition(piece.get()), 0.0) : 0;
}

void Music::SetVolume(float newVolume) {
  volume = std::clamp(newVolume, 0.f, 1.f);
  Mix_VolumeMusic(static_cast<int>(volume * MIX_MAX_VOLUME));
}

void Music::Free::operator()(Mix_Music* piece) const {
  Mix_FreeMusic(piece);
}

Property<float> VolumeOf(Music& music, Object& owner) {
  return {.Owner = owner,
          .Name = "music volume",
          .Get = [&music] { return music.Volume(); },
          .Set = [&music](float volume) { music.SetVolume(volume); }};
}

}  // namespace engine
