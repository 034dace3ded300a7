#pragma once

#include <array>

#include "engine/interface/LayoutPart.h"

namespace engine {

/// Gives its own element the size that it asks for, where no group above does.
class SizeFitter : public LayoutPart {
public:
  enum class Fit { None, Min, Preferred };

  void Set(Axis axis, Fit fit);
  void Arrange(Axis axis) override;

private:
  std::array<Fit, 2> fits{Fit::None, Fit::None};
};

}  // namespace engine
