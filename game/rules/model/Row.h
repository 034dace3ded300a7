#pragma once

#include <algorithm>
#include <optional>
#include <vector>

#include "engine/world/World.h"
#include "game/rules/model/AddAndRemoveComponentsSystem.h"

namespace game {

/// Things that lie in a row or a pile. Place is the component that holds the Index of each, and Moved the record of a
/// thing with the place where it lay.
template <typename Place, typename Moved>
class Row {
public:
  explicit Row(engine::World& world) : world(world) {}

  /// NewPlace gets the place of each thing and answers another one, or none where it stays without a record.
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

  /// Moves everything up, and answers how many places were free.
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

  /// Records where a thing lies, before it is taken away.
  void Remember(Entity requester, Entity thing, int32_t place) {
    world.GetSystem<AddAndRemoveComponentsSystem>().template AddResultBuffer<Moved>(requester).Add({thing, place});
  }

  /// Puts everything back that the record names, if it is one of this row.
  void Undo(Entity record) {
    if (!world.Has<Moved>(record)) return;
    for (const auto& [thing, place] : world.GetBuffer<Moved>(record)) world.Set(thing, Place{place});
  }

private:
  engine::World& world;
};

}  // namespace game
