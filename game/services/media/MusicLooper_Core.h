#pragma once

#include <string>
#include <vector>

#include "engine/motion/Motion.h"
#include "engine/scene/Component.h"

namespace engine {
class Music;
}

namespace game {

inline const std::vector<std::string> MenuMusic{"Harbour", "Evening"};
/// The music during a game: softer pieces with long silences between them.
inline const std::vector<std::string> GameMusic{"Morning", "Vineyard", "Voyage", "Mountains", "Market",
                                                "Temple",  "Rain",     "Road",   "Stars"};

/// Plays music while this component is enabled: all tracks in random order, again and again. Each track is faded in and
/// out.
class MusicLooper_Core : public engine::Component {
public:
  std::vector<std::string> Tracks = MenuMusic;
  double FadeDuration = 3;

  void FadeOut(double duration);
  void FadeIn(double duration);

protected:
  void OnCreated() override;
  void OnEnabled() override;
  void OnUpdate() override;
  void OnDisabled() override;
  void OnQuit() override;

private:
  void playNextClip();
  std::vector<std::string> getRandomSoundtrackSet() const;

  engine::Music* music = nullptr;
  /// The tracks that are still to be played before all tracks are shuffled again.
  std::vector<std::string> soundtrackSet;
  std::string current;
  engine::Motion fadingIn;
  engine::Motion fadingOut;
};

}  // namespace game
