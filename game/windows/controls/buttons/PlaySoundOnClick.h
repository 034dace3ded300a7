#pragma once

#include <string>
#include <string_view>

#include "engine/scene/Component.h"

namespace game {

/// The sound of a control that is clicked or submitted.
class PlaySoundOnClick : public engine::Component {
public:
  std::string Sound = "SOUND_CLICK";
  bool SilentButton = false;

  /// Another sound than its own; empty ends that. It holds from the next frame on, so that the click which asks for it
  /// still sounds as it did.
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
