/*
 * Loads the game's short sounds up front, plays them on request and keeps their volume equal to
 * the user's setting. Ordinary sounds start at once, while window sounds go through a short
 * routine that lets the last request win.
 */
#include "game/services/media/FxSingleton_core.h"

#include "engine/scene/Scene.h"
#include "engine/sound/Sounds.h"
#include "game/foundation/GlobalPrefs_core.h"

namespace game {

namespace {
constexpr float MuteThreshold = 0.01F;
}

FxSingleton_core& FxSingleton_core::Instance() {
  return engine::Scene::Current().Service<FxSingleton_core>();
}

FxSingleton_core::FxSingleton_core(engine::Scene& scene) : scene(scene), sounds(scene.Service<engine::Sounds>()) {
  // Relies on AudioClipName returning an empty name just past the last sound, which ends the loop.
  for (auto sound = SoundType::Click; !AudioClipName(sound).empty(); sound = SoundType(int32_t(sound) + 1)) {
    sounds.Load(AudioClipName(sound));
  }
  auto& volume = GlobalPrefs_core::Instance().SoundFxVolume;
  applyVolume(volume.Get());
  volumeChanges = volume.OnChanged.Subscribe([this](float changed) { applyVolume(changed); });
}

void FxSingleton_core::applyVolume(float volume) const {
  // A volume of 0.005 mutes, 0.01 doesn't.
  sounds.Mute(volume < MuteThreshold);
  sounds.SetVolume(volume);
}

void FxSingleton_core::PlayFx(std::string_view soundName, std::function<void()> onFinished) {
  const double length = GetAudioClipLengthForSoundName(soundName);
  if (length == 0) return;
  sounds.Play(soundName);
  if (onFinished) scene.StartRoutine(engine::Later(engine::Seconds(length), std::move(onFinished)));
}

double FxSingleton_core::GetAudioClipLengthForSoundName(std::string_view soundName) const {
  return soundName.empty() ? 0 : sounds.Length(soundName);
}

void FxSingleton_core::playWindowFx(SoundType sound) {
  windowSound = sound;
  // A running routine picks up the new `windowSound` when its wait ends. If a window closes and
  // another opens meanwhile, only WindowShow is heard.
  if (!windowRoutine.IsRunning()) windowRoutine = scene.StartRoutine(playWindowFxSoon());
}

engine::Routine FxSingleton_core::playWindowFxSoon() {
  co_await engine::EndOfFrame();
  co_await engine::EndOfFrame();
  PlayFx(windowSound);
}

}  // namespace game
