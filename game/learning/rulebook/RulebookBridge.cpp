#include "game/learning/rulebook/RulebookBridge.h"

#include "engine/interface/GridGroup.h"
#include "game/windows/input/PadlinkDozezInputManager.h"

namespace game {

namespace {

using enum NavigationDirection;
using SelectableRow = std::vector<SelectableComponent*>;

/// The links and buttons of a page that can be selected, without the buttons that turn chapters. The links of a rule
/// stand in a grid, and are one row.
std::vector<SelectableRow> rowsOf(const engine::Node& page, const SelectableComponent& previous,
                                  const SelectableComponent& next) {
  std::vector<SelectableRow> rows;
  const engine::GridGroup* lastGrid = nullptr;
  for (auto* selectable : page.FindAllBelow<SelectableComponent>()) {
    if (!selectable->IsActive() || selectable == &previous || selectable == &next) continue;
    const auto* grid = selectable->GetNode().Parent()->Find<engine::GridGroup>();
    if (!grid || grid != lastGrid) rows.emplace_back();
    rows.back().push_back(selectable);
    lastGrid = grid;
  }
  return rows;
}

}  // namespace

void RulebookBridge::ConnectIndex(const engine::ItemList<RulebookCategoryTab>& chapters) {
  SelectableRow column;
  for (const auto& chapter : chapters.Shown()) {
    column.push_back(chapter->Header->GetNode().Find<SelectableComponent>());
    for (const auto& section : chapter->SubcategoryTabs.Shown()) {
      column.push_back(section->Button->GetNode().Find<SelectableComponent>());
    }
  }
  for (size_t i = 0; i < column.size(); ++i) {
    // Folded tabs are passed over. At the ends of the column, the selection stays.
    column[i]->SetSelectableInDirection(UP, column[i == 0 ? i : i - 1]);
    column[i]->SetSelectableInDirection(DOWN, column[i + 1 == column.size() ? i : i + 1]);
    column[i]->SetSelectableInDirection(RIGHT, this);
  }
}

void RulebookBridge::ConnectPage(const engine::Node& page, SelectableComponent& previous, SelectableComponent& next) {
  const auto rows = rowsOf(page, previous, next);
  SetSelectableInDirection(RIGHT, rows.empty() ? &previous : rows.front().front());
  for (size_t r = 0; r < rows.size(); ++r) {
    const SelectableRow& row = rows[r];
    for (size_t i = 0; i < row.size(); ++i) {
      row[i]->SetSelectableInDirection(LEFT, i == 0 ? this : row[i - 1]);
      row[i]->SetSelectableInDirection(RIGHT, row[i + 1 == row.size() ? i : i + 1]);
      row[i]->SetSelectableInDirection(UP, r == 0 ? row[i] : rows[r - 1].front());
      row[i]->SetSelectableInDirection(DOWN, r + 1 == rows.size() ? &previous : rows[r + 1].front());
    }
  }
  for (auto* button : {&previous, &next}) {
    button->SetSelectableInDirection(UP, rows.empty() ? button : rows.back().back());
    button->SetSelectableInDirection(LEFT, button == &next ? &previous : this);
  }
  // The first chapter has no button for the chapter before it.
  for (const auto direction : {DOWN, RIGHT}) previous.SetSelectableInDirection(direction, &next);
}

bool RulebookBridge::Enter(NavigationDirection fromDirection) {
  if (fromDirection == LEFT) {
    SetSelectableInDirection(RIGHT, PadlinkDozezInputManager::Instance().CurrentSelectedComponent());
  }
  return SelectableComponent::Enter(fromDirection);
}

}  // namespace game
