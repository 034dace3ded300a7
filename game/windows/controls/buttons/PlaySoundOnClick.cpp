/*
 * Plays a sound for a click on the node. A replacement counts from the next frame on, so the order
 * in which a click's listeners run doesn't matter.
 */
#include "game/windows/controls/buttons/PlaySoundOnClick.h"

#include "engine/scene/Scene.h"
#include "game/services/media/FxSingleton_core.h"
#include "game/windows/controls/buttons/UIOnClickEventDetector.h"

namespace game {

void PlaySoundOnClick::Replace(std::string_view sound) {
  const int frame = GetScene().GetClock().Frame();
  // Only the first call in a frame saves the old sound: after A, replacing it by B and then C
  // still leaves A here.
  if (replacedInFrame != frame) before = replacement;
  replacement = sound;
  replacedInFrame = frame;
}

void PlaySoundOnClick::ReplaceNow(std::string_view sound) {
  // Sets both, so that play finds the new sound even in a frame in which Replace was called.
  before = replacement = sound;
}

void PlaySoundOnClick::OnCreated() {
  auto* detector = GetNode().Find<UIOnClickEventDetector>();
  if (!detector) detector = &GetNode().Add<UIOnClickEventDetector>();
  Listen(detector->OnClick, [this](engine::Node&) { play(); });
}

void PlaySoundOnClick::play() {
  if (SilentButton) return;
  const std::string& other = replacedInFrame == GetScene().GetClock().Frame() ? before : replacement;
  FxSingleton_core::Instance().PlayFx(other.empty() ? Sound : other);
}

}  // namespace game
