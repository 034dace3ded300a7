#include "game/gameplay/panels/bars/SheetsInPage.h"

#include "game/windows/look/Controls.h"

namespace game {

namespace {

constexpr float BarWidth = 8;
constexpr float Inset = 3;

}  // namespace

engine::Node& AddSheetsInPage(engine::Node& page, std::string name) {
  engine::Node& sheets = look::AddScrolledPage(page, name);
  auto& bar = engine::Rectangle::Of(*page.FindChild(name)->FindChild("Bar"));
  bar.SetPivot({1, 0.5f});
  bar.SetSizeDelta({BarWidth, -2 * Inset});
  bar.SetAnchoredPosition({-Inset, 0});
  return sheets;
}

}  // namespace game
