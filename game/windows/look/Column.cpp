/*
 * Turns a node into a vertical group with the given spacing and padding, whose children are spread
 * horizontally.
 */
#include "game/windows/look/Column.h"

namespace game::look {

engine::VerticalGroup& MakeColumn(engine::Node& node, float spacing, const engine::Edges& padding) {
  engine::Rectangle::Of(node);
  auto& column = node.Add<engine::VerticalGroup>();
  column.SetSpacing(spacing);
  column.SetPadding(padding);
  column.SetSpreads(engine::Horizontal, true);
  return column;
}

}  // namespace game::look
