#include "game/rules/forum/SextusPompeiusSystem.h"

#include <algorithm>

#include "game/rules/forum/CardSubstitutes.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Expected.h"
#include "game/rules/model/Results.h"
#include "game/rules/model/SourcesSystem.h"
#include "game/rules/timeline/TimelineSystem.h"

namespace game {

void SextusPompeiusSystem::AfterActionUpdate(Entity currentAction, int32_t) {
  auto& world = GetWorld();
  for (const Entity choice : pending<SelectPersonalityE>()) {
    const auto offered = world.GetBuffer<SelectPersonalityE>(choice);
    const PersonalityType added = SubstituteIn(offered, Tile);
    if (added == PersonalityType::NoType || wasUsedThisTurn(world.Get<PlayerID>(choice).Value) ||
        !mark(currentAction, choice, ForumTileSource{Tile})) {
      continue;
    }
    offered.Add({added});
    world.GetSystem<AddAndRemoveComponentsSystem>().AddResult(currentAction, SextusPompeiusModificationResult{choice});
  }
}

/// Whether the player has already used the tile in this turn. A Magister counts as use, too, since he repeats only the
/// card and not the tile.
bool SextusPompeiusSystem::wasUsedThisTurn(int32_t playerId) const {
  auto& world = GetWorld();
  return std::ranges::any_of(
      world.GetSystem<TimelineSystem>()
          .GetAllDoneEntitiesOfTypeTillAnotherAction<SelectPersonalityE, SelectCardFromHandE>(playerId),
      [&](Entity choice) {
        return (world.Has<SelectPersonalityA>(choice) &&
                world.Get<SelectPersonalityA>(choice).SelectedPersonality == PersonalityType::Magister) ||
               world.GetSystem<SourcesSystem>().GetForumTileSource(choice) == Tile;
      });
}

void SextusPompeiusSystem::UndoResult(Entity entity) {
  auto& world = GetWorld();
  if (!world.Has<SextusPompeiusModificationResult>(entity)) return;
  const Entity choice = world.Get<SextusPompeiusModificationResult>(entity).ModifiedExpected;
  if (!world.Has<SelectPersonalityE>(choice)) return;
  const auto offered = world.GetBuffer<SelectPersonalityE>(choice);
  const auto added = std::ranges::find(offered, SubstituteIn(offered, Tile), &SelectPersonalityE::PersonalityType);
  if (added != offered.end()) offered.RemoveAt(static_cast<int32_t>(added - offered.begin()));
}

}  // namespace game
