#include "game/learning/tutorial/TutorialPanelWindow.h"

#include <fmt/format.h>

#include <algorithm>

#include "engine/interface/LineGroup.h"
#include "engine/interface/SizeFitter.h"
#include "engine/motion/Motion.h"
#include "engine/motion/Places.h"
#include "game/foundation/DebugLogger_core.h"
#include "game/gameplay/controller/ScreenAreas.h"
#include "game/learning/tutorial/TutorialPages.h"
#include "game/services/texts/LanguageManager.h"
#include "game/windows/controls/buttons/GamepadSign.h"
#include "game/windows/look/Controls.h"

namespace game {

using engine::Node;

namespace {

/// The part of the windows' area, from the left, that stays free for the board.
constexpr float RoomOfBoard = 0.44f;
/// The height above the hand that stays free, for cards that are raised and for frames of light around them.
constexpr float RoomOfCards = 44;
/// The additional width of a text over the hand. The wider text covers the buttons of the turn, which aren't needed
/// then.
constexpr float RoomOfButtons = 270;
constexpr glm::vec2 GuideSize{150, 180};
constexpr float SmallGuide = 0.75f;
constexpr float PictureSize = 84;

}  // namespace

void TutorialPanelWindow::ShowPages(int first, int last, bool hasNext, bool hasPrevious) {
  const auto pages = TutorialPages();
  const std::string title = LanguageManager::GetLocalized("LKey_Tutorial");
  for (const auto& paragraph : Paragraphs) paragraph->GetNode().SetActive(false);
  std::string_view picture;
  if (last == WaitingPage) {
    Title->SetText(title);
    AddParagraph(LanguageManager::GetLocalized("LKey_Wait"));
  } else {
    Title->SetText(fmt::format("{} {}/{}", title, TextNumberOf(last), TextNumberOf(EndPage - 1)));
    for (const auto& page : pages.subspan(static_cast<size_t>(first - 1), static_cast<size_t>(last - first + 1))) {
      for (const auto& paragraph : ParagraphsOf(page)) AddParagraph(paragraph);
      if (!page.Picture.empty()) picture = page.Picture;
    }
  }
  Picture->GetNode().SetActive(!picture.empty());
  if (!picture.empty()) Picture->SetPicture(picture);
  Next->GetNode().SetActive(hasNext);
  Previous->GetNode().SetActive(hasPrevious);
}

void TutorialPanelWindow::AddParagraph(std::string_view text) {
  const auto free =
      std::ranges::find_if(Paragraphs, [](const auto& label) { return !label->GetNode().IsSwitchedOn(); });
  if (free == Paragraphs.end())
    return DebugLogger_core::LogError(fmt::format("The tutorial has no room for \"{}\"", text));
  (*free)->SetText(text);
  (*free)->GetNode().SetActive(true);
}

void TutorialPanelWindow::MoveWindow(WindowPosition position) {
  const bool isFlat = position == WindowPosition::LowerEdge;
  const float edge = position == WindowPosition::TopRight ? 1 : 0;
  GetNode().SetParent(isFlat ? Hand.Get() : Side.Get(), false);
  GetRectangle().SetAnchors({isFlat ? 0 : RoomOfBoard, edge}, {1, edge});
  GetRectangle().SetPivot({0, edge});
  GetRectangle().SetSizeDelta({isFlat ? RoomOfButtons : 0, GetRectangle().SizeDelta().y});
  GetRectangle().SetAnchoredPosition({0, 0});
  for (const auto& paragraph : Paragraphs) {
    paragraph->Restyle([&](engine::TextStyle& style) { style.Size = isFlat ? look::SmallTextSize : look::TextSize; });
  }
  // Without its title, the text is low enough not to cover the window above it.
  Title->GetNode().SetActive(!isFlat);
  Buttons->SetParent(isFlat ? &GetNode() : Column.Get(), false);
}

void TutorialPanelWindow::Remind() {
  const bool isToRead = Next->GetNode().IsActive();
  pulse(isToRead ? Next->GetNode() : GetNode(), isToRead ? 1.2f : 1.06f);
}

void TutorialPanelWindow::pulse(Node& node, float size) {
  constexpr double Beat = 0.12;
  const auto scale = engine::LocalScale(node);
  auto beats = engine::Sequence(*this);
  for (int i = 0; i < 3; ++i) {
    beats.Append(engine::MoveFrom(scale, glm::vec3(1), glm::vec3(size), {.Duration = Beat}));
    beats.Append(engine::MoveFrom(scale, glm::vec3(size), glm::vec3(1), {.Duration = Beat}));
  }
}

void AddGuide(Node& parent, float scale) {
  auto& guide = look::AddPicture(parent, "Guide", "tutorial_guide");
  guide.SetTakesHits(false);
  look::SetSize(guide.GetNode(), GuideSize.x * scale, GuideSize.y * scale);
}

TutorialPanelWindow& AddTutorialPanel(Node& screen) {
  Node& area = AddScreenArea(screen, ScreenArea::Windows, "Tutorial");
  auto& board = engine::Rectangle::Of(area.AddChild("Board"));
  board.SetAnchors({0, 0}, {RoomOfBoard, 1});
  board.SetOffsetMin({0, RoomOfCards});
  board.SetOffsetMax({0, 0});
  auto& sheet = look::AddPanel(area, "Panel");
  Node& node = sheet.GetNode();
  auto& panel = node.Add<TutorialPanelWindow>();
  panel.Board = board.GetNode();
  panel.Side = area;
  panel.Hand = AddScreenArea(screen, ScreenArea::Hand, "TutorialOverHand");
  auto& line = node.Add<engine::HorizontalGroup>();
  line.SetPadding({12, 18, 12, 12});
  line.SetSpacing(14);
  node.Add<engine::SizeFitter>().Set(engine::Vertical, engine::SizeFitter::Fit::Preferred);

  Node& side = look::AddLayer(node, "Side");
  auto& pictures = side.Add<engine::VerticalGroup>();
  pictures.SetSpacing(10);
  pictures.SetAlignment({0.5f, 1});
  AddGuide(side, SmallGuide);
  auto& picture = look::AddPicture(side, "Picture", "ic_help");
  look::SetSize(picture.GetNode(), PictureSize, PictureSize);
  panel.Picture = picture;

  Node& column = look::AddColumn(node, "Column", 10);
  look::Stretch(column, engine::Horizontal);
  panel.Column = column;
  const auto alignLeft = [](engine::TextStyle& style) { style.Alignment = engine::TextAlignment::MiddleLeft; };
  panel.Title = look::AddText(column, "Title", {}, look::SmallTextSize);
  panel.Title->SetColor(look::FadedInk);
  panel.Title->Restyle(alignLeft);
  for (auto& paragraph : panel.Paragraphs) {
    paragraph = look::AddText(column, "Paragraph");
    paragraph->Restyle(alignLeft);
    look::Stretch(paragraph->GetNode(), engine::Horizontal);
  }
  auto& warning = look::AddText(column, "Warning", "LKey_Tutorial_Warning");
  warning.SetColor(look::Terracotta);
  warning.Restyle(alignLeft);
  panel.Warning = warning;

  Node& buttons = look::AddRow(column, "Buttons", 12);
  panel.Buttons = buttons;
  buttons.Find<engine::HorizontalGroup>()->SetAlignment({1, 0.5f});
  panel.Previous = look::AddIconButton(buttons, "Previous", "ic_back");
  look::SetSize(panel.Previous->GetNode(), look::ControlHeight, look::ControlHeight);
  panel.Next = look::AddMainButton(buttons, "Next", "LKey_Continue", 200);
  AddGamepadSign(panel.Previous->GetNode(), "XboxOne_LB", {0, 0});
  AddGamepadSign(panel.Next->GetNode(), "XboxOne_RB", {1, 1});
  panel.MoveWindow(WindowPosition::BottomRight);
  return panel;
}

}  // namespace game
