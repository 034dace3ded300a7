#include "game/learning/tutorial/TutorialPanelWindow.h"

#include <fmt/format.h>

#include <algorithm>
#include <glm/gtc/quaternion.hpp>

#include "engine/interface/LayoutElement.h"
#include "engine/interface/LineGroup.h"
#include "engine/interface/Properties.h"
#include "engine/interface/SizeFitter.h"
#include "engine/motion/Motion.h"
#include "engine/motion/Places.h"
#include "game/foundation/DebugLogger_core.h"
#include "game/gameplay/cards/hand/PlayersCardsPanel.h"
#include "game/gameplay/controller/ScreenAreas.h"
#include "game/learning/tutorial/TutorialPages.h"
#include "game/services/texts/FillText.h"
#include "game/windows/controls/buttons/GamepadSign.h"
#include "game/windows/controls/effects/Fading.h"
#include "game/windows/look/Controls.h"
#include "game/windows/screen/AdjustToScreen.h"
#include "game/windows/screen/SmallScreen.h"

namespace game {

using engine::Node;

namespace {

/// The width of the canvas below which the text stands in corners.
constexpr float WindowMoveBreakPoint = 1450;
/// The largest width of the text on wide screens. On narrow ones it takes the whole width, so that the button for the
/// next page is at the same place in both upper corners.
constexpr float LargestWidth = 900;
/// The width below which the text would become too high. It then stands below the bars at the upper edge.
constexpr float LeastWidth = 680;
constexpr glm::vec2 GuideSize{150, 180};
constexpr float SmallGuide = 0.75f;
constexpr float PictureSize = 120;
constexpr float NextSize = 76;
constexpr float RoomOfRays = 16;
constexpr float FadedButton = 0.4f;
constexpr double TurnOfRays = 8;

/// The point of the screen at which a panel stands on narrow screens, from 0, 0 at the lower left to 1, 1.
glm::vec2 cornerOf(WindowPosition position) {
  switch (position) {
    case WindowPosition::TopLeft:
      return {0, 1};
    case WindowPosition::TopRight:
      return {1, 1};
    case WindowPosition::BottomLeft:
      return {0, 0};
    case WindowPosition::BottomRight:
      return {1, 0};
    case WindowPosition::Default:
    case WindowPosition::Top:
      break;
  }
  return {0.5f, 1};
}

}  // namespace

void TutorialPanelWindow::ShowPage(int page) {
  const std::string title = Translate("LKey_Tutorial");
  const auto pages = TutorialPages();
  for (const auto& paragraph : Paragraphs) paragraph->GetNode().SetActive(false);
  SetReason({});
  std::string_view picture;
  if (page == 0) {
    Title->SetText(title);
    addParagraph(Translate("LKey_Wait"));
  } else {
    const auto& shown = pages[static_cast<size_t>(page - 1)];
    Title->SetText(fmt::format("{} {}/{}", title, page, pages.size()));
    for (const auto& paragraph : ParagraphsOf(shown)) addParagraph(paragraph);
    picture = shown.Picture;
  }
  Picture->GetNode().SetActive(!picture.empty());
  if (!picture.empty()) Picture->SetPicture(picture);
}

void TutorialPanelWindow::addParagraph(std::string_view text) {
  const auto free =
      std::ranges::find_if(Paragraphs, [](const auto& label) { return !label->GetNode().IsSwitchedOn(); });
  if (free == Paragraphs.end())
    return DebugLogger_core::LogError(fmt::format("The tutorial has no room for \"{}\"", text));
  (*free)->SetText(text);
  (*free)->GetNode().SetActive(true);
}

void TutorialPanelWindow::SetReason(const std::string& reason) {
  Reason->SetText(reason);
  Reason->GetNode().SetActive(!reason.empty());
}

void TutorialPanelWindow::Pulse() {
  DrawAttention(GetNode());
}

void TutorialPanelWindow::SetNextButtonActivity(bool active) {
  NextGroup->SetAlpha(active ? 1 : FadedButton);
  Rays->GetNode().SetActive(active);
  engine::StopMotions(*Rays);
  if (!active) return;
  const auto turn = [&transform = Rays->GetTransform()](float part) {
    transform.SetLocalRotation(glm::angleAxis(-part * 2 * glm::pi<float>(), glm::vec3(0, 0, 1)));
  };
  engine::Run(*Rays, turn, {.Duration = TurnOfRays, .Curve = engine::Ease::Linear}).Repeat();
}

void TutorialPanelWindow::SetPrevButtonActivity(bool active) {
  PreviousGroup->SetAlpha(active ? 1 : FadedButton);
}

void TutorialPanelWindow::MoveWindow(WindowPosition position) {
  place = position;
  const auto* canvas = GetNode().FindAbove<MainCanvasManager>();
  const bool isNarrow = canvas && canvas->ReferenceResolution().x < WindowMoveBreakPoint;
  const glm::vec2 corner = cornerOf(isNarrow ? position : WindowPosition::Default);
  const bool fitsBetweenBars = engine::Rectangle::Of(*Upper).Width() >= LeastWidth;
  Node& parent = fitsBetweenBars ? *Upper : *Windows;
  GetNode().SetParent(&parent, false);
  GetRectangle().SetAnchors(corner, corner);
  GetRectangle().SetPivot(corner);
  GetRectangle().SetAnchoredPosition({0, 0});
  const float room = engine::Rectangle::Of(parent).Width();
  GetRectangle().SetWidth(isNarrow ? room : std::min(room, LargestWidth));
  freeBoard();
}

void TutorialPanelWindow::OnRectangleChanged() {
  if (Windows) freeBoard();
}

/// Lets the free area of the board begin below the text. Small screens have no room to spare: there it reaches down to
/// the cards while they are lowered.
void TutorialPanelWindow::freeBoard() {
  auto& board = engine::Rectangle::Of(*Board);
  const auto& area = engine::Rectangle::Of(*Windows);
  const float textEnd = GetRectangle().ConvertTo(area, GetRectangle().LocalRect().Min).y;
  const bool isBelowBoard = GetRectangle().Pivot().y == 0;
  glm::vec2 low(0), high(0, isBelowBoard ? 0 : std::min(textEnd - area.LocalRect().Max().y, 0.f));
  const auto* hand = GetScene().Find<PlayersCardsPanel>();
  if (IsOnSmallScreen(GetNode()) && hand && !hand->IsRaised()) {
    const auto& cards = engine::Rectangle::Of(*Hand);
    const glm::vec2 top(0, LoweredHandHeight);
    low = cards.ConvertTo(area, cards.LocalRect().Min + top) - area.LocalRect().Min;
    high.x = cards.ConvertTo(area, cards.LocalRect().Max()).x - area.LocalRect().Max().x;
  }
  board.SetOffsetMin(low);
  board.SetOffsetMax(high);
}

void TutorialPanelWindow::AnimatePMImage(const glm::vec3& target) {
  constexpr double Second = 1;
  constexpr double FadingTime = 1.5;
  Node& node = PMImage->GetNode();
  node.SetActive(true);
  node.GetTransform().SetLocalScale(glm::vec3(1));
  // The picture appears below the text.
  const auto text = GetRectangle().WorldCorners();
  const auto picture = PMImage->GetRectangle().WorldCorners();
  node.GetTransform().SetPosition((text[0] + text[3] + picture[0] - picture[1]) * 0.5f);
  engine::MoveFrom(engine::AlphaOf(*PMImage), 0, 1, {.Duration = Second}).SetCompletion([this, target, &node] {
    engine::Move(engine::WorldPosition(node), target, {.Duration = Second});
    engine::Move(engine::LocalScale(node), glm::vec3(0), {.Duration = FadingTime});
    engine::Move(engine::AlphaOf(*PMImage), 0, {.Duration = FadingTime}).SetCompletion([&node] {
      node.SetActive(false);
    });
  });
}

engine::PictureView& AddGuide(Node& parent, float scale) {
  auto& guide = look::AddPicture(parent, "Guide", "tutorial_guide");
  guide.SetTakesHits(false);
  look::SetSize(guide.GetNode(), GuideSize.x * scale, GuideSize.y * scale);
  return guide;
}

namespace {

void addTexts(Node& sheet, TutorialPanelWindow& panel) {
  Node& column = look::AddColumn(sheet, "Column", 8);
  look::Stretch(column, engine::Horizontal);
  const auto addText = [&column](std::string name, float size) -> TextWithIcon_Core& {
    auto& text = look::AddText(column, std::move(name), {}, size);
    text.Restyle([](engine::TextStyle& style) {
      style.Alignment = engine::TextAlignment::MiddleLeft;
      style.HasEvenLines = true;
    });
    return text;
  };
  panel.Title = addText("Title", look::SmallTextSize);
  panel.Title->SetColor(look::FadedInk);
  for (auto& paragraph : panel.Paragraphs) paragraph = addText("Paragraph", look::TextSize);
  panel.Reason = addText("Reason", look::TextSize);
  auto& warning = look::AddText(column, "Warning", "LKey_Tutorial_Warning");
  warning.SetColor(look::Terracotta);
  warning.Restyle([](engine::TextStyle& style) { style.Alignment = engine::TextAlignment::MiddleLeft; });
  panel.Warning = warning;
}

void addButtons(Node& sheet, TutorialPanelWindow& panel) {
  Node& column = look::AddColumn(sheet, "Buttons", 14, {.Top = RoomOfRays / 2});
  column.Add<engine::LayoutElement>().Set(engine::Horizontal, {NextSize, NextSize, 0});
  // The buttons hang at the upper edge, so that they stay where they are when the text gets longer.
  look::Stretch(column, engine::Vertical);
  column.Find<engine::VerticalGroup>()->SetAlignment({0.5f, 1});
  Node& place = look::AddBox(column, "NextPlace").GetNode();
  look::SetSize(place, NextSize, NextSize);
  panel.NextGroup = place.Add<engine::ElementGroup>();
  auto& rays = look::AddPicture(place, "Rays", "button_rays");
  rays.SetTakesHits(false);
  rays.GetRectangle().Stretch(glm::vec4(-RoomOfRays));
  panel.Rays = rays;
  panel.Next = look::AddIconButton(place, "Next", "ic_next");
  panel.Next->GetRectangle().Stretch();
  look::Emphasise(*panel.Next);
  panel.Previous = look::AddIconButton(column, "Previous", "ic_back");
  panel.PreviousGroup = panel.Previous->GetNode().Add<engine::ElementGroup>();
  look::SetSize(panel.Previous->GetNode(), NextSize, look::ControlHeight);
  AddGamepadSign(panel.Previous->GetNode(), "XboxOne_LB", {0, 0});
  AddGamepadSign(panel.Next->GetNode(), "XboxOne_RB", {1, 1});
}

}  // namespace

TutorialPanelWindow& AddTutorialPanel(Node& screen) {
  Node& windows = AddScreenArea(screen, ScreenArea::Windows, "Tutorial");
  Node& upper = AddScreenArea(screen, ScreenArea::HintBar, "UpperTutorial");
  auto& board = engine::Rectangle::Of(windows.AddChild("Board"));
  board.Stretch();
  Node& node = look::AddPanel(upper, "Panel").GetNode();
  auto& panel = node.Add<TutorialPanelWindow>();
  panel.Board = board.GetNode();
  panel.Upper = upper;
  panel.Windows = windows;
  panel.Hand = AddScreenArea(screen, ScreenArea::Hand, "LowerTutorial");
  auto& line = node.Add<engine::HorizontalGroup>();
  line.SetSpacing(20);
  line.SetAlignment({0, 0.5f});
  node.Add<engine::SizeFitter>().Set(engine::Vertical, engine::SizeFitter::Fit::Preferred);

  // On small screens, the text needs the guide's room, and the map that of a wide margin.
  Node& guide = AddGuide(node, SmallGuide).GetNode();
  node.Add<AdjustToScreen>().Adjust = [&guide, &line, &panel](const glm::vec2&, bool isSmall) {
    guide.SetActive(!isSmall);
    const float margin = isSmall ? 9 : 12;
    line.SetPadding({16, 24, margin, margin});
    panel.AdjustPlace();
  };
  auto& picture = look::AddPicture(node, "Picture", "ic_help");
  look::SetSize(picture.GetNode(), PictureSize, PictureSize);
  panel.Picture = picture;
  addTexts(node, panel);
  addButtons(node, panel);

  auto& flying = look::AddPicture(screen, "PraefectusMagnus", "ic_pm");
  flying.SetTakesHits(false);
  flying.GetNode().SetActive(false);
  panel.PMImage = flying;
  return panel;
}

}  // namespace game
