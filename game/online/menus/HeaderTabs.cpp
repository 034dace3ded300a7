#include "game/online/menus/HeaderTabs.h"

#include "engine/interface/LayoutElement.h"
#include "engine/interface/LineGroup.h"
#include "game/windows/controls/buttons/TolvarineCustomInteractabilityGraphicsChanger.h"
#include "game/windows/look/Controls.h"
#include "game/windows/look/Tabs.h"

namespace game {

HeaderTab& AddHeaderTab(engine::Node& row, std::string name, std::string_view icon) {
  auto& button = look::AddButton<ButtonTab>(row, std::move(name), "", icon);
  engine::Node& node = button.GetNode();
  look::SetSize(node, 0, look::ControlHeight);
  look::Stretch(node, engine::Horizontal);
  if (!icon.empty()) node.Find<engine::HorizontalGroup>()->SetPadding({4, 4, 2, 6});
  button.ExpandOnHover = false;
  node.Find<TolvarineCustomInteractabilityGraphicsChanger>()->ExpandOnHover = false;

  auto& mark = look::AddTabLine(node);
  mark.SetAlpha(0);
  auto& tab = node.Add<HeaderTab>();
  tab.Button = button;
  tab.Tab = node;
  tab.Glow = mark;
  tab.ExpandWhenSelected = false;
  return tab;
}

engine::Label& AddCount(engine::Node& row) {
  constexpr float Size = 34;
  auto& number = look::AddNumberBadge(row);
  engine::Node& disc = *number.GetNode().Parent();
  disc.Find<engine::LayoutElement>()->SetIgnored(false);
  look::SetSize(disc, Size, Size);
  number.GetRectangle().Stretch({3, 0, 3, 0});
  look::FitText(number);
  number.Restyle([](engine::TextStyle& style) { style.Alignment = engine::TextAlignment::MiddleCenter; });
  return number;
}

engine::Node& AddBadge(engine::Node& control) {
  auto& badge = look::AddPicture(control, "Badge", "circle");
  badge.SetTakesHits(false);
  badge.SetColor(look::Terracotta);
  badge.GetNode().Add<engine::LayoutElement>().SetIgnored(true);
  badge.GetRectangle().SetAnchors({1, 1}, {1, 1});
  badge.GetRectangle().SetSizeDelta({20, 20});
  badge.GetRectangle().SetAnchoredPosition({-10, -10});
  badge.GetNode().SetActive(false);
  return badge.GetNode();
}

}  // namespace game
