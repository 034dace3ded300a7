#pragma once

#include <optional>

#include "engine/interface/Element.h"

namespace game {

/// An element in a foldable section.
class FoldableLayoutElement_core : public engine::Element {
public:
  /// What it says in place of its height.
  std::optional<float> FakeHeight;

  float Height() const;
  void SetHeight(float value);
  engine::Event<void()> HeightChanged;
};

}  // namespace game
