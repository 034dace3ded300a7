#pragma once

#include <optional>
#include <vector>

#include "engine/scene/Component.h"

namespace game {

class TabHorizontalListWithExpandingButtonsToggle_core;

/// A row of tabs of which the one under the pointer is wide, or else the one that is on.
class TabHorizontalListWithExpandingButtons_core : public engine::Component {
public:
  std::vector<engine::Ref<TabHorizontalListWithExpandingButtonsToggle_core>> Toggles;
  float NormalWidth = 100;
  float HighlightedWidth = 200;
  /// The tab that is switched on when the row is seen for the first time.
  std::optional<size_t> InitialyOnToggleIndex;
  /// And whenever it is seen again.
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
