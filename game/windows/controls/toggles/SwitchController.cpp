#include "game/windows/controls/toggles/SwitchController.h"

#include "game/foundation/DebugLogger_core.h"

namespace game {

void SwitchItem::OnSwitchChange(bool enabled) {
  show(enabled);
  if (enabled) {
    OnSwitchEnable();
  } else {
    OnSwitchDisable();
  }
}

void SwitchItem::show(bool enabled) {
  chosen = enabled;
  // An item that isn't chosen looks unavailable, but can be clicked.
  if (Button) Button->SetCustomInteractable(enabled);
  if (Gradient) Gradient->SetActive(enabled);
}

void SwitchController::OnCreated() {
  if (!ActualItem && !SwitchItems.empty()) ActualItem = SwitchItems.front();
  for (const auto& item : SwitchItems) {
    if (item->Button) Listen(item->Button->Clicked, [this, item] { ChangeSwitched(*item); });
    item->show(false);
  }
  if (ActualItem) ActualItem->OnSwitchChange(true);
}

void SwitchController::SetItem(SwitchItem& item) {
  if (ActualItem == &item) return;
  if (ActualItem) ActualItem->OnSwitchChange(false);
  ActualItem = item;
  item.OnSwitchChange(true);
}

void SwitchController::ChangeSwitched(SwitchItem& item) {
  if (!OnOffSwitch) return SetItem(item);
  if (auto* flipped = other()) return SetItem(*flipped);
  DebugLogger_core::LogWarning("An on/off switch needs exactly two items.");
}

void SwitchController::OnSubmitted() {
  if (auto* item = other()) SetItem(*item);
}

SwitchItem* SwitchController::other() const {
  if (SwitchItems.size() != 2) return nullptr;
  return SwitchItems[ActualItem == SwitchItems[0] ? 1 : 0].Get();
}

}  // namespace game
