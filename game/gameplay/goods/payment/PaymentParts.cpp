#include "game/gameplay/goods/payment/PaymentParts.h"

#include "engine/interface/LineGroup.h"
#include "game/windows/input/SelectableComponentUI.h"
#include "game/windows/look/Controls.h"

namespace game {

namespace {

constexpr float TitleHeight = 50;

}  // namespace

engine::Node& AddContent(GameWindow& window) {
  // Long titles shrink to one line.
  window.Title->GetRectangle().SetHeight(TitleHeight);
  engine::Node& column = look::AddColumn(*window.Content, "Content", 10);
  column.Find<engine::VerticalGroup>()->SetAlignment({0.5f, 0.5f});
  return column;
}

engine::Node& AddChoices(engine::Node& column) {
  return trade::AddMiddleRow(column, "Goods", 8, ChoiceSize.y);
}

void ConnectNeighbours(GoodToggle& left, GoodToggle& right) {
  left.GetNode().Find<SelectableComponentUI>()->Connect(NavigationDirection::RIGHT,
                                                        *right.GetNode().Find<SelectableComponentUI>());
}

}  // namespace game
