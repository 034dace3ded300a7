#pragma once

#include <vector>

#include "game/windows/input/ActionType.h"
#include "kit/controls/tabs/TabElement.h"

namespace game {

class SelectableComponent;

/// A row of tabs of which one is open. Few tabs are equally wide; of many, the open one is wider than the others.
class TabsView : public engine::Component {
public:
  /// To be filled in by the builder.
  std::vector<engine::Ref<TabElement>> Tabs;
  /// Whether the gamepad leads from tab to tab.
  bool Active = true;

  /// The number of the open tab; -1 for none.
  int CurrentTabId() const { return currentTabId; }
  engine::Event<void(int tabId)> OnTabChaged;
  int GetTabId(const TabElement& tab) const;
  void ClickOnTab(int tabId);
  /// One that is not available cannot be clicked, and is not the current one.
  void SetTabAvailable(int tabId, bool available);

  /// The window that owns the view hands on what it hears.
  void onControllerButtonDown(ActionType action);
  /// The selection of keyboard and gamepad enters the first tab, or the one that stands nearest below that point.
  bool SelectDefaultSelectable();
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
