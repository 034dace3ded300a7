/*
 * Keeps at most one tab as the current one: clicks and calls by index both go through select(),
 * which deselects the previous tab first.
 */
#include "game/windows/controls/tabs/HeaderWithMoreTabs.h"

#include <algorithm>

namespace game {

void HeaderWithMoreTabs::OnCreated() {
  const auto isActive = [](const auto& tab) { return tab && tab->GetNode().IsActive(); };
  const auto active = std::ranges::count_if(Tabs, isActive);
  if (active == 1) {
    const auto only = std::ranges::find_if(Tabs, isActive);
    // A single tab leaves nothing to choose, so its button is disabled.
    if ((*only)->Button) (*only)->Button->SetInteractable(false);
  }
  if (active < 2) return;
  // Inactive tabs are listened to as well, so they work if they are activated later.
  for (const auto& tab : Tabs) {
    if (tab) Listen(tab->OnTabClicked, [this](HeaderTab& clicked) { select(clicked); });
  }
  if (FirstSelected) select(*FirstSelected);
}

void HeaderWithMoreTabs::SetTabActiveByTabID(int id) {
  if (id >= 0 && id < static_cast<int>(Tabs.size()) && Tabs[id]) select(*Tabs[id]);
}

void HeaderWithMoreTabs::select(HeaderTab& tab) {
  if (current && current != &tab) current->SetSelected(false);
  current = tab;
  tab.SetSelected(true);
}

}  // namespace game
