/*
 * Offers the window's modes and sizes, and applies the chosen pair on Confirm. The vector
 * `resolutions` runs parallel to the entries of ResolutionDropdown, so the index of the dropdown
 * leads to the size. showResolutions() fills both together, and updateButton() then compares the
 * choice with the real window. A change of mode fills the list again, and a resize of the window
 * resets both dropdowns to its actual state.
 */
#include "game/shell/settings/ResolutionSettingsWindow.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>

#include "engine/graphics/Screen.h"
#include "game/foundation/GlobalPrefs_core.h"
#include "game/services/media/FxSingleton_core.h"
#include "game/services/texts/FillText.h"
#include "game/services/web/LogsSender_core.h"
#include "game/shell/ProgramWindow.h"
#include "game/windows/controls/buttons/CustomInteractabilityControls.h"
#include "game/windows/input/DropdownGamepadValueChanger.h"
#include "game/windows/input/PadlinkDozezInputManager.h"

namespace game {

namespace {

constexpr glm::ivec2 DefaultResolution{1920, 1080};
constexpr float DefaultDPI = 120;

/// The keys of the names of the window modes, in the order of WindowMode.
constexpr std::string_view ModeKeys[] = {"LKey_Windowed", "LKey_Borderless", "LKey_Fullscreen"};

}  // namespace

std::vector<glm::ivec2> ResolutionSettingsWindow::GetLegalResolutions(std::vector<glm::ivec2> offered,
                                                                      float dotsPerInch) {
  // Removes resolutions of 0, which some systems without a screen report.
  std::erase_if(offered, [](const glm::ivec2& size) { return size.x <= 0 || size.y <= 0; });
  // Also protects back() below, which must not be called on an empty list.
  if (offered.empty()) return {DefaultResolution};
  // A copy, because erase_if moves the elements.
  const glm::ivec2 last = offered.back();
  // A density of 120 or less, or the unknown 0, gives 720. With 180 dots per inch it is 720 × 180
  // / 120 = 1080, so of 1280 × 720, 1920 × 1080 and 2560 × 1440 the first is dropped.
  const auto leastHeight =
      static_cast<int>(std::ceil(MninimalResolutionHeight * std::max(dotsPerInch, DefaultDPI) / DefaultDPI));
  std::erase_if(offered, [&](const glm::ivec2& size) { return size.y < leastHeight && size != last; });
  return offered;
}

void ResolutionSettingsWindow::OnCreated() {
  MainMenuWindowTemplate_core::OnCreated();
  Listen(ResolutionDropdown->Changed, [this](int) { updateButton(); });
  Listen(ModeDropdown->Changed, [this](int) {
    const auto& window = GetScene().Service<ProgramWindow>();
    // A borderless window has the size of the screen, which isn't the user's choice for the other
    // modes. The saved size is selected instead.
    showResolutions(window.Mode() == engine::WindowMode::Borderless ? ProgramWindow::Saved().Size : window.Size());
    updateButton();
  });
}

void ResolutionSettingsWindow::OnEnabled() {
  MainMenuWindowTemplate_core::OnEnabled();
  std::vector<engine::DropDown::Option> modes;
  for (const auto key : ModeKeys) modes.push_back({Translate(key)});
  // The options are made at each opening, so that their names are in the current language. They
  // have to exist before showWindow() selects one.
  ModeDropdown->SetOptions(std::move(modes));
  showWindow();
  reportMissingResolutions();
  // Shows the new size of the window whenever the size changes, because the desktop may change it with a delay.
  ListenWhileEnabled(GetScene().Service<engine::Screen>().Resized, &ResolutionSettingsWindow::showWindow);
}

void ResolutionSettingsWindow::reportMissingResolutions() {
  if (!GetScene().Service<ProgramWindow>().Resolutions().empty()) return;
  if (!GlobalPrefs_core::Instance().SendDiagnosticData.Get()) return;
  GetNode().Find<LogsSender_core>()->SendLogToServer(
      {.Message = "Lista rozdzieloczości jest pusta.", .Type = FeedbackType::AutoLog, .IncludesDiagnosticData = true});
}

// The mode has to be set first, because showResolutions() reads it from the dropdown. A choice
// that the user hasn't confirmed is lost here.
void ResolutionSettingsWindow::showWindow() {
  const auto& window = GetScene().Service<ProgramWindow>();
  ModeDropdown->SetValueQuietly(static_cast<int>(window.Mode()));
  showResolutions(window.Size());
  updateButton();
}

/// Fills the list of resolutions. A borderless window always has the resolution of the screen.
void ResolutionSettingsWindow::showResolutions(const glm::ivec2& chosen) {
  const auto& window = GetScene().Service<ProgramWindow>();
  const bool isFixed = chosenMode() == engine::WindowMode::Borderless;
  resolutions = isFixed ? std::vector{window.ScreenSize()}
                        : GetLegalResolutions(window.Resolutions(), GetScene().Service<engine::Screen>().DotsPerInch);
  // If the user has resized the window with the mouse, its size is added.
  const bool isListed = std::ranges::find(resolutions, chosen) != resolutions.end();
  // Makes sure that the search below finds the size. If three sizes are legal and the window is
  // 1500 × 900, that size becomes the fourth entry, at index 3.
  if (!isFixed && !isListed) resolutions.push_back(chosen);

  std::vector<engine::DropDown::Option> sizes;
  for (const auto& size : resolutions) sizes.push_back({fmt::format("{} × {}", size.x, size.y)});
  ResolutionDropdown->SetOptions(std::move(sizes));
  // In borderless mode the list has just one entry, and `chosen` may differ from it, so the index
  // is fixed at 0.
  const auto place = isFixed ? 0 : std::ranges::find(resolutions, chosen) - resolutions.begin();
  ResolutionDropdown->SetValueQuietly(static_cast<int>(place));
  ResolutionDropdown->SetInteractable(!isFixed);
}

engine::WindowMode ResolutionSettingsWindow::chosenMode() const {
  // Relies on the options being in the order of WindowMode, as ModeKeys lists them.
  return static_cast<engine::WindowMode>(ModeDropdown->Value());
}

void ResolutionSettingsWindow::updateButton() {
  const auto& window = GetScene().Service<ProgramWindow>();
  // Either difference is enough. The dropdown must have been filled before, or at() throws.
  const bool isOther = resolutions.at(ResolutionDropdown->Value()) != window.Size() || chosenMode() != window.Mode();
  ConfirmButton->SetInteractable(isOther);
}

void ResolutionSettingsWindow::OnConfirmButtonClicked() {
  GetScene().Service<ProgramWindow>().Change(resolutions.at(ResolutionDropdown->Value()), chosenMode());
  // The window stays open, so the button has to be compared with the changed window again. If the
  // size changes later, Resized leads to another update.
  updateButton();
}

/// Lets NextTab and PrevTab step through the resolutions.
void ResolutionSettingsWindow::onControllerButtonDown(ActionType buttonType, int controllerId) {
  const int step = buttonType == ActionType::NextTab ? 1 : buttonType == ActionType::PrevTab ? -1 : 0;
  if (step == 0) return MainMenuWindowTemplate_core::onControllerButtonDown(buttonType, controllerId);
  // While a dropdown is selected or the buttons are blocked, NextTab and PrevTab do nothing and
  // aren't passed on to the base class either.
  if (!PadlinkDozezInputManager::Instance().CanControllerButtonsBeProceededInWindows() || IsDropDownSelected()) return;
  StepThroughOptions(*ResolutionDropdown, step);
  FxSingleton_core::Instance().PlayFx(SoundType::Click);
}

}  // namespace game
