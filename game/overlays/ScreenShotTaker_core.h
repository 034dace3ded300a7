#pragma once

#include <filesystem>
#include <string>

#include "engine/scene/Component.h"

namespace game {

/// Saves a screenshot to the folder of the saved games when F12 or Print Screen is pressed. The file's name contains
/// the language.
class ScreenShotTaker_core : public engine::Component {
public:
  /// Multiplies the resolution of the screenshots.
  int SuperSize = 1;
  /// The first part of the files' names.
  std::string ScreenshotName;

  /// Whether the icons of gamepad buttons are visible even while the mouse is used.
  bool GamepadIconsAlwaysVisible = false;

  /// Returns the path for the next screenshot. Each call returns another path.
  std::filesystem::path MakeNextPath();

protected:
  void OnCreated() override;
  void OnUpdate() override;

private:
  engine::Routine take();

  /// A random number in the files' names, which distinguishes the runs of the program.
  int id = 0;
  int screenshotCount = 0;
};

}  // namespace game
