#pragma once

#include <algorithm>
#include <vector>

#include "kit/framework/records/Owned.h"

namespace game {

/// A list of the general game model. Copying it also copies the records in it. To change the list, use List.
template <typename T>
class DozezList_core {
public:
  static constexpr bool isIsSimpleObject() { return !std::derived_from<T, ModelRecord>; }
  using Element = std::conditional_t<isIsSimpleObject(), T, Owned<T>>;

  std::vector<Element> List;

  int32_t Count() const { return static_cast<int32_t>(List.size()); }
  template <typename Predicate>
  int32_t CountWithPredicate(Predicate predicate) const {
    return static_cast<int32_t>(std::ranges::count_if(List, predicate));
  }
  /// The element with this index. Throws if the index is outside the list.
  const Element& operator[](int32_t index) const { return List.at(static_cast<size_t>(index)); }
  auto begin() const { return List.begin(); }
  auto end() const { return List.end(); }
};

}  // namespace game
