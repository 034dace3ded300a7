#include "engine/interface/LineGroup.h"
#include "engine/interface/SizeFitter.h"
#include "game/gameplay/controller/ScreenAreas.h"
#include "game/gameplay/panels/opponents/AIMoveWindow.h"
#include "game/windows/look/Controls.h"

namespace game {

namespace {

constexpr float Width = 430;

}  // namespace

void AddAIMoveWindow(engine::Node& screen) {
  engine::Node& area = AddScreenArea(screen, ScreenArea::Windows, "OpponentsMove");
  auto& window = area.Add<AIMoveWindow>();
  auto& place = look::AddPanel(area, "Sheet");
  // The window is at the lower edge, because the hint bar at the upper edge describes the move.
  place.SetAnchors({0.5f, 0}, {0.5f, 0});
  place.SetPivot({0.5f, 0});
  place.SetAnchoredPosition({0, 0});
  place.SetSizeDelta({Width, 0});
  engine::Node& sheet = place.GetNode();
  window.Sheet = sheet.Add<engine::ElementGroup>();
  auto& lines = sheet.Add<engine::VerticalGroup>();
  lines.SetPadding({20, 20, 12, 12});
  lines.SetSpacing(6);
  sheet.Add<engine::SizeFitter>().Set(engine::Vertical, engine::SizeFitter::Fit::Preferred);

  engine::Node& head = look::AddRow(sheet, "Player", 8);
  AddPlayerName(head, window, 36, look::TextSize);
  engine::Node& content = look::AddRow(sheet, "Content", 8);
  content.Find<engine::HorizontalGroup>()->SetAlignment({0.5f, 0.5f});
  window.Content = content;
  auto& note = look::AddText(sheet, "Note", "", look::SmallTextSize);
  note.SetColor(look::FadedInk);
  window.Note = note;
  sheet.SetActive(false);
}

}  // namespace game
