#include "engine/sound/Sounds.h"

#include <SDL.h>
#include <SDL_mixer.h>

#include <algorithm>

#include "engine/sound/SoundFile.h"
#include "engine/storage/Assets.h"
#include "engine/storage/Log.h"

namespace engine {
namespace {

/// The size of the audio buffer: about 46 ms of delay. A smaller one would wake the processor more often, also while
/// the game is idle.
constexpr int BufferedFrames = 2048;
constexpr int SoundsAtOnce = 32;

/// Opens the audio device. Checks first whether there is one, since opening a missing one prints errors to the console.
bool openDevice() {
  return SDL_InitSubSystem(SDL_INIT_AUDIO) == 0 && SDL_GetNumAudioDevices(0) != 0 &&
         Mix_OpenAudio(SoundRate, AUDIO_S16SYS, SoundChannels, BufferedFrames) == 0;
}

/// Opens SDL's dummy driver, which plays silently at normal speed.
bool openSilence() {
  LogDebug("There is no sound device: the game is silent");
  // SDL only accepts another driver after the first one was closed.
  SDL_QuitSubSystem(SDL_INIT_AUDIO);
  SDL_SetHintWithPriority(SDL_HINT_AUDIODRIVER, "dummy", SDL_HINT_OVERRIDE);
  const bool opened = openDevice();
  SDL_ResetHint(SDL_HINT_AUDIODRIVER);
  return opened;
}

}  // namespace

Sounds::Sounds() : hasDevice(openDevice() || openSilence()) {
  if (!hasDevice) LogWarning("Sounds cannot be played: {}", SDL_GetError());
  Mix_AllocateChannels(SoundsAtOnce);
}

Sounds::~Sounds() {
  sounds.clear();
  if (hasDevice) Mix_CloseAudio();
  SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

bool Sounds::Load(std::string_view name) {
  return !find(name).Takes.empty();
}

void Sounds::Play(std::string_view name) {
  auto& sound = find(name);
  if (sound.Takes.empty()) return;
  Mix_PlayChannel(-1, sound.Takes[sound.Next].get(), 0);
  if (++sound.Next < sound.Takes.size()) return;
  // Further recordings are read one by one, since reading all would delay the start of the program.
  const auto file = ReadAsset(fmt::format("sounds/{}.{}.ogg", name, sound.Next + 1));
  if (!file || !addTake(sound, name, *file)) sound.Next = 0;
}

double Sounds::Length(std::string_view name) {
  const auto& sound = find(name);
  return sound.Takes.empty() ? 0 : sound.Takes.front()->alen / double(SoundRate * SoundChannels * sizeof(Sint16));
}

void Sounds::SetVolume(float newVolume) {
  volume = std::clamp(newVolume, 0.f, 1.f);
  applyVolume();
}

void Sounds::Mute(bool mute) {
  muted = mute;
  applyVolume();
}

void Sounds::applyVolume() const {
  Mix_Volume(-1, muted ? 0 : static_cast<int>(volume * MIX_MAX_VOLUME));
}

Sounds::Sound& Sounds::find(std::string_view name) {
  const auto known = sounds.find(name);
  if (known != sounds.end()) return known->second;
  auto& sound = sounds[std::string(name)];
  if (const auto file = ReadSound(name)) addTake(sound, name, *file);
  return sound;
}

bool Sounds::addTake(Sound& sound, std::string_view name, const std::string& file) {
  std::unique_ptr<Mix_Chunk, Free> take(
      Mix_LoadWAV_RW(SDL_RWFromConstMem(file.data(), static_cast<int>(file.size())), 1));
  if (!take) {
    LogWarning("The sound \"{}\" cannot be played: {}", name, SDL_GetError());
    return false;
  }
  sound.Takes.push_back(std::move(take));
  return true;
}

void Sounds::Free::operator()(Mix_Chunk* sound) const {
  Mix_FreeChunk(sound);
}

}  // namespace engine
