#pragma once

#include "engine/interface/Element.h"

namespace engine {

/// Scales an overlay canvas so that a reference resolution fills the screen: by its width, by its height, or in
/// between.
class CanvasScaler : public Element {
public:
  const glm::vec2& ReferenceResolution() const { return resolution; }
  void SetReferenceResolution(const glm::vec2& value);
  /// How the reference resolution is fitted to the screen: 0 fits the width, 1 the height.
  float Match() const { return match; }
  void SetMatch(float value);

  float ScaleFor(const glm::vec2& screen) const;

protected:
  void OnEnabled() override { refreshCanvas(); }
  void OnDisabled() override { refreshCanvas(); }

private:
  void refreshCanvas();

  glm::vec2 resolution{1920, 1080};
  float match = 0;
};

}  // namespace engine
