#include "game/online/menus/talk/ShowChatAndNotificationsButtonManager.h"

#include "engine/interface/Properties.h"
#include "engine/motion/Motion.h"

namespace game {

void ShowChatAndNotificationsButtonManager::OnCreated() {
  Listen(GetNode().Find<engine::Button>()->Clicked, [this] { OnShowChatAndNotificationsButtonClicked(); });
}

void ShowChatAndNotificationsButtonManager::SetVisible(bool visible) {
  if (MainContentCanvasGroup->IsInteractable() == visible) return;
  MainContentCanvasGroup->SetInteractable(visible);
  MainContentCanvasGroup->SetBlocksHits(visible);
  engine::Move(engine::AlphaOf(*MainContentCanvasGroup), visible ? 1.f : 0.f, {.Curve = engine::Ease::Linear});
}

}  // namespace game
