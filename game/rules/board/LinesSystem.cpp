/*
 * Builds each line as an entity with a list of its ends, LinkedCity, by which the queries find the
 * lines again. The colonists on a line are counted by ColonistHolderSystem, whose lists
 * CreateLineEntity sets up along with the line.
 */
#include "game/rules/board/LinesSystem.h"

#include <algorithm>

#include "game/rules/board/ColonistHolderSystem.h"
#include "game/rules/model/CustomIDSystem.h"
#include "game/rules/model/State.h"

namespace game {

Entity LinesSystem::CreateLineEntity(const LineKind& kind, Entity start, Entity end) {
  auto& world = GetWorld();
  const Entity line = world.GetSystem<CustomIDSystem>().CreateEntityWithCustomID<LinkedCity>();
  const auto ends = world.GetBuffer<LinkedCity>(line);
  ends.Add({start});
  // A line that starts and ends at the same place lists it once, so GetEnds then returns a single
  // entry.
  if (end != start) ends.Add({end});
  if (kind.OnlyVirtual) world.Put(line, VirtualColonistHolder{kind.ColonistType});
  if (kind.AllowMultipleColonists) world.Add<AllowMultipleColonistsTag>(line);
  if (kind.AllowPassOverIfColonistPresent) world.Add<game::AllowPassOverIfColonistPresent>(line);
  // A line that colonists only pass is set up with NoType, and its real type is kept in
  // VirtualColonistHolder instead.
  world.GetSystem<ColonistHolderSystem>().SetupColonistsHolder(
      line, kind.OnlyVirtual ? ColonistType::NoType : kind.ColonistType);
  return line;
}

std::vector<Entity> LinesSystem::GetAllLines() const {
  return GetWorld().Entities(engine::With<LinkedCity>());
}

std::vector<Entity> LinesSystem::GetEnds(Entity line) const {
  std::vector<Entity> ends;
  for (const auto& [place] : GetWorld().GetBuffer<LinkedCity>(line)) ends.push_back(place);
  return ends;
}

std::vector<Entity> LinesSystem::GetLinesWithColonistsOfPlayer(int32_t playerId) const {
  const auto& holders = GetWorld().GetSystem<ColonistHolderSystem>();
  auto lines = GetAllLines();
  std::erase_if(lines, [&](Entity line) {
    const auto kind = holders.HasHolderOfType(line, ColonistType::SeaColonist) ? ColonistType::SeaColonist
                                                                               : ColonistType::LandColonist;
    // A line without a list for the type counts as 0 and is dropped. So is a line for both types
    // where the player has 2 land colonists but no ship.
    return holders.GetColonistsCount(line, kind, playerId) <= 0;
  });
  return lines;
}

bool LinesSystem::HasLineAnyColonist(Entity line) const {
  return GetWorld().GetSystem<ColonistHolderSystem>().GetColonistsCount(line) > 0;
}

bool LinesSystem::MapContainsDynamicLinks() const {
  return GetWorld().Count(engine::With<LinkedCity, game::AllowPassOverIfColonistPresent>()) > 0;
}

}  // namespace game
