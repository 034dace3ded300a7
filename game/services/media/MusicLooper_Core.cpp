/*
 * Plays shuffled tracks one after another through the scene's music service. OnUpdate drives it:
 * near the end of a track it starts the fade-out, and once the music has stopped it takes the next
 * track, which fades in. The two fades write the same volume, so starting one kills the other.
 */
#include "game/services/media/MusicLooper_Core.h"

#include <algorithm>
#include <random>

#include "engine/scene/Scene.h"
#include "engine/sound/Music.h"
#include "game/foundation/GlobalPrefs_core.h"

namespace game {

void MusicLooper_Core::OnCreated() {
  music = &GetScene().Service<engine::Music>();
  Listen(GlobalPrefs_core::Instance().MusicVolume.OnChanged, [this](float volume) {
    // A fade-out goes on undisturbed, but a fade-in is cut short, since it would lead to the old
    // volume.
    if (fadingOut.IsPlaying()) return;
    fadingIn.Kill();
    music->SetVolume(volume);
  });
}

void MusicLooper_Core::OnEnabled() {
  playNextClip();
}

void MusicLooper_Core::OnUpdate() {
  if (!music->IsPlaying() && !fadingOut.IsPlaying()) {
    playNextClip();
  } else if (!fadingIn.IsPlaying() && !fadingOut.IsPlaying() && music->Length() - music->Position() <= FadeDuration) {
    // With a fade of 3 seconds, a track of 180 seconds starts to fade at 177.
    FadeOut(FadeDuration);
  }
}

void MusicLooper_Core::OnDisabled() {
  fadingIn.Kill();
  fadingOut.Kill();
  music->Stop();
}

void MusicLooper_Core::OnQuit() {
  music->Stop();
}

void MusicLooper_Core::FadeOut(double duration) {
  if (!music || fadingOut.IsPlaying()) return;
  fadingIn.Kill();
  fadingOut = Move(VolumeOf(*music, *this), 0, {.Duration = duration, .Curve = engine::Ease::Linear});
}

void MusicLooper_Core::FadeIn(double duration) {
  if (!music || fadingIn.IsPlaying()) return;
  fadingOut.Kill();
  const float volume = GlobalPrefs_core::Instance().MusicVolume.Get();
  fadingIn = MoveFrom(VolumeOf(*music, *this), 0, volume, {.Duration = duration, .Curve = engine::Ease::InQuadratic});
}

void MusicLooper_Core::playNextClip() {
  if (Tracks.empty()) return;
  // Changed Tracks are heard only when the old list is used up.
  if (soundtrackSet.empty()) soundtrackSet = getRandomSoundtrackSet();
  current = std::move(soundtrackSet.back());
  soundtrackSet.pop_back();
  music->SetVolume(0);
  music->Play(current);
  FadeIn(FadeDuration);
}

/// All tracks in random order. The last one of the list is played first.
std::vector<std::string> MusicLooper_Core::getRandomSoundtrackSet() const {
  static std::mt19937 random{std::random_device{}()};
  auto set = Tracks;
  std::ranges::shuffle(set, random);
  // Keeps the track just played from opening the next round. A single track swaps with itself and
  // repeats. back() needs a track, which playNextClip ensures.
  if (set.back() == current) std::swap(set.front(), set.back());
  return set;
}

}  // namespace game
