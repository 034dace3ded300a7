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
  /// Fills the screen, which keeps its resolution.
  Borderless,
  /// Fills the screen, which takes the resolution of the window.
  FullScreen,
};

/// The program's window with its OpenGL context. A window also works without a screen; its frames can then be captured.
class Window {
public:
  struct Settings {
    std::string Title = "Tolvarine";
    glm::ivec2 Size{1280, 720};
    WindowMode Mode = WindowMode::Windowed;
    bool WaitsForScreen = true;
    /// Whether to draw into memory only, without a visible window.
    bool Hidden = false;
    /// The density to be used in place of the screen's own one; 0 uses that of the screen.
    float DotsPerInch = 0;
  };

  /// Opens the window. Throws if there is no screen or no OpenGL ES 3.0.
  explicit Window(const Settings& settings);
  ~Window();
  Window(const Window&) = delete;
  Window& operator=(const Window&) = delete;

  /// The size in pixels. On dense screens that is more than the size in units of the desktop.
  glm::ivec2 Size() const;
  void SetSize(const glm::ivec2& size);
  WindowMode Mode() const { return mode; }
  void SetMode(WindowMode value);
  /// The resolutions of the screen on which the window is, largest first, without duplicates.
  std::vector<glm::ivec2> Resolutions() const;
  /// The size of the screen in its present resolution.
  glm::ivec2 ScreenSize() const;
  /// Switches vertical synchronisation on or off.
  void SetWaitsForScreen(bool waits);
  float DotsPerInch() const;
  /// Sets the icon that the desktop shows for the window.
  void SetIcon(const Image& icon);
  /// The area without notch and rounded corners. On desktops that is the whole window.
  Rect SafeArea() const { return {{0, 0}, Size()}; }

  /// Passes all waiting events to `handle`. Returns false once the user wants to quit.
  bool HandleEvents(const std::function<void(const SDL_Event&)>& handle);

  /// Shows the frame that was drawn.
  void Present();

private:
  SDL_Window* window = nullptr;
  void* context = nullptr;
  WindowMode mode = WindowMode::Windowed;
  float dotsPerInch;
};

}  // namespace engine
