#pragma once

#include <glm/vec2.hpp>
#include <optional>

#include "engine/events/Event.h"
#include "engine/graphics/Rect.h"

namespace engine {

/// The picture that the interface fills, in pixels from its lower-left corner: scene.Service<Screen>(). The window sets
/// its size.
class Screen {
public:
  /// Where a phone that lies on its side has its notch.
  enum class Notch { None, Left, Right };

  const glm::vec2& Size() const { return size; }
  void SetSize(const glm::vec2& value) {
    if (size == value) return;
    size = value;
    Resized();
  }
  Event<void()> Resized;

  /// 0 where the screen does not tell.
  float DotsPerInch = 0;
  /// The part that no notch and no rounded corner hides, where there are any.
  std::optional<Rect> SafeArea;
  Notch NotchSide = Notch::None;

private:
  glm::vec2 size{1280, 720};
};

}  // namespace engine
