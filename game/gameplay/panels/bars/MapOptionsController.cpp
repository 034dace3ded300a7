#include "game/gameplay/panels/bars/MapOptionsController.h"

#include "game/foundation/GlobalPrefsExtensions.h"
#include "game/windows/look/Controls.h"
#include "game/windows/look/Switch.h"

namespace game {

namespace {

constexpr float CaptionHeight = 34;
constexpr float Height = 210;

/// Calls `store` whenever a choice is made.
void listen(SwitchController& control, const std::function<void(bool)>& store) {
  const auto& items = control.SwitchItems;
  control.Listen(items.front()->OnSwitchEnable, [store] { store(false); });
  control.Listen(items.back()->OnSwitchEnable, [store] { store(true); });
}

void choose(SwitchController& control, bool value) {
  control.SetItem(value ? *control.SwitchItems.back() : *control.SwitchItems.front());
}

SwitchController& addOption(engine::Node& column, const char* name, std::string_view key) {
  auto& caption = look::AddText(column, "Caption", key, look::SmallTextSize);
  look::FitText(caption);
  look::SetSize(caption.GetNode(), -1, CaptionHeight);
  return look::AddSwitch(column, name, {"LKey_No", "LKey_Yes"});
}

}  // namespace

void MapOptionsController::OnCreated() {
  OnEnabled();
  listen(*StrategicMap, [](bool on) {
    GlobalPrefsExtensions::Instance().MapBackgroundViewType.Set(on ? MapBackgroundType::Strategic
                                                                   : MapBackgroundType::Normal);
  });
  listen(*HousesCost, [](bool on) {
    GlobalPrefsExtensions::Instance().HousesCostViewVisibility.Set(on ? HousesCostViewVisibility::Visible
                                                                      : HousesCostViewVisibility::Hidden);
  });
}

void MapOptionsController::OnEnabled() {
  const auto& settings = GlobalPrefsExtensions::Instance();
  choose(*StrategicMap, settings.IsStrategicMapOn());
  choose(*HousesCost, settings.HousesCostViewVisibility.Get() != HousesCostViewVisibility::Hidden);
}

void AddMapOptions(engine::Node& page) {
  auto& sheet = look::AddPanel(page, "MapOptions");
  sheet.SetAnchors({0, 1}, {1, 1});
  sheet.SetPivot({0.5f, 1});
  sheet.SetSizeDelta({0, Height});
  sheet.SetAnchoredPosition({0, 0});
  engine::Node& column = look::AddColumn(sheet.GetNode(), "Column", 4, {16, 16, 14, 14});
  auto& options = page.Add<MapOptionsController>();
  options.StrategicMap = addOption(column, "StrategicMap", "LKey_MapOptions_Strategic");
  options.HousesCost = addOption(column, "HousesCost", "LKey_MapOptions_HousesCost");
}

}  // namespace game
