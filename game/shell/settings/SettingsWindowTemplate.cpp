#include "engine/interface/FlowGroup.h"
#include "engine/interface/Label.h"
#include "engine/interface/SameTextSize.h"
#include "engine/interface/ToggleGroup.h"
#include "game/foundation/GlobalPrefs_core.h"
#include "game/services/platform/PlatformVerifier.h"
#include "game/shell/menu/MenuWindow.h"
#include "game/shell/menu/MenuWindows.h"
#include "game/shell/settings/CameraViewToggle.h"
#include "game/shell/settings/SettingsWindow.h"
#include "game/windows/controls/buttons/CustomInteractabilityControls.h"
#include "game/windows/controls/tooltips/TextTooltipTrigger.h"
#include "game/windows/look/Controls.h"
#include "game/windows/look/Line.h"
#include "game/windows/look/Tabs.h"

namespace game {

using engine::Horizontal;
using engine::Node;

namespace {

constexpr float ColumnGap = 48;
/// The least width of each half of the window, in units of the canvas. If there is less room, the halves stand below
/// each other.
constexpr float LeastHalf = 500;
/// The width of a slider or a button beside the name of a setting, in units of the canvas.
constexpr float ControlWidth = 250;
constexpr float RowGap = 16;
/// The height of a row, small enough to show all rows at once on a screen of 1280 x 720.
constexpr float RowHeight = look::ControlHeight - 8;
/// The height of a button, smaller than that of a row, so that buttons below each other don't touch.
constexpr float ButtonHeight = RowHeight - 4;
constexpr float BreakHeight = 24;

/// Adds one of the two halves of the window.
Node& addHalf(Node& columns, std::string name) {
  Node& half = look::AddColumn(columns, std::move(name));
  look::SetSize(half, LeastHalf, -1);
  look::Stretch(half, Horizontal);
  return half;
}

/// Adds a row with the name of a setting on the left. The control has to be added to it.
Node& addRow(Node& column, std::string_view key) {
  Node& row = look::AddRow(column, std::string(key), RowGap);
  auto& text = look::AddText(row, "Name", key);
  look::FitText(text);
  look::SetSize(text.GetNode(), 0, RowHeight);
  look::Stretch(text.GetNode(), Horizontal);
  return row;
}

/// Adds a line between two groups of settings.
void addBreak(Node& column) {
  Node& gap = look::AddBox(column, "Break").GetNode();
  look::SetSize(gap, -1, BreakHeight);
  look::AddLine(gap, 0.5f);
}

engine::Slider& addSlider(Node& column, std::string_view key) {
  auto& slider = look::AddSlider(addRow(column, key), "Slider");
  look::SetSize(slider.GetNode(), ControlWidth, RowHeight);
  return slider;
}

/// Adds a row with a button that opens another window. Without a caption, the button shows the present value.
SettingsWindow::Entry addEntry(Node& column, std::string_view key, MainMenuWindowTemplate_core& window,
                               std::string_view caption = {}) {
  auto& button = look::AddButton(addRow(column, key), "Button", caption);
  look::SetSize(button.GetNode(), ControlWidth, ButtonHeight);
  if (!caption.empty()) return {button, {}, window};
  return {button, look::AddCaption(button.GetNode()), window};
}

engine::Toggle& addToggle(Node& parent, std::string_view key, SettingsWindow& window, Setting<bool>& setting) {
  auto& toggle = look::AddToggle(parent, std::string(key), key);
  look::SetSize(toggle.GetNode(), -1, RowHeight);
  window.Bind(toggle, setting);
  return toggle;
}

engine::Toggle& addView(Node& row, std::string name, std::string_view picture, std::string key,
                        engine::ToggleGroup& group) {
  auto& image = look::AddPicture(row, std::move(name), picture);
  look::SetSize(image.GetNode(), (ControlWidth - RowGap) / 2, 72);
  auto& chosen = look::AddPicture(image.GetNode(), "Chosen", "ic_check_small");
  chosen.GetRectangle().SetAnchors({1, 0}, {1, 0});
  chosen.GetRectangle().SetAnchoredPosition({-12, 12});
  chosen.SetTakesHits(false);
  auto& toggle = image.GetNode().Add<CustomInteractabilityToggle_core>();
  toggle.SetTransition(engine::Control::Transition::None);
  toggle.SetGroup(group);
  auto& look = image.GetNode().Add<CameraViewToggle>();
  look.MapImage = image;
  look.StrokeImage = chosen;
  look::MakeSelectable(toggle);
  image.GetNode().Add<TextTooltipTrigger>().SetLocalizationKey(std::move(key));
  return toggle;
}

void addViews(Node& column, SettingsWindow& window) {
  Node& row = addRow(column, "LKey_Settings_View");
  look::SetSize(row, -1, 78);
  auto& group = row.Add<engine::ToggleGroup>();
  window.TopdownToggle = addView(row, "Topdown", "view_topdown", "LKey_Settings_TopDown", group);
  window.PerspectiveToggle = addView(row, "Perspective", "view_perspective", "LKey_Settings_Perspective", group);

  Node& colonists = addRow(column, "LKey_Settings_Colonists");
  auto& kinds = colonists.Add<engine::ToggleGroup>();
  window.ColonistStandardToggle = look::AddTab(colonists, "LKey_Settings_Colonists2D", kinds);
  window.Colonist3DToggle = look::AddTab(colonists, "LKey_Settings_Colonists3D", kinds);
  window.PerspectiveColonistTypeContent = colonists;
}

}  // namespace

MainMenuWindowTemplate_core& AddSettingsWindow(Node& menu) {
  MenuWindow frame(menu, "Settings", "LKey_Menu_Settings", 1240);
  auto& window = frame.Become<SettingsWindow>();
  auto& prefs = GlobalPrefs_core::Instance();
  Node& content = look::AddScrolledColumn(frame.Body, "Scroll");
  Node& columns = look::AddLayer(content, "Columns");
  columns.Add<engine::FlowGroup>().SetSpacing({ColumnGap, 0});
  columns.Add<engine::SameTextSize>();

  Node& left = addHalf(columns, "Left");
  auto& music = addSlider(left, "LKey_Settings_Music");
  window.Bind(music, prefs.MusicVolume);
  window.DefaultSelectableComponent = music.GetNode().Find<SelectableComponent>();
  auto& sounds = addSlider(left, "LKey_Settings_Sounds");
  window.Bind(sounds, prefs.SoundFxVolume);
  window.SoundFxSlider = sounds;

  addBreak(left);
  window.UiScalingSlider = addSlider(left, "LKey_Settings_InterfaceSize");
  window.Language = addEntry(left, "LKey_Settings_Language", AddSelectLanguageWindow(menu));
  if (PlatformVerifier::CanResolutionBeChangedOnCurrentPlatform()) {
    window.Resolution = addEntry(left, "LKey_Settings_Resolution", AddResolutionSettingsWindow(menu));
  }
  window.HotKeys = addEntry(left, "LKey_Settings_HotKeys", AddHotKeysWindow(menu), "LKey_Settings_Change");

  addBreak(left);
  window.DiagnosticDataInfoButton =
      look::AddInfoButton(addToggle(left, "LKey_Core_DataDiagnostics", window, prefs.SendDiagnosticData));
  window.AnalyticsInfoButton =
      look::AddInfoButton(addToggle(left, "LKey_Core_DataAnalytics", window, prefs.SendAnalyticsData));

  Node& right = addHalf(columns, "Right");
  const auto add = [&](std::string_view key, Setting<bool>& setting) { addToggle(right, key, window, setting); };
  add("LKey_Settings_SkipOpponentsAnimations", prefs.SkipOppnentsAnimations);
  add("LKey_Settings_FollowOpponents", prefs.FollowOpponentsCameraMovement);
  add("LKey_Settings_60FPS", prefs.Force60FPS);

  addBreak(right);
  if (PlatformVerifier::IsStandalonePlatform()) add("LKey_Settings_BorderScrolling", prefs.MapBorderScrolling);
  add("LKey_Settings_ColorblindMode", prefs.ColorblindModeOn);

  addBreak(right);
  addViews(right, window);
  return window;
}

}  // namespace game
