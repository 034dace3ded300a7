#include "game/rules/forum/SelectForumTileFromBankSystem.h"

#include "game/rules/forum/ForumTilesSystem.h"
#include "game/rules/model/Actions.h"
#include "game/rules/model/CurrentActionSystem.h"
#include "game/rules/model/RulesSystem.h"

namespace game {

Entity SelectForumTileFromBankSystem::CreateSelectForumTileFormBankExpected(int32_t playerId, int32_t maxTileIndex,
                                                                            int32_t discardedCards) {
  auto& world = GetWorld();
  const Entity expected = world.GetSystem<CurrentActionSystem>().CreateExpected(
      playerId, ActionSkippability::CanBeSkipped, SelectForumTileFromBankE{maxTileIndex});
  world.Put(expected, DiscardedCardsCount{discardedCards});
  world.Add<PotentiallyCantUndoTag>(expected);
  return expected;
}

ActionStatus SelectForumTileFromBankSystem::judge(Entity action) {
  auto& world = GetWorld();
  const int32_t place = world.GetSystem<ForumTilesSystem>().GetIndexOfForumTileEntity(
      world.Get<SelectForumTileFromBankA>(action).SelectedTile);
  return place < 0 || place > world.Get<SelectForumTileFromBankE>(action).MaxPermittedIndex
             ? ActionStatus::InvalidForumTileIndex
             : ActionStatus::OK;
}

void SelectForumTileFromBankSystem::apply(Entity action) {
  auto& world = GetWorld();
  auto& forum = world.GetSystem<ForumTilesSystem>();
  auto& components = world.GetSystem<AddAndRemoveComponentsSystem>();
  const Entity tile = world.Get<SelectForumTileFromBankA>(action).SelectedTile;
  const int32_t place = forum.GetIndexOfForumTileEntity(tile);

  forum.AddForumTileIndexChangedResult(action, tile, place);
  components.RemoveComponent<ForumTileInBank>(action, tile, true);
  forum.GiveTile(action, tile);
  // In team play, the partner chooses from the same row, so the gap is only closed when the next team's turn begins.
  if (world.GetSystem<RulesSystem>().GetRulesDataContainer().ruleVariantTeamPlay != RuleVariantTeamPlay::Enabled) {
    forum.ShiftForumTilesIndexes(action, true);
  }
  components.AddComponent<SelectedForumTileIndex>(action, action, true);
  world.Set(action, SelectedForumTileIndex{place});
}

}  // namespace game
