#pragma once

#include <optional>

#include "engine/interface/Element.h"

namespace game {

/// An element in a foldable section.
class FoldableLayoutElement_core : public engine::Element {
public:
  /// If this is set, Height returns it instead of the real height.
  std::optional<float> FakeHeight;

  float Height() const;
  void SetHeight(float value);
  engine::Event<void()> HeightChanged;
};

}  // namespace game
