#include "game/gameplay/panels/hints/AddHintBar.h"

#include <algorithm>

#include "engine/interface/ElementGroup.h"
#include "engine/interface/LayoutElement.h"
#include "engine/interface/SizeFitter.h"
#include "game/gameplay/controller/ScreenAreas.h"
#include "game/gameplay/panels/hints/HintController.h"
#include "game/windows/look/Column.h"
#include "game/windows/look/Controls.h"
#include "game/windows/screen/AdjustToScreen.h"

namespace game {

using engine::Node;

namespace {

constexpr float TextHeight = 50;
constexpr float ButtonSize = 50;

}  // namespace

void AddHintBar(Node& screen) {
  Node& area = AddScreenArea(screen, ScreenArea::HintBar, "HintBar");
  auto& hint = area.Add<HintController>();

  // The bar is at the upper edge of its area, and as high as its text.
  Node& bar = look::AddPanel(area, "Bar").GetNode();
  auto& place = engine::Rectangle::Of(bar);
  place.SetAnchors({0, 1}, {1, 1});
  place.SetPivot({0.5f, 1});
  place.SetSizeDelta({0, 0});
  place.SetAnchoredPosition({0, 0});
  look::MakeColumn(bar, 0, {18, 12, 6, 8});
  bar.Add<engine::SizeFitter>().Set(engine::Vertical, engine::SizeFitter::Fit::Preferred);
  hint.Bar = bar.Add<engine::ElementGroup>();
  auto& animations = bar.Add<HintAnimationController>();
  hint.Animations = animations;

  Node& row = look::AddRow(bar, "Row", 8);
  auto& text = look::AddText(row, "Text");
  text.Restyle([](engine::TextStyle& style) { style.Alignment = engine::TextAlignment::MiddleLeft; });
  look::SetSize(text.GetNode(), 0, -1);
  look::Stretch(text.GetNode(), engine::Horizontal);
  text.GetNode().Find<engine::LayoutElement>()->SetMin(engine::Vertical, TextHeight);
  // On a narrow canvas the bar is short, and its letters get smaller in proportion to the canvas.
  text.GetNode().Add<AdjustToScreen>().Adjust = [&text](const glm::vec2& canvas, bool) {
    const float size = look::TextSize * std::min(1.f, canvas.x / NarrowCanvas);
    text.Restyle([size](engine::TextStyle& style) {
      style.Size = size;
      style.SmallestSize = size * 0.85f;
    });
  };
  text.ForbidIconAtStartOfLine(true);
  hint.HintText = text;
  auto& help = look::AddIconButton(row, "Help", "ic_help");
  look::SetSize(help.GetNode(), ButtonSize, ButtonSize);
  hint.HelpButton = help;

  auto& warning = look::AddText(bar, "Warning");
  // A new warning grows for a moment, away from the left edge.
  warning.GetRectangle().SetPivot({0, 0.5f});
  warning.Restyle([](engine::TextStyle& style) { style.Alignment = engine::TextAlignment::MiddleLeft; });
  warning.SetColor(look::Terracotta);
  warning.SetAlpha(0);
  warning.GetNode().SetActive(false);
  animations.WarningText = warning;
  animations.Background = *bar.FindChild("Sheet")->Find<engine::PictureView>();
}

}  // namespace game
