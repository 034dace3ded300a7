#pragma once

#include <vector>

#include "game/windows/input/ActionType.h"
#include "kit/controls/tabs/TabElement.h"

namespace game {

class SelectableComponent;

/// A row of tabs of which one is open. Few tabs are equally wide; of many, the open one is wider than the others.
class TabsView : public engine::Component {
public:
  /// The tabs in their order. To be filled in by the builder.
  std::vector<engine::Ref<TabElement>> Tabs;
  /// Whether buttons of the gamepad switch between the tabs.
  bool Active = true;

  /// The index of the open tab; -1 for none.
  int CurrentTabId() const { return currentTabId; }
  engine::Event<void(int tabId)> OnTabChaged;  // Misspelt: OnTabChanged.
  int GetTabId(const TabElement& tab) const;
  void ClickOnTab(int tabId);
  /// Sets whether a tab can be clicked. If the open tab becomes unavailable, CurrentTabId is -1.
  void SetTabAvailable(int tabId, bool available);

  /// Opens the next or the previous tab if `action` is NextTab or PrevTab. To be called by the window of the tabs when
  /// a button of the gamepad is pressed.
  void onControllerButtonDown(ActionType action);
  /// Moves the selection of keyboard and gamepad to the first tab. Returns whether that was possible.
  bool SelectDefaultSelectable();
  /// Moves the selection of keyboard and gamepad to the tab that is horizontally nearest to this point.
  void SelectClosestTab(const glm::vec3& position);

protected:
  void OnCreated() override;

private:
  void open(TabElement& clicked);
  void openNext(int step);
  void refreshTabsSelectables();
  std::vector<SelectableComponent*> selectables() const;

  int currentTabId = -1;
};

}  // namespace game
