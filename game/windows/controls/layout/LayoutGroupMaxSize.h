#pragma once

#include <algorithm>
#include <array>
#include <limits>

#include "engine/interface/LineGroup.h"

namespace game {

/// A layout group whose preferred size has a maximum.
template <typename Group>
class LayoutGroupMaxSize : public Group {
public:
  void SetMaxSize(engine::Axis axis, float value) { this->change(most[axis], value); }

  engine::Need Measure(engine::Axis axis) override {
    engine::Need need = Group::Measure(axis);
    need.Preferred = std::min(need.Preferred, most[axis]);
    return need;
  }

private:
  static constexpr float Unlimited = std::numeric_limits<float>::max();
  std::array<float, 2> most{Unlimited, Unlimited};
};

using HorizontalLayoutGroupMaxSize_core = LayoutGroupMaxSize<engine::HorizontalGroup>;
using VerticalLayoutGroupMaxSize_core = LayoutGroupMaxSize<engine::VerticalGroup>;

}  // namespace game
