#pragma once

#include <optional>

#include "engine/interface/Element.h"

namespace game {

/// An element in a foldable section.
class FoldableLayoutElement_core : public engine::Element {
public:
  /// The height that Height returns in place of the real one, if this value is set.
  std::optional<float> FakeHeight;

  float Height() const;
  void SetHeight(float value);
  engine::Event<void()> HeightChanged;
};

}  // namespace game
