#include "game/rules/forum/TriggerSetupSelectForumTilesSystem.h"

#include <vector>

#include "game/rules/forum/ForumTilesSystem.h"
#include "game/rules/forum/SelectForumTileTypeFromListSystem.h"
#include "game/rules/forum/TriggerForumTileSetupSystem.h"
#include "game/rules/model/CurrentActionSystem.h"
#include "game/rules/model/LogicConsts.h"
#include "game/rules/model/RandomizerSystem.h"
#include "game/rules/timeline/HintRuleSystem.h"
#include "game/rules/timeline/PlayersSystem.h"
#include "game/rules/timeline/SwitchParallelTurnsSystem.h"
#include "game/rules/timeline/TimelineSystem.h"

namespace game {
namespace {

constexpr int TilesToChooseFrom = 2;

}  // namespace

/// Creates the actions of the set-up, and passes them to `add` in their order. `offerTo` returns the tiles from which a
/// player chooses.
template <typename Add, typename OfferTo>
void TriggerSetupSelectForumTilesSystem::addSetup(Add add, OfferTo offerTo) {
  auto& world = GetWorld();
  auto& hints = world.GetSystem<HintRuleSystem>();
  const auto switchTo = [&](TurnType turnType) {
    add(world.GetSystem<SwitchParallelTurnsSystem>().CreateSwitchCurrentTurnTypeExpected(
        LogicConsts::ControllerActionPlayerID, turnType, false));
  };

  switchTo(TurnType::Parallel);
  for (int32_t player = 0; player < world.GetSystem<PlayersSystem>().GetPlayersCount(); ++player) {
    const std::vector<ForumTileType> offer = offerTo(player);
    if (hints.ShouldShowHintActionBeAdded(player)) add(hints.CreateShowHintRuleExpected(player));
    add(world.GetSystem<SelectForumTileTypeFromListSystem>().CreateSelectForumTileFromListExpected(player, offer));
  }
  switchTo(TurnType::Series);
  add(world.GetSystem<TriggerForumTileSetupSystem>().CreateTriggerSetupSelectForumTileExpected());
}

void TriggerSetupSelectForumTilesSystem::AppendSetup() {
  auto& world = GetWorld();
  const auto patricians =
      world.GetSystem<ForumTilesSystem>().GetAllForumTileTypesOfPlayabilityType(ForumTilePlayability::Patrician);
  const auto shuffled = world.GetSystem<RandomizerSystem>().Shuffle(patricians, 0);
  auto next = shuffled.begin();
  addSetup([&](Entity action) { world.GetSystem<CurrentActionSystem>().AppendFirstAction(action); },
           [&](int32_t) {
             next += TilesToChooseFrom;
             return std::vector(next - TilesToChooseFrom, next);
           });
}

void TriggerSetupSelectForumTilesSystem::apply(Entity action) {
  auto& world = GetWorld();
  auto next = world.GetSystem<TimelineSystem>().After(action);
  auto pool =
      world.GetSystem<ForumTilesSystem>().GetAllForumTileTypesOfPlayabilityType(ForumTilePlayability::Patrician);
  // Random numbers depend on the timeline. Each player's actions are therefore added before the tiles of the next
  // player are drawn.
  addSetup([&](Entity added) { next.Add(added); },
           [&](int32_t player) {
             std::vector<ForumTileType> offer;
             for (int i = 0; i < TilesToChooseFrom; ++i) {
               const int32_t drawn =
                   world.GetSystem<RandomizerSystem>().RandomValueInRange(0, static_cast<int32_t>(pool.size()), player);
               offer.push_back(pool[drawn]);
               pool.erase(pool.begin() + drawn);
             }
             return offer;
           });
}

}  // namespace game
