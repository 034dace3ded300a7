#include "game/shell/ProgramWindow.h"

#include <SDL_events.h>

#include <algorithm>
#include <glm/common.hpp>

#include "engine/graphics/Screen.h"
#include "engine/scene/Scene.h"
#include "game/foundation/EnumNames.h"
#include "game/foundation/MetaDataLoader_core.h"
#include "game/foundation/Setting.h"
#include "game/services/statistics/AnalyticsHelper_core.h"

namespace game {

namespace {

/// Limits for the saved size of the window, in pixels. A window beyond them could not be used, or not even be opened.
constexpr glm::ivec2 SmallestSize{320, 240};
constexpr glm::ivec2 LargestSize{7680, 4320};

struct Choice {
  Setting<int32_t> Width{"screenWidth", 1280};
  Setting<int32_t> Height{"screenHeight", 720};
  Setting<int32_t> Mode{"screenMode", static_cast<int32_t>(engine::WindowMode::Windowed)};
};

engine::WindowMode modeOf(int32_t value) {
  return static_cast<engine::WindowMode>(std::clamp(value, 0, static_cast<int32_t>(engine::WindowMode::FullScreen)));
}

}  // namespace

engine::Window::Settings ProgramWindow::Saved() {
  const Choice choice;
  return {.Title = GameTitle(),
          .Size = glm::clamp(glm::ivec2(choice.Width.Get(), choice.Height.Get()), SmallestSize, LargestSize),
          .Mode = modeOf(choice.Mode.Get())};
}

ProgramWindow::ProgramWindow(engine::Scene& scene)
    : resizing(scene.Service<engine::Screen>().Resized.Subscribe([this] { describeToReports(); })) {}

void ProgramWindow::Show(engine::Window& shown) {
  window = &shown;
  describeToReports();
}

void ProgramWindow::describeToReports() const {
  if (!window) return;
  const auto text = [](const glm::ivec2& size) { return fmt::format("{}:{}", size.x, size.y); };
  const auto resolutions = window->Resolutions();
  AnalyticsHelper_core::Instance().SetCrashlyticsKeys({
      {"Screen Resolution", text(window->Size())},
      {"Screen True Resolution", resolutions.empty() ? "" : text(resolutions.front())},
      {"Screen DPI", fmt::format("{}", window->DotsPerInch())},
      {"Windowed Mode", std::string(NameOf(window->Mode()))},
  });
}

std::vector<glm::ivec2> ProgramWindow::Resolutions() const {
  if (!window) return {};
  auto sizes = window->Resolutions();
  std::ranges::reverse(sizes);
  return sizes;
}

glm::ivec2 ProgramWindow::Size() const {
  return window ? window->Size() : Saved().Size;
}

glm::ivec2 ProgramWindow::ScreenSize() const {
  return window ? window->ScreenSize() : Size();
}

engine::WindowMode ProgramWindow::Mode() const {
  return window ? window->Mode() : Saved().Mode;
}

void ProgramWindow::Change(const glm::ivec2& size, engine::WindowMode mode) {
  Choice choice;
  choice.Mode.Set(static_cast<int32_t>(mode));
  if (window) window->SetMode(mode);
  // A borderless window is as large as the screen. The saved size is kept for the other modes.
  if (mode != engine::WindowMode::Borderless) {
    choice.Width.Set(size.x);
    choice.Height.Set(size.y);
    if (window) window->SetSize(size);
  }
  describeToReports();
}

void QuitProgram() {
  SDL_Event quit{};
  quit.type = SDL_QUIT;
  SDL_PushEvent(&quit);
}

}  // namespace game
