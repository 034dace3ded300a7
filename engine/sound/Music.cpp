/*
 * Streams one piece through SDL_mixer's music hook, which calls mix on the audio thread. Play
 * removes the hook, replaces the piece and sets the hook again, so the piece never changes while
 * mix may be using it. Stop keeps the piece, so Length and Position still answer afterwards.
 */
#include "engine/sound/Music.h"

#include <SDL_mixer.h>

#include <algorithm>
#include <exception>
#include <utility>

#include "engine/scene/Scene.h"
#include "engine/sound/Piece.h"
#include "engine/sound/SoundFile.h"
#include "engine/sound/Sounds.h"
#include "engine/storage/Log.h"

namespace engine {

// Makes Sounds first, which opens the audio device. So the device is closed after the music.
Music::Music(Scene& scene) {
  scene.Service<Sounds>();
}

Music::~Music() {
  Stop();
}

void Music::Play(std::string_view name) {
  Stop();
  piece.reset();
  if (missing.contains(name)) return;
  try {
    if (auto file = ReadSound(name)) piece = std::make_unique<Piece>(std::move(*file));
  } catch (const std::exception& error) {
    LogWarning("The music \"{}\" cannot be played: {}", name, error.what());
  }
  if (!piece) {
    // Names that failed for either reason are remembered, so that later calls neither read the
    // file nor log again.
    missing.emplace(name);
    return;
  }
  isStopped = false;
  Mix_HookMusic(&Music::mix, this);
}

/// Removes the callback. When this returns, the audio thread no longer uses the piece.
void Music::Stop() {
  Mix_HookMusic(nullptr, nullptr);
  isStopped = true;
}

void Music::mix(void* music, std::uint8_t* stream, int size) {
  const auto& self = *static_cast<Music*>(music);
  self.piece->MixInto({stream, static_cast<size_t>(size)}, static_cast<int>(self.volume * MIX_MAX_VOLUME));
}

bool Music::IsPlaying() const {
  // The order matters: isStopped is false only after Play has set a piece, so a null piece is
  // never followed.
  return !isStopped && !piece->IsOver();
}

double Music::Length() const {
  return piece ? piece->Length() : 0;
}

double Music::Position() const {
  return piece ? piece->Position() : 0;
}

void Music::SetVolume(float newVolume) {
  volume = std::clamp(newVolume, 0.f, 1.f);
}

Property<float> VolumeOf(Music& music, Object& owner) {
  return {.Owner = owner,
          .Name = "music volume",
          .Get = [&music] { return music.Volume(); },
          .Set = [&music](float volume) { music.SetVolume(volume); }};
}

}  // namespace engine
