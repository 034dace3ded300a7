#include "game/gameplay/goods/payment/PaymentParts.h"

#include "engine/interface/LineGroup.h"
#include "game/windows/input/SelectableComponentUI.h"
#include "game/windows/look/Controls.h"

namespace game {

namespace {

constexpr float LineHeight = 34;

/// In one line.
void shrink(TextWithIcon& text) {
  text.Restyle([](engine::TextStyle& style) {
    style.LargestSize = style.Size;
    style.SmallestSize = style.Size * 0.6f;
  });
}

}  // namespace

engine::Node& AddContent(GameWindow& window) {
  shrink(*window.Title);
  engine::Node& column = look::AddColumn(*window.Content, "Content", 10);
  column.Find<engine::VerticalGroup>()->SetAlignment({0.5f, 0.5f});
  return column;
}

TextWithIcon& AddLine(engine::Node& column, std::string name, std::string_view key) {
  auto& line = look::AddText(column, std::move(name), key);
  shrink(line);
  look::SetSize(line.GetNode(), -1, LineHeight);
  return line;
}

engine::Node& AddChoices(engine::Node& column) {
  return AddMiddleRow(column, "Goods", ChoiceSize.y);
}

engine::Node& AddMiddleRow(engine::Node& column, std::string name, float height) {
  engine::Node& row = look::AddRow(column, std::move(name), 8);
  row.Find<engine::HorizontalGroup>()->SetAlignment({0.5f, 0.5f});
  look::SetSize(row, -1, height);
  return row;
}

void ConnectNeighbours(GoodToggle& left, GoodToggle& right) {
  left.GetNode().Find<SelectableComponentUI>()->Connect(NavigationDirection::RIGHT,
                                                        *right.GetNode().Find<SelectableComponentUI>());
}

}  // namespace game
