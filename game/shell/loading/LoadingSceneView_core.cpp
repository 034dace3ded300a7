#include "game/shell/loading/LoadingSceneView_core.h"

#include "engine/motion/Motion.h"
#include "game/windows/controls/effects/Fading.h"
#include "game/windows/input/PadlinkDozezInputManager.h"

namespace game {

namespace {

constexpr engine::Pace Fade{.Duration = 0.4, .Curve = engine::Ease::Linear};

}  // namespace

void LoadingSceneView_core::OnCreated() {
  PadlinkDozezInputManager::Instance().AddCover(this);
}

engine::Routine LoadingSceneView_core::ShowLoadingScreen() {
  if (visible) co_return;
  visible = true;
  Screen->GetNode().SetActive(true);
  Screen->SetAlpha(0);
  auto shown = engine::Move(AlphaOf(*Screen), 1, Fade).End().Settled();
  co_await shown;
  co_await engine::EndOfFrame();
}

engine::Routine LoadingSceneView_core::HideLoadingScreen() {
  auto hidden = engine::Move(AlphaOf(*Screen), 0, Fade).End().Settled();
  co_await hidden;
  visible = false;
  Screen->GetNode().SetActive(false);
}

}  // namespace game
