#pragma once

#include <functional>
#include <ranges>
#include <span>
#include <string>
#include <vector>

#include "engine/scene/Node.h"

namespace engine {

/// Views of one kind, one for each entry of what is shown. It makes those that are missing, and keeps those that are
/// too many, hidden, for the next time.
template <typename View>
class ItemList {
public:
  ItemList() = default;
  /// Makes a further item, and subscribes to it where that is needed.
  explicit ItemList(std::function<View&()> make) : make(std::move(make)) {}
  /// The items are the last children of the parent.
  ItemList(Node& parent, Builder build)
      : make([parent = Ref<Node>(parent), build = std::move(build)]() -> View& {
          return *parent->AddChild("Item", build).template FindBelow<View>(Search::All);
        }) {}

  /// That many are active, from the first one on.
  void Resize(size_t count) {
    for (size_t index = 0; index < std::max(count, items.size()); ++index) {
      if (index == items.size()) items.emplace_back();
      // Somebody else may have destroyed it.
      if (index < count && !items[index]) items[index] = make();
      if (items[index]) items[index]->GetNode().SetActive(index < count);
    }
    shown = count;
  }

  /// An item for each entry, in their order: fill(item, entry).
  template <std::ranges::input_range Entries, typename Fill>
  void Show(Entries&& entries, const Fill& fill) {
    Resize(static_cast<size_t>(std::ranges::distance(entries)));
    size_t index = 0;
    for (auto&& entry : entries) fill((*this)[index++], entry);
  }

  size_t Size() const { return shown; }
  View& operator[](size_t index) const { return *items.at(index); }
  /// Those that are active.
  std::span<const Ref<View>> Shown() const { return std::span(items).first(shown); }

private:
  std::function<View&()> make;
  std::vector<Ref<View>> items;
  size_t shown = 0;
};

}  // namespace engine
