#pragma once

#include <string>
#include <string_view>

#include "engine/scene/Component.h"

namespace game {

/// Plays a sound when its control is clicked or submitted.
class PlaySoundOnClick : public engine::Component {
public:
  std::string Sound = "SOUND_CLICK";
  bool SilentButton = false;

  /// Replaces the sound from the next frame on, so that the click that causes the change still plays the old sound.
  /// After an empty name, `Sound` is played again.
  void Replace(std::string_view sound);
  void ReplaceNow(std::string_view sound);

protected:
  void OnCreated() override;

private:
  void play();

  std::string replacement;
  std::string before;
  int replacedInFrame = -1;
};

}  // namespace game
