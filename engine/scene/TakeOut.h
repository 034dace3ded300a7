#pragma once

#include <algorithm>
#include <iterator>
#include <vector>

namespace engine {

/// Removes the matching elements from the list and returns them. Their destructors run only after the list is complete
/// again, so they may use the list.
template <typename T, typename Predicate>
std::vector<T> TakeOut(std::vector<T>& list, const Predicate& matches) {
  const auto kept = [&](const T& element) { return !matches(element); };
  const auto first = std::stable_partition(list.begin(), list.end(), kept);
  std::vector<T> taken(std::make_move_iterator(first), std::make_move_iterator(list.end()));
  list.erase(first, list.end());
  return taken;
}

}  // namespace engine
