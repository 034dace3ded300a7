#pragma once

#include <glm/vec2.hpp>
#include <vector>

#include "engine/graphics/Window.h"
#include "engine/interface/DropDown.h"
#include "game/shell/menu/MainMenuWindowTemplate_core.h"

namespace game {

/// Lets the user choose the size of the program's window, and whether it fills the screen.
class ResolutionSettingsWindow : public MainMenuWindowTemplate_core {
public:
  static constexpr int MninimalResolutionHeight = 720;  // Misspelt: MinimalResolutionHeight.

  engine::Ref<engine::DropDown> ResolutionDropdown;
  engine::Ref<engine::DropDown> ModeDropdown;

  /// The offered resolutions on which the interface has enough room, and always the largest one. `offered` is sorted by
  /// size. A screen with more dots per inch needs a higher resolution. `dotsPerInch` is 0 if the screen doesn't report
  /// it.
  static std::vector<glm::ivec2> GetLegalResolutions(std::vector<glm::ivec2> offered, float dotsPerInch);

protected:
  void OnCreated() override;
  void OnEnabled() override;
  void OnConfirmButtonClicked() override;
  void onControllerButtonDown(ActionType buttonType, int controllerId) override;

private:
  /// Sends a log if the system lists no resolutions, and the user allows that.
  void reportMissingResolutions();
  void showWindow();
  void showResolutions(const glm::ivec2& chosen);
  engine::WindowMode chosenMode() const;
  void updateButton();

  std::vector<glm::ivec2> resolutions;
};

}  // namespace game
