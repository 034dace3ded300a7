#pragma once

#include <limits>
#include <vector>

#include "engine/graphics/TextStyle.h"
#include "engine/interface/Element.h"

namespace engine {

class Label;

/// Texts below this node that would look alike if all had room enough do so anyway: the one with the least room decides
/// on the size.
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

/// Stands beside a label that shares its size with others.
class SharedTextSize : public Component {
public:
  /// What it would have alone. The label says so.
  float Own = 0;
  float Limit = std::numeric_limits<float>::infinity();
};

}  // namespace engine
