#pragma once

#include <functional>
#include <glm/vec2.hpp>
#include <string>
#include <vector>

#include "engine/graphics/Rect.h"

struct SDL_Window;
union SDL_Event;

namespace engine {

struct Image;

enum class WindowMode {
  Windowed,
  /// As large as the screen, which keeps its resolution.
  Borderless,
  /// The screen takes the resolution of the window.
  FullScreen,
};

/// The program's window with its device for drawing. Without a screen it draws all the same, and can be read back.
class Window {
public:
  struct Settings {
    std::string Title = "Tolvarine";
    glm::ivec2 Size{1280, 720};
    WindowMode Mode = WindowMode::Windowed;
    bool WaitsForScreen = true;
    /// Draws into memory, on any machine.
    bool Hidden = false;
    /// In place of those of the screen: for a look at how other ones show the game.
    float DotsPerInch = 0;
  };

  /// Throws where there is no screen or no OpenGL ES 3.0.
  explicit Window(const Settings& settings);
  ~Window();
  Window(const Window&) = delete;
  Window& operator=(const Window&) = delete;

  /// In pixels, which may be smaller than the units of the desktop.
  glm::ivec2 Size() const;
  void SetSize(const glm::ivec2& size);
  WindowMode Mode() const { return mode; }
  void SetMode(WindowMode value);
  /// Those of the screen that the window is on, largest first, each once.
  std::vector<glm::ivec2> Resolutions() const;
  /// What a borderless window fills.
  glm::ivec2 ScreenSize() const;
  /// Whether a new picture waits until the screen has shown the last one.
  void SetWaitsForScreen(bool waits);
  float DotsPerInch() const;
  /// What the desktop shows for it.
  void SetIcon(const Image& icon);
  /// The part that no notch and no rounded corner hides. Debian's screens have neither.
  Rect SafeArea() const { return {{0, 0}, Size()}; }

  /// Empties the queue of what happened. False once the user wants to quit.
  bool HandleEvents(const std::function<void(const SDL_Event&)>& handle);

  /// Shows what was drawn.
  void Present();

private:
  SDL_Window* window = nullptr;
  void* context = nullptr;
  WindowMode mode = WindowMode::Windowed;
  float dotsPerInch;
};

}  // namespace engine
