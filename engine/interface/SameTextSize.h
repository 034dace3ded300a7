#pragma once

#include <limits>
#include <vector>

#include "engine/graphics/TextStyle.h"
#include "engine/interface/Element.h"

namespace engine {

class Label;

/// Gives all labels below this node that have the same style the same font size: the smallest one that any of them
/// needs to fit.
class SameTextSize : public Element {
protected:
  void OnEnabled() override;

private:
  struct Kind {
    const TextStyle& Style;
    float Size;
    std::vector<Label*> Labels;
  };

  void adjust();
  static void collect(const Node& node, std::vector<Kind>& kinds);

  uint64_t seenRevision = ~uint64_t{0};
};

/// Font sizes of a label. SameTextSize adds this component to each label whose font size it limits.
class SharedTextSize : public Component {
public:
  /// Own is the font size that the label would choose by itself; the label sets it. Limit is the common size.
  float Own = 0;
  float Limit = std::numeric_limits<float>::infinity();
};

}  // namespace engine
