#pragma once

#include <filesystem>
#include <string>

#include "engine/scene/Component.h"

namespace game {

/// Saves what the screen shows when F12 or Print Screen is pressed, beside the saved games. The names of the files tell
/// the language.
class ScreenShotTaker_core : public engine::Component {
public:
  /// So many times as large as the screen.
  int SuperSize = 1;
  /// The first part of the names.
  std::string ScreenshotName;

  /// Also while the mouse is used.
  bool GamepadIconsAlwaysVisible = false;

  /// For the next picture.
  std::filesystem::path TakeName();

protected:
  void OnCreated() override;
  void OnUpdate() override;

private:
  engine::Routine take();

  /// Tells the pictures of this run from others.
  int id = 0;
  int screenshotCount = 0;
};

}  // namespace game
