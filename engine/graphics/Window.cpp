/*
 * Opens an SDL window with an OpenGL ES context, and offers its events, size, mode and buffer
 * swap. The constructor works in a fixed order: video driver, context attributes, window, context;
 * it throws if one of the driver, window or context can't be had. The mode is remembered because a
 * new size is applied differently in full screen. Questions about resolutions and density go to
 * the display on which the window currently is.
 */
#include "engine/graphics/Window.h"

#include <SDL.h>
#include <fmt/format.h>

#include <algorithm>
#include <glm/common.hpp>
#include <stdexcept>
#include <string_view>

#include "engine/graphics/Image.h"
#include "engine/storage/Log.h"

namespace engine {

namespace {

/// The usual density in dots per inch, for screens that don't report theirs.
constexpr float UsualDotsPerInch = 96;

// Borderless keeps the desktop's resolution, while FullScreen may switch the display to another
// one. The 0 for Windowed also serves SDL_SetWindowFullscreen, where it means leaving full screen.
constexpr uint32_t flagsOf(WindowMode mode) {
  switch (mode) {
    case WindowMode::Windowed:
      return 0;
    case WindowMode::Borderless:
      return SDL_WINDOW_FULLSCREEN_DESKTOP;
    case WindowMode::FullScreen:
      return SDL_WINDOW_FULLSCREEN;
  }
  return 0;
}

[[noreturn]] void fail(std::string_view what) {
  throw std::runtime_error(fmt::format("{}: {}", what, SDL_GetError()));
}

/// The largest size at which a window fits on the screen.
glm::ivec2 fitToScreen(const glm::ivec2& size) {
  // The usable bounds leave out areas such as a task bar. Width and height are limited separately,
  // so 1920x1200 in a room of 1920x1040 becomes 1920x1040, and the proportions may change.
  SDL_Rect room{};
  const bool isKnown = SDL_GetDisplayUsableBounds(0, &room) == 0 && room.w > 0 && room.h > 0;
  return isKnown ? glm::min(size, {room.w, room.h}) : size;
}

}  // namespace

Window::Window(const Settings& settings) : mode(settings.Mode), dotsPerInch(settings.DotsPerInch) {
  // SDL chooses the driver when video is initialised, so the hint must come before that and would
  // be too late if video is already running.
  if (settings.Hidden && !SDL_WasInit(SDL_INIT_VIDEO)) SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
  if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) fail("There is no screen");
  // Where there is no screen, SDL falls back to an invisible window.
  if (!SDL_GetHint(SDL_HINT_VIDEODRIVER) && SDL_GetCurrentVideoDriver() == std::string_view("offscreen")) {
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
    throw std::runtime_error("There is no screen on which a window could be opened.");
  }
  constexpr std::pair<SDL_GLattr, int> Wishes[] = {{SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES},
                                                   {SDL_GL_CONTEXT_MAJOR_VERSION, 3},
                                                   {SDL_GL_CONTEXT_MINOR_VERSION, 0},
                                                   {SDL_GL_DEPTH_SIZE, 0},
                                                   {SDL_GL_STENCIL_SIZE, 0}};
  // SDL reads these attributes when it creates the window and the context, so they must be set
  // first.
  for (const auto& [wish, value] : Wishes) SDL_GL_SetAttribute(wish, value);
  const uint32_t flags = SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI | flagsOf(mode) |
                         (settings.Hidden ? SDL_WINDOW_HIDDEN : 0);
  // A hidden window needn't fit on a screen and gets exactly the size that was asked for.
  const auto size = settings.Hidden ? settings.Size : fitToScreen(settings.Size);
  window =
      SDL_CreateWindow(settings.Title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, size.x, size.y, flags);
  if (window) context = SDL_GL_CreateContext(window);
  if (!context) {
    if (window) SDL_DestroyWindow(window);
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
    fail("OpenGL ES 3.0 does not work here");
  }
  // Keeps the driver loaded until the program ends, since drivers lose memory each time that they are unloaded.
  SDL_GL_LoadLibrary(nullptr);
  // The swap interval belongs to the current context, so this has to follow SDL_GL_CreateContext,
  // which makes the new one current.
  SetWaitsForScreen(settings.WaitsForScreen);
}

