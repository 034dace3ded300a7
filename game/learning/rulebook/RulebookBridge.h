#pragma once

#include "engine/scene/ItemList.h"
#include "game/learning/rulebook/RulebookTabs.h"
#include "game/windows/input/SelectableComponent.h"

namespace game {

/// Connects what keyboard and gamepad can select in the rulebook. The index is a column, and so are the links and
/// buttons of the text, in which links of the same rule are side by side.
///
/// The bridge itself is between both columns and can't be selected. A direction that leads to it goes on to its
/// neighbour: to the right into the text, and to the left to the tab of the present chapter.
class RulebookBridge : public SelectableComponent {
public:
  void ConnectIndex(const engine::ItemList<RulebookCategoryTab>& chapters);
  /// Connects the contents of a page, and leads from their last row to the buttons for the chapters before and after.
  void ConnectPage(const engine::Node& page, SelectableComponent& previous, SelectableComponent& next);

  bool IsActive() const override { return false; }
  /// Remembers which link the selection leaves to the left, so that it returns there.
  bool Enter(NavigationDirection fromDirection) override;

protected:
  void onConfirmClicked(bool /*autoClick*/) override {}
};

}  // namespace game
