#pragma once

#include <functional>
#include <ranges>
#include <span>
#include <string>
#include <vector>

#include "engine/scene/Node.h"

namespace engine {

/// A list of equal views, one for each entry that is shown. Missing views are made; superfluous ones are deactivated
/// and used again later.
template <typename View>
class ItemList {
public:
  ItemList() = default;
  /// `make` creates one more view, and may subscribe to the view's events.
  explicit ItemList(std::function<View&()> make) : make(std::move(make)) {}
  /// Creates the views with `build`, as last children of the parent.
  ItemList(Node& parent, Builder build)
      : make([parent = Ref<Node>(parent), build = std::move(build)]() -> View& {
          return *parent->AddChild("Item", build).template FindBelow<View>(Search::All);
        }) {}

  /// Activates the first `count` views and deactivates the others.
  void Resize(size_t count) {
    for (size_t index = 0; index < std::max(count, items.size()); ++index) {
      if (index == items.size()) items.emplace_back();
      // Also replaces a view that was destroyed meanwhile.
      if (index < count && !items[index]) items[index] = make();
      if (items[index]) items[index]->GetNode().SetActive(index < count);
    }
    shown = count;
  }

  /// Shows one view for each entry and calls fill(view, entry) for each of them.
  template <std::ranges::input_range Entries, typename Fill>
  void Show(Entries&& entries, const Fill& fill) {
    Resize(static_cast<size_t>(std::ranges::distance(entries)));
    size_t index = 0;
    for (auto&& entry : entries) fill((*this)[index++], entry);
  }

  size_t Size() const { return shown; }
  View& operator[](size_t index) const { return *items.at(index); }
  /// The active views.
  std::span<const Ref<View>> Shown() const { return std::span(items).first(shown); }

private:
  std::function<View&()> make;
  std::vector<Ref<View>> items;
  size_t shown = 0;
};

}  // namespace engine
