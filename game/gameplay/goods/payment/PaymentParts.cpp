#include "game/gameplay/goods/payment/PaymentParts.h"

#include "engine/interface/FlowGroup.h"
#include "engine/interface/LineGroup.h"
#include "engine/interface/SizeFitter.h"
#include "game/windows/input/SelectableComponentUI.h"
#include "game/windows/look/Controls.h"

namespace game {

namespace {

constexpr float TitleHeight = 50;
constexpr glm::vec2 ChoiceSize{112, 116};

}  // namespace

engine::Node& AddContent(GameWindow& window) {
  // Long titles shrink to one line.
  window.Title->GetRectangle().SetHeight(TitleHeight);
  engine::Node& column = look::AddColumn(*window.Content, "Content", 10);
  column.Add<engine::SizeFitter>().Set(engine::Vertical, engine::SizeFitter::Fit::Preferred);
  auto& area = engine::Rectangle::Of(column);
  area.SetAnchors({0, 0.5f}, {1, 0.5f});
  window.FitHeight([&area](const glm::vec2&) { return area.Height(); });
  return column;
}

engine::Node& AddChoices(engine::Node& column) {
  engine::Node& choices = look::AddLayer(column, "Goods");
  auto& rows = choices.Add<engine::FlowGroup>();
  rows.SetSpacing(glm::vec2(8));
  rows.SetAlignment({0.5f, 0.5f});
  return choices;
}

GoodToggle& AddChoice(engine::Node& choices, size_t count) {
  constexpr size_t MostOfFullSize = 6;
  constexpr glm::vec2 SmallSize{80, 76};
  constexpr float SmallPicture = 52;
  const bool isSmall = count > MostOfFullSize;
  auto& toggle = AddGoodToggle(choices, "Good", isSmall ? SmallSize : ChoiceSize);
  if (isSmall) look::SetLargestSize(toggle.Picture->GetNode(), SmallPicture, SmallPicture);
  return toggle;
}

void ConnectNeighbours(GoodToggle& left, GoodToggle& right) {
  left.GetNode().Find<SelectableComponentUI>()->Connect(NavigationDirection::RIGHT,
                                                        *right.GetNode().Find<SelectableComponentUI>());
}

}  // namespace game
