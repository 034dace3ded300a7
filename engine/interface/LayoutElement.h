#pragma once

#include <array>

#include "engine/interface/LayoutPart.h"

namespace engine {

/// Sets fixed values for the space that its element needs, or takes the element out of the layout.
class LayoutElement : public LayoutPart {
public:
  Need Measure(Axis axis) override { return needs[axis]; }
  int LayoutPriority() const override { return 1; }
  bool IgnoresLayout() const override { return ignored; }

  /// The fixed needs along an axis. A negative value leaves the need to the other components of the element.
  const Need& Get(Axis axis) const { return needs[axis]; }
  void Set(Axis axis, const Need& need);
  void SetMin(Axis axis, float value);
  void SetPreferred(Axis axis, float value);
  void SetFlexible(Axis axis, float value);
  void SetIgnored(bool value);

private:
  std::array<Need, 2> needs{};
  bool ignored = false;
};

}  // namespace engine