Window::~Window() {
  // The context is deleted while the window that it draws to still exists.
  SDL_GL_DeleteContext(context);
  SDL_DestroyWindow(window);
}

// Empties the queue even after a request to quit, and passes that event to `handle` too. The
// result is false if at least one such request was among the events.
bool Window::HandleEvents(const std::function<void(const SDL_Event&)>& handle) {
  bool isWanted = true;
  for (SDL_Event event; SDL_PollEvent(&event) != 0;) {
    if (event.type == SDL_QUIT) isWanted = false;
    handle(event);
  }
  return isWanted;
}

// Counts pixels and not the window's own units: on a dense screen, a window of 800x600 may have
// 1600x1200 pixels.
glm::ivec2 Window::Size() const {
  glm::ivec2 size{0};
  SDL_GL_GetDrawableSize(window, &size.x, &size.y);
  return size;
}

void Window::SetSize(const glm::ivec2& size) {
  if (mode == WindowMode::FullScreen) {
    // In full screen the display mode decides the size. The zeros leave pixel format and refresh
    // rate open; if SDL finds no suitable mode, the display mode stays as it was.
    const SDL_DisplayMode wanted{0, size.x, size.y, 0, nullptr};
    SDL_DisplayMode nearest{};
    if (SDL_GetClosestDisplayMode(SDL_GetWindowDisplayIndex(window), &wanted, &nearest)) {
      SDL_SetWindowDisplayMode(window, &nearest);
    }
  }
  SDL_SetWindowSize(window, size.x, size.y);
}

void Window::SetMode(WindowMode value) {
  if (SDL_SetWindowFullscreen(window, flagsOf(value)) != 0) {
    LogWarning("The window keeps its mode: {}", SDL_GetError());
    return;
  }
  // Set only after success, so that SetSize goes by the mode that the window really has.
  mode = value;
}

std::vector<glm::ivec2> Window::Resolutions() const {
  std::vector<glm::ivec2> sizes;
  const int display = SDL_GetWindowDisplayIndex(window);
  for (int i = 0; i < SDL_GetNumDisplayModes(display); ++i) {
    SDL_DisplayMode each{};
    if (SDL_GetDisplayMode(display, i, &each) != 0) continue;
    const glm::ivec2 size(each.w, each.h);
    // Modes that differ only in refresh rate or pixel format have the same size, which is listed
    // once. SDL's order is kept.
    if (std::ranges::find(sizes, size) == sizes.end()) sizes.push_back(size);
  }
  return sizes;
}

glm::ivec2 Window::ScreenSize() const {
  SDL_DisplayMode screen{};
  // Asks for the desktop's mode and not the current one, so a full-screen resolution doesn't alter
  // the result.
  const bool isKnown = SDL_GetDesktopDisplayMode(SDL_GetWindowDisplayIndex(window), &screen) == 0;
  return isKnown ? glm::ivec2(screen.w, screen.h) : Size();
}

void Window::SetWaitsForScreen(bool waits) {
  SDL_GL_SetSwapInterval(waits ? 1 : 0);
}

float Window::DotsPerInch() const {
  // A density above 0 from the settings takes precedence over what the display reports.
  if (dotsPerInch > 0) return dotsPerInch;
  float dots = 0;
  const bool isKnown = SDL_GetDisplayDPI(SDL_GetWindowDisplayIndex(window), &dots, nullptr, nullptr) == 0;
  return isKnown && dots > 0 ? dots : UsualDotsPerInch;
}

void Window::SetIcon(const Image& icon) {
  // The SDL surface only refers to the image's pixels.
  auto* pixels = const_cast<uint8_t*>(icon.Pixels.data());
  // Rows must follow each other without padding, at four bytes per pixel.
  SDL_Surface* surface =
      SDL_CreateRGBSurfaceWithFormatFrom(pixels, icon.Size.x, icon.Size.y, 32, icon.Size.x * 4, SDL_PIXELFORMAT_RGBA32);
  if (!surface) return;
  SDL_SetWindowIcon(window, surface);
  // SDL keeps its own copy of the icon, so the surface can go, and the image is needed only during
  // this call.
  SDL_FreeSurface(surface);
}

void Window::Present() {
  SDL_GL_SwapWindow(window);
}

}  // namespace engine
