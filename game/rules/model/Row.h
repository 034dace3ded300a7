#pragma once

#include <algorithm>
#include <optional>
#include <vector>

#include "engine/world/World.h"
#include "game/rules/model/AddAndRemoveComponentsSystem.h"

namespace game {

/// Things in a row or pile, such as the cards of the bank. Place is the component with the Index of each thing; Moved
/// is the undo record that holds a thing and its old index.
template <typename Place, typename Moved>
class Row {
public:
  explicit Row(engine::World& world) : world(world) {}

  /// Moves things. `newPlace` gets the index of each thing and returns its new index, or nullopt if the thing stays
  /// where it is.
  template <typename NewPlace>
  void Move(Entity requester, const std::vector<Entity>& things, NewPlace newPlace, bool addResult) {
    std::vector<Moved> moved;
    for (const Entity thing : things) {
      const int32_t place = world.Get<Place>(thing).Index;
      const std::optional<int32_t> next = newPlace(place);
      if (!next) continue;
      moved.push_back({thing, place});
      world.Set(thing, Place{*next});
    }
    if (!addResult || moved.empty()) return;
    const auto records = world.GetSystem<AddAndRemoveComponentsSystem>().template AddResultBuffer<Moved>(requester);
    for (const Moved& record : moved) records.Add(record);
  }

  /// Closes all gaps, and returns the number of free places that were filled.
  int32_t CloseGaps(Entity requester, bool addResult) {
    const auto things = world.Entities(engine::With<Place>());
    std::vector<int32_t> used;
    for (const Entity thing : things) used.push_back(world.Get<Place>(thing).Index);
    std::ranges::sort(used);
    const auto close = [&](int32_t place) -> std::optional<int32_t> {
      const auto next = static_cast<int32_t>(std::ranges::lower_bound(used, place) - used.begin());
      return next == place ? std::nullopt : std::optional(next);
    };
    const int32_t gaps = used.empty() ? 0 : used.back() + 1 - static_cast<int32_t>(used.size());
    Move(requester, things, close, addResult);
    return gaps;
  }

  /// Adds an undo record with the index of a thing. To be called before the thing is taken out of the row.
  void Remember(Entity requester, Entity thing, int32_t place) {
    world.GetSystem<AddAndRemoveComponentsSystem>().template AddResultBuffer<Moved>(requester).Add({thing, place});
  }

  /// Restores the indices in the undo record, if it is of the type Moved.
  void Undo(Entity record) {
    if (!world.Has<Moved>(record)) return;
    for (const auto& [thing, place] : world.GetBuffer<Moved>(record)) world.Set(thing, Place{place});
  }

private:
  engine::World& world;
};

}  // namespace game
