#include "game/overlays/ScreenShotTaker_core.h"

#include <SDL_scancode.h>
#include <fmt/format.h>

#include <cstdio>
#include <random>

#include "engine/graphics/Stage.h"
#include "engine/input/Input.h"
#include "engine/scene/Scene.h"
#include "game/foundation/EnumNames.h"
#include "game/foundation/GlobalPrefs_core.h"
#include "game/foundation/SaveDataHandler_core.h"
#include "game/windows/input/PadlinkDozezInputManager.h"

namespace game {

void ScreenShotTaker_core::OnCreated() {
  id = static_cast<int>(std::random_device()() % 1000);
  PadlinkDozezInputManager::Instance().GamepadIconsAlwaysVisible = GamepadIconsAlwaysVisible;
}

std::filesystem::path ScreenShotTaker_core::MakeNextPath() {
  return SaveDataHandler_core::Instance().GetPathForFile(fmt::format(
      "{}_{}_{}_{}.png", ScreenshotName, NameOf(GlobalPrefs_core::Instance().Language()), id, screenshotCount++));
}

void ScreenShotTaker_core::OnUpdate() {
  const auto& keys = GetScene().Service<engine::Input>().Keys();
  if (!keys.WentDown(SDL_SCANCODE_F12) && !keys.WentDown(SDL_SCANCODE_PRINTSCREEN)) return;
  StartRoutine(take());
}

/// Takes a screenshot at the end of the frame. Before that, the last drawn frame may refer to deleted pictures.
engine::Routine ScreenShotTaker_core::take() {
  co_await engine::EndOfFrame();
  const auto& stage = GetScene().Service<engine::Stage>();
  engine::Frame frame = stage.Shown();
  frame.Screen *= std::max(SuperSize, 1);
  const auto file = MakeNextPath();
  std::filesystem::create_directories(file.parent_path());
  engine::WritePng(file, stage.Capture(frame));
  fmt::print("{}\n", file.string());
  std::fflush(stdout);
}

}  // namespace game
