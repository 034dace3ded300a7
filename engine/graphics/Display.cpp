#include "engine/graphics/Display.h"

#include <SDL.h>

#include <string_view>

#include "engine/graphics/Pictures.h"
#include "engine/graphics/Screen.h"
#include "engine/graphics/Stage.h"
#include "engine/graphics/Window.h"
#include "engine/scene/Scene.h"

namespace engine {

namespace {

/// Time between two frames while nothing changes.
constexpr int RestMilliseconds = 10;
/// The number of unchanged frames after which each further one waits up to SleepMilliseconds for an event. The wait is
/// short, since time and other threads may change the scene, too.
constexpr int FramesBeforeSleep = 60;
constexpr int SleepMilliseconds = 100;
/// The time between two polls while a frame waits for an event and the system can't wake the program: about a frame of
/// the screen.
constexpr int LookMilliseconds = 16;
/// The density, in dots per inch, from which on everything is shown larger, so that it stays readable.
constexpr float DenseFrom = 200;

Screen::Notch notchSide() {
  switch (SDL_GetDisplayOrientation(0)) {
    case SDL_ORIENTATION_LANDSCAPE:
      return Screen::Notch::Left;
    case SDL_ORIENTATION_LANDSCAPE_FLIPPED:
      return Screen::Notch::Right;
    default:
      return Screen::Notch::None;
  }
}

/// Whether SDL can sleep until the next event. With a gamepad, or without a screen, SDL would poll every millisecond.
bool wakesByEvents() {
  const std::string_view driver = SDL_GetCurrentVideoDriver();
  return (driver == "x11" || driver == "wayland") && SDL_NumJoysticks() <= 0;
}

void sleepUntilEvent() {
  if (wakesByEvents()) {
    SDL_WaitEventTimeout(nullptr, SleepMilliseconds);
    return;
  }
  for (int slept = 0; slept < SleepMilliseconds; slept += LookMilliseconds) {
    SDL_Delay(LookMilliseconds);
    SDL_PumpEvents();
    if (SDL_HasEvents(SDL_FIRSTEVENT, SDL_LASTEVENT) == SDL_TRUE) return;
  }
}

}  // namespace

Display::Display(Scene& scene, Window& window)
    : scene(scene), window(window), drawing(scene.During(Phase::Drawing).Subscribe([this] { draw(); })) {
  auto& stage = scene.Service<Stage>();
  stage.SetTexturesPerCall(renderer.TexturesPerCall());
  stage.Capture = [this](const Frame& frame) { return renderer.Capture(frame); };
  fitWindow();
}

Display::~Display() {
  scene.Service<Stage>().Capture = nullptr;
}

void Display::fitWindow() {
  const glm::ivec2 size = window.Size();
  scene.Service<Stage>().SetGroundPixel(renderer.GroundPixel(size));
  auto& screen = scene.Service<Screen>();
  screen.DotsPerInch = window.DotsPerInch();
  scene.Service<Pictures>().FitTo(screen.DotsPerInch < DenseFrom ? size.y : size.y * 2);
  screen.SafeArea = window.SafeArea();
  screen.NotchSide = notchSide();
  screen.SetSize(size);
}

bool Display::TakeEvents(const std::function<void(const SDL_Event&)>& handle) {
  if (stillFrames > FramesBeforeSleep) {
    sleepUntilEvent();
  } else if (stillFrames > 0) {
    SDL_Delay(RestMilliseconds);
  }
  return window.HandleEvents([&](const SDL_Event& event) {
    if (event.type == SDL_DISPLAYEVENT) fitWindow();
    if (event.type == SDL_WINDOWEVENT) {
      if (event.window.event == SDL_WINDOWEVENT_SIZE_CHANGED) fitWindow();
      isStale = true;
    }
    handle(event);
  });
}

void Display::draw() {
  isStale |= scene.Service<Stage>().Collect();
  stillFrames = isStale ? 0 : stillFrames + 1;
  if (!isStale) return;
  isStale = false;
  renderer.Draw(scene.Service<Stage>().Shown());
  window.Present();
}

Image Display::Capture() {
  isStale |= scene.Service<Stage>().Collect();
  return renderer.Capture(scene.Service<Stage>().Shown());
}

}  // namespace engine
