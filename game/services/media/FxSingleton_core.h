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

/// Plays short sounds at the volume of the user's settings.
class FxSingleton_core {
public:
  static FxSingleton_core& Instance();
  explicit FxSingleton_core(engine::Scene& scene);

  /// Plays a sound, in addition to those that are playing. `onFinished` is called at its end, and never if the sound
  /// doesn't exist.
  void PlayFx(std::string_view soundName, std::function<void()> onFinished = {});
  void PlayFx(SoundType sound, std::function<void()> onFinished = {}) {
    PlayFx(AudioClipName(sound), std::move(onFinished));
  }
  /// The length of a sound in seconds; 0 if the sound doesn't exist.
  double GetAudioClipLengthForSoundName(std::string_view soundName) const;

  /// Plays the sound of a window that opens or closes. If several windows do so in one frame, only the last sound is
  /// played.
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
