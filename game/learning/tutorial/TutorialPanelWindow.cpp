#include "game/learning/tutorial/TutorialPanelWindow.h"

#include <fmt/format.h>

#include "engine/interface/LineGroup.h"
#include "engine/interface/SizeFitter.h"
#include "engine/motion/Motion.h"
#include "engine/motion/Places.h"
#include "game/gameplay/controller/ScreenAreas.h"
#include "game/learning/tutorial/TutorialPages.h"
#include "game/services/texts/LanguageManager.h"
#include "game/windows/look/Controls.h"

namespace game {

using engine::Node;

namespace {

constexpr float NormalWidth = 600;
constexpr float FlatWidth = 900;
constexpr glm::vec2 GuideSize{150, 180};
constexpr float PictureSize = 96;

/// A corner of the area of all windows, as a part of it, and the way from there: arrows need room beside the text.
struct Place {
  glm::vec2 Corner;
  glm::vec2 Offset{0};
  float Width = NormalWidth;
  float GuideScale = 1;
};

Place placeOf(WindowPosition position) {
  switch (position) {
    case WindowPosition::Top:
      return {{0.5f, 1}};
    case WindowPosition::TopLeft:
      return {{0, 1}};
    case WindowPosition::TopRight:
      return {{1, 1}};
    case WindowPosition::BottomLeft:
      return {{0, 0}};
    case WindowPosition::Bottom:
      return {{0.5f, 0}, {0, 110}};
    case WindowPosition::BottomRight:
      return {{1, 0}, {-50, 0}};
    case WindowPosition::LowerEdge:
      return {{1, 0}, {0, -158}, FlatWidth, 0.75f};
  }
  return {};
}

}  // namespace

void TutorialPanelWindow::ShowPage(int page, bool hasNext, bool hasPrevious) {
  const auto pages = TutorialPages();
  const bool isWaiting = page == WaitingPage;
  const TutorialPage shown = isWaiting ? TutorialPage{"LKey_Wait"} : pages[static_cast<size_t>(page - 1)];
  const std::string title = LanguageManager::GetLocalized("LKey_Tutorial");
  Title->SetText(isWaiting ? title : fmt::format("{} {}/{}", title, page, pages.size()));
  Content->SetText(TextOf(shown));
  Picture->GetNode().SetActive(!shown.Picture.empty());
  if (!shown.Picture.empty()) Picture->SetPicture(shown.Picture);
  Next->GetNode().SetActive(hasNext);
  Previous->GetNode().SetActive(hasPrevious);
}

void TutorialPanelWindow::AddLine(std::string_view key) {
  Content->SetText(Content->GetText() + "\n" + LanguageManager::GetLocalized(key));
}

void TutorialPanelWindow::MoveWindow(WindowPosition position) {
  const auto [corner, offset, width, guideScale] = placeOf(position);
  GetRectangle().SetAnchors(corner, corner);
  GetRectangle().SetPivot(corner);
  GetRectangle().SetSizeDelta({width, GetRectangle().SizeDelta().y});
  GetRectangle().SetAnchoredPosition(offset);
  look::SetSize(*GetNode().FindChild("Guide"), GuideSize.x * guideScale, GuideSize.y * guideScale);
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

void AddGuide(Node& row, float scale) {
  auto& guide = look::AddPicture(row, "Guide", "tutorial_guide");
  guide.SetTakesHits(false);
  look::SetSize(guide.GetNode(), GuideSize.x * scale, GuideSize.y * scale);
}

TutorialPanelWindow& AddTutorialPanel(Node& screen) {
  Node& area = AddScreenArea(screen, ScreenArea::Windows, "Tutorial");
  auto& sheet = look::AddPanel(area, "Panel", {NormalWidth, 0});
  Node& node = sheet.GetNode();
  auto& panel = node.Add<TutorialPanelWindow>();
  auto& line = node.Add<engine::HorizontalGroup>();
  line.SetPadding({12, 18, 12, 12});
  line.SetSpacing(14);
  node.Add<engine::SizeFitter>().Set(engine::Vertical, engine::SizeFitter::Fit::Preferred);

  AddGuide(node, 1);
  Node& column = look::AddColumn(node, "Column", 12);
  look::Stretch(column, engine::Horizontal);
  auto& title = look::AddText(column, "Title", {}, look::SmallTextSize);
  title.SetColor(look::FadedInk);
  title.Restyle([](engine::TextStyle& style) { style.Alignment = engine::TextAlignment::MiddleLeft; });
  panel.Title = title;

  Node& row = look::AddRow(column, "Text", 12);
  auto& content = look::AddText(row, "Content");
  content.Restyle([](engine::TextStyle& style) { style.Alignment = engine::TextAlignment::MiddleLeft; });
  look::SetSize(content.GetNode(), 0, -1);
  look::Stretch(content.GetNode(), engine::Horizontal);
  panel.Content = content;
  auto& picture = look::AddPicture(row, "Picture", "ic_help");
  look::SetSize(picture.GetNode(), PictureSize, PictureSize);
  panel.Picture = picture;

  auto& warning = look::AddText(column, "Warning", "LKey_Tutorial_Warning");
  warning.SetColor(look::Terracotta);
  warning.Restyle([](engine::TextStyle& style) { style.Alignment = engine::TextAlignment::MiddleLeft; });
  panel.Warning = warning;

  Node& buttons = look::AddRow(column, "Buttons", 12);
  buttons.Find<engine::HorizontalGroup>()->SetAlignment({1, 0.5f});
  panel.Previous = look::AddIconButton(buttons, "Previous", "ic_back");
  look::SetSize(panel.Previous->GetNode(), look::ControlHeight, look::ControlHeight);
  panel.Next = look::AddButton(buttons, "Next", "LKey_Continue");
  look::SetSize(panel.Next->GetNode(), 200, look::ControlHeight);
  look::Emphasise(*panel.Next);
  return panel;
}

}  // namespace game
