#include "game/windows/manager/WindowFrame.h"

#include "engine/interface/LayoutGroup.h"
#include "game/windows/controls/buttons/GamepadSign.h"
#include "game/windows/look/Look.h"

namespace game {

namespace {

constexpr float Margin = 12;
constexpr float HeadHeight = 80;
constexpr float CornerButtonSize = 60;

engine::Node& addPlace(engine::Node& parent, std::string name, const glm::vec2& anchor) {
  engine::Rectangle& place = look::AddBox(parent, std::move(name), {0, 0});
  place.SetAnchors(anchor, anchor);
  return place.GetNode();
}

/// Adds an empty margin at the left (0) or the right (1) side of the screen.
engine::Node& addMargin(engine::Node& parent, std::string name, float side) {
  engine::Rectangle& margin = look::AddBox(parent, std::move(name), {Margin, 0});
  margin.SetAnchors({side, 0}, {side, 1});
  margin.SetPivot({side, 0.5f});
  return margin.GetNode();
}

/// Adds a button in the upper left (0) or upper right (1) corner of the sheet.
engine::Button& addCornerButton(engine::Node& sheet, std::string name, std::string_view icon, float side) {
  auto& button = look::AddButton(sheet, std::move(name), {}, icon);
  engine::Rectangle& place = button.GetRectangle();
  place.SetAnchors({side, 1}, {side, 1});
  place.SetSizeDelta(glm::vec2(CornerButtonSize));
  place.SetAnchoredPosition({side > 0 ? -52 : 52, -HeadHeight / 2 - 4});
  button.GetNode().Find<engine::LayoutGroup>()->SetPadding({.Left = 10, .Right = 10, .Top = 6, .Bottom = 10});
  return button;
}

}  // namespace

WindowFrame::WindowFrame(engine::Node& node, std::string_view titleKey, float height)
    : View(node.Add<BaseMinimizedView>()) {
  engine::Rectangle::Of(node).Stretch();
  View.OpenedPlace = addPlace(node, "Opened Place", {0.5f, 0.5f});
  View.ClosedPlace = addPlace(node, "Closed Place", {0.5f, 0});
  View.MinimisedPlace = addPlace(node, "Minimised Place", {0, 0});
  auto& bounds = node.Add<BoundsManager>();
  bounds.LeftBound = addMargin(node, "Left Margin", 0);
  bounds.RightBound = addMargin(node, "Right Margin", 1);
  View.BoundsManager = bounds;

  engine::Rectangle& overlay = look::AddBox(node, "Overlay");
  overlay.Stretch();
  View.Overlay = overlay.GetNode().Add<engine::ElementGroup>();

  auto& shade = look::AddSurface(overlay.GetNode(), "Background", look::Shade);
  shade.GetNode().Add<engine::Button>().SetTransition(engine::Control::Transition::None);
  auto& background = shade.GetNode().Add<WindowBackground>();
  background.StretchToScreenEdge = shade.GetNode().Add<StretchToScreenEdge>();
  View.WindowBackground = background;

  engine::Node& sheet = look::AddPanel(overlay.GetNode(), "Window", {View.MinWindowWidth, height}).GetNode();
  View.MainWindow = sheet;
  background.Window = sheet.Add<RectTransformHelper>();

  Title = &look::AddTitle(sheet, "Title", titleKey);
  View.Prompt = *Title;
  Title->Restyle([](engine::TextStyle& style) {
    style.LargestSize = look::TitleSize;
    style.SmallestSize = look::SmallTextSize;
    style.Wraps = false;
  });
  Title->GetRectangle().SetAnchors({0, 1}, {1, 1});
  Title->GetRectangle().SetSizeDelta({-220, HeadHeight});
  Title->GetRectangle().SetAnchoredPosition({0, -HeadHeight / 2 - 4});

  View.HelpButton = addCornerButton(sheet, "Help", "ic_help", 0);
  auto& close = addCornerButton(sheet, "Close", "close", 1);
  auto& corner = close.GetNode().Add<CloseOrMinimizeButton>();
  corner.Button = close;
  corner.CloseIcon = close.GetNode().FindChild("Icon");
  auto& minimise = look::AddPicture(close.GetNode(), "Minimize Icon", "ic_minimise");
  minimise.SetTakesHits(false);
  minimise.GetNode().SetActive(false);
  corner.MinimizeIcon = minimise.GetNode();
  View.CloseButton = corner;
  AddGamepadSign(View.HelpButton->GetNode(), "XboxOne_Windows", {1, 1});
  AddGamepadSign(close.GetNode(), "XboxOne_Press_Right_Stick", {1, 1});

  engine::Rectangle& content = look::AddBox(sheet, "Content");
  content.Stretch({36, 28, 36, HeadHeight + 8});
  Content = &content.GetNode();
}

}  // namespace game
