#pragma once

#include <glm/vec2.hpp>
#include <optional>

#include "engine/events/Event.h"
#include "engine/graphics/Rect.h"

namespace engine {

/// The area that the interface fills, in pixels from its lower-left corner: scene.Service<Screen>(). The window sets
/// its size.
class Screen {
public:
  /// On which side a phone in landscape format has its notch.
  enum class Notch { None, Left, Right };

  const glm::vec2& Size() const { return size; }
  void SetSize(const glm::vec2& value) {
    if (size == value) return;
    size = value;
    Resized();
  }
  Event<void()> Resized;

  /// The density of the screen; 0 if it isn't known.
  float DotsPerInch = 0;
  /// The area without notch and rounded corners; nullopt where the screen has neither.
  std::optional<Rect> SafeArea;
  Notch NotchSide = Notch::None;

private:
  glm::vec2 size{1280, 720};
};

}  // namespace engine
