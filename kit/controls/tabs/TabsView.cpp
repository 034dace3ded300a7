/*
 * Opens one tab of a row at a time, and leads the selection of keyboard and gamepad to the tabs.
 * Every way of switching ends in a click on a tab, whose event reaches open(); there the others
 * are folded, the index is stored and the listeners are told. Moving the selection works on a
 * fresh list of the active tabs instead, and opens nothing by itself.
 */
#include "kit/controls/tabs/TabsView.h"

#include <algorithm>
#include <cmath>

#include "game/windows/input/SelectableComponent.h"

namespace game {

namespace {

/// The greatest number of tabs that are all equally wide.
constexpr int MostEqualTabs = 3;
constexpr float UnfoldedTabWidth = 220;

}  // namespace

void TabsView::OnCreated() {
  for (const auto& tab : Tabs) Listen(tab->OnTabClicked, &TabsView::open);
}

void TabsView::open(TabElement& clicked) {
  const auto visible = std::ranges::count_if(Tabs, [](const auto& tab) { return tab->GetNode().IsSwitchedOn(); });
  for (const auto& tab : Tabs) {
    if (tab != &clicked) tab->Fold();
  }
  // Tabs that are switched off don't count: with three visible ones the first argument is true,
  // with four it is false.
  clicked.Unfold(visible <= MostEqualTabs, UnfoldedTabWidth);
  // The index is stored before the event is raised, so listeners that ask for CurrentTabId already
  // get the new one.
  currentTabId = GetTabId(clicked);
  OnTabChaged(currentTabId);
}

int TabsView::GetTabId(const TabElement& tab) const {
  const auto found = std::ranges::find_if(Tabs, [&](const auto& each) { return each == &tab; });
  return found == Tabs.end() ? -1 : static_cast<int>(found - Tabs.begin());
}

void TabsView::ClickOnTab(int tabId) {
  if (tabId >= 0 && tabId < std::ssize(Tabs)) Tabs[tabId]->Click();
}

void TabsView::SetTabAvailable(int tabId, bool available) {
  if (tabId < 0 || tabId >= std::ssize(Tabs)) return;
  Tabs[tabId]->SetTabInteractable(available);
  // No event is raised here, and the tab isn't folded.
  if (tabId == currentTabId && !available) currentTabId = -1;
}

void TabsView::onControllerButtonDown(ActionType action) {
  if (!Active) return;
  if (action == ActionType::NextTab) openNext(1);
  if (action == ActionType::PrevTab) openNext(-1);
}

void TabsView::openNext(int step) {
  const int count = static_cast<int>(Tabs.size());
  // The search goes by the unfolded tab, not by currentTabId, which may be -1 while a tab is still
  // unfolded.
  const auto open = std::ranges::find_if(Tabs, [](const auto& each) { return !each->Folded(); });
  int tab = open == Tabs.end() ? -1 : static_cast<int>(open - Tabs.begin());
  for (int visited = 0; visited < count; ++visited) {
    // Adding count keeps the index from becoming negative: of four tabs, a step of -1 from tab 0
    // gives (0 - 1 + 4) % 4 = 3. Without an open tab, a step of 1 starts at tab 0.
    tab = (tab + step + count) % count;
    if (Tabs[tab]->GetNode().IsActive()) return Tabs[tab]->Click();
  }
}

std::vector<SelectableComponent*> TabsView::selectables() const {
  std::vector<SelectableComponent*> found;
  for (const auto& tab : Tabs) {
    auto* selectable = tab->GetNode().IsActive() ? tab->GetNode().Find<SelectableComponent>() : nullptr;
    if (selectable) found.push_back(selectable);
  }
  return found;
}

void TabsView::refreshTabsSelectables() {
  const auto row = selectables();
  // Inactive tabs are missing from the row, so the neighbours on both sides of one are connected
  // directly.
  for (size_t index = 1; index < row.size(); ++index) row[index - 1]->Connect(NavigationDirection::RIGHT, *row[index]);
}

bool TabsView::SelectDefaultSelectable() {
  const auto row = selectables();
  return !row.empty() && row.front()->Enter(NavigationDirection::RIGHT);
}

void TabsView::SelectClosestTab(const glm::vec3& position) {
  refreshTabsSelectables();
  const auto row = selectables();
  // Only the horizontal distance counts; of two equally near tabs, the earlier one wins.
  const auto closest = std::ranges::min_element(row, {}, [&](const SelectableComponent* selectable) {
    return std::abs(selectable->GetTransform().Position().x - position.x);
  });
  if (closest != row.end()) (*closest)->Enter(NavigationDirection::RIGHT);
}

}  // namespace game
