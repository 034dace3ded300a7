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
  static constexpr int MninimalResolutionHeight = 720;

  engine::Ref<engine::DropDown> ResolutionDropdown;
  engine::Ref<engine::DropDown> ModeDropdown;

  /// Those of the screen on which the interface has enough room; always the largest one. Where points are small, that
  /// takes more of them. A screen that does not tell has 0 to an inch.
  static std::vector<glm::ivec2> GetLegalResolutions(std::vector<glm::ivec2> offered, float dotsPerInch);

protected:
  void OnCreated() override;
  void OnEnabled() override;
  void OnConfirmButtonClicked() override;
  void onControllerButtonDown(ActionType buttonType, int controllerId) override;

private:
  void showWindow();
  void showResolutions(const glm::ivec2& chosen);
  engine::WindowMode chosenMode() const;
  void updateButton();

  std::vector<glm::ivec2> resolutions;
};

}  // namespace game
