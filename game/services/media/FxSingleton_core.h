#pragma once

#include <functional>

#include "engine/events/Event.h"
#include "engine/scene/Routine.h"
#include "game/services/media/SoundType.h"

namespace engine {
class Scene;
class Sounds;
}  // namespace engine

namespace game {

/// Plays the short sounds, as loud as the user wants them.
class FxSingleton_core {
public:
  static FxSingleton_core& Instance();
  explicit FxSingleton_core(engine::Scene& scene);

  /// Plays the clip of that name. Sounds overlap. The call comes when this one has been heard, and never where there is
  /// none.
  void PlayFx(std::string_view soundName, std::function<void()> onFinished = {});
  void PlayFx(SoundType sound, std::function<void()> onFinished = {}) {
    PlayFx(AudioClipName(sound), std::move(onFinished));
  }
  /// In seconds; 0 where there is none.
  double GetAudioClipLengthForSoundName(std::string_view soundName) const;

  /// Windows that open and close together make one sound, that of the last one.
  void PlayWindowOpenFx() { playWindowFx(SoundType::WindowShow); }
  void PlayWindowCloseFx() { playWindowFx(SoundType::WindowHide); }

private:
  void playWindowFx(SoundType sound);
  engine::Routine playWindowFxSoon();
  void applyVolume(float volume) const;

  engine::Scene& scene;
  engine::Sounds& sounds;
  SoundType windowSound = SoundType::WindowShow;
  engine::RoutineHandle windowRoutine;
  engine::Subscription volumeChanges;
};

}  // namespace game
