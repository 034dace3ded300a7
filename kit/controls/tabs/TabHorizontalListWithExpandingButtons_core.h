#pragma once

#include <optional>
#include <vector>

#include "engine/scene/Component.h"

namespace game {

class TabHorizontalListWithExpandingButtonsToggle_core;

/// A row of tabs. The tab under the pointer is wide; without a pointer, the tab that is switched on is wide.
class TabHorizontalListWithExpandingButtons_core : public engine::Component {
public:
  std::vector<engine::Ref<TabHorizontalListWithExpandingButtonsToggle_core>> Toggles;
  float NormalWidth = 100;
  float HighlightedWidth = 200;
  /// The index of the tab that is switched on when the row is enabled for the first time.
  std::optional<size_t> InitialyOnToggleIndex;  // Misspelt: InitiallyOnToggleIndex.
  /// Whether the tab of InitialyOnToggleIndex is switched on again each time the row is enabled.
  bool SelectInitialToggleOnEveryOnEnable = false;

protected:
  void OnCreated() override;
  void OnEnabled() override;

private:
  engine::Routine selectInitial();
  void expandOnly(const TabHorizontalListWithExpandingButtonsToggle_core& tab);
  void pointerLeft(TabHorizontalListWithExpandingButtonsToggle_core& tab);

  bool wasEnabled = false;
};

}  // namespace game
