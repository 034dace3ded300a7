#pragma once

#include <array>

#include "engine/interface/LayoutPart.h"

namespace engine {

/// Gives its element the size that the element needs. Use it for elements whose size isn't set by a group above.
class SizeFitter : public LayoutPart {
public:
  enum class Fit { None, Min, Preferred };

  void Set(Axis axis, Fit fit);
  void Arrange(Axis axis) override;

private:
  std::array<Fit, 2> fits{Fit::None, Fit::None};
};

}  // namespace engine
