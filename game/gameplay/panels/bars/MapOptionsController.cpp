#include "game/gameplay/panels/bars/MapOptionsController.h"

#include "game/foundation/GlobalPrefsExtensions.h"
#include "game/windows/look/Controls.h"

namespace game {

namespace {

constexpr float Height = 2 * look::ControlHeight + 36;

}  // namespace

void MapOptionsController::OnCreated() {
  Listen(StrategicMap->Changed, [](bool on) {
    GlobalPrefsExtensions::Instance().MapBackgroundViewType.Set(on ? MapBackgroundType::Strategic
                                                                   : MapBackgroundType::Normal);
  });
  Listen(HousesCost->Changed, [](bool on) {
    GlobalPrefsExtensions::Instance().HousesCostViewVisibility.Set(on ? HousesCostViewVisibility::Visible
                                                                      : HousesCostViewVisibility::Hidden);
  });
}

void MapOptionsController::OnEnabled() {
  const auto& settings = GlobalPrefsExtensions::Instance();
  StrategicMap->SetOnQuietly(settings.IsStrategicMapOn());
  HousesCost->SetOnQuietly(settings.HousesCostViewVisibility.Get() != HousesCostViewVisibility::Hidden);
}

void AddMapOptions(engine::Node& page) {
  auto& sheet = look::AddPanel(page, "MapOptions");
  sheet.SetAnchors({0, 1}, {1, 1});
  sheet.SetPivot({0.5f, 1});
  sheet.SetSizeDelta({0, Height});
  sheet.SetAnchoredPosition({0, 0});
  engine::Node& column = look::AddColumn(sheet.GetNode(), "Column", 4, {16, 16, 14, 14});
  auto& options = page.Add<MapOptionsController>();
  options.StrategicMap = look::AddToggle(column, "StrategicMap", "LKey_MapOptions_Strategic");
  options.HousesCost = look::AddToggle(column, "HousesCost", "LKey_MapOptions_HousesCost");
}

}  // namespace game
