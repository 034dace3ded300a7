#include "game/online/menus/MultiplayerUserInfoPanelTemplate_core.h"

#include "engine/motion/Motion.h"
#include "game/windows/controls/effects/Fading.h"

namespace game {

namespace {

constexpr engine::Pace FadePace{.Duration = 0.4, .Curve = engine::Ease::Linear};

}  // namespace

void MultiplayerUserInfoPanelTemplate_core::OnCreated() {
  if (BackgroundClickDetector) Listen(BackgroundClickDetector->OnClick, [this](engine::Node&) { Close(); });
}

void MultiplayerUserInfoPanelTemplate_core::proceedShow() {
  isVisible = true;
  CanvasGroup->SetInteractable(true);
  CanvasGroup->SetBlocksHits(true);
  engine::Move(AlphaOf(*CanvasGroup), 1, FadePace);
}

/// It takes hits until it is gone.
void MultiplayerUserInfoPanelTemplate_core::Close() {
  isVisible = false;
  engine::Move(AlphaOf(*CanvasGroup), 0, FadePace).SetCompletion(engine::BoundTo(*this, [this] {
    CanvasGroup->SetInteractable(false);
    CanvasGroup->SetBlocksHits(false);
  }));
}

}  // namespace game
