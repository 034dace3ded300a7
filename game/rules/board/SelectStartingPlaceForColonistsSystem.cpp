/*
 * Lets a player choose one of the offered places, fills it with colonists from his storehouse and
 * then passes on the turn. The legal places are stored on the expected action, and judge accepts
 * just these. HowManyColonistsCanBePlaced decides the numbers from the holders of the city and the
 * map rules. At the end, apply looks at the next expected action to see who is to play.
 */
#include "game/rules/board/SelectStartingPlaceForColonistsSystem.h"

#include <algorithm>

#include "game/rules/board/ColonistHolderSystem.h"
#include "game/rules/goods/StorehouseSystem.h"
#include "game/rules/model/CurrentActionSystem.h"
#include "game/rules/model/RulesSystem.h"
#include "game/rules/timeline/PlayersOrderSystem.h"
#include "game/rules/timeline/TimelineSystem.h"

namespace game {

Entity SelectStartingPlaceForColonistsSystem::CreateSelectStartingPlaceForColonistsExpected(
    int32_t playerId, const std::vector<Entity>& legalPlaces) {
  auto& world = GetWorld();
  const Entity expected =
      world.GetSystem<CurrentActionSystem>().CreateExpected(playerId, ActionSkippability::CantBeSkipped);
  const auto offered = world.AddBuffer<SelectStartingPlaceForColonistsE>(expected);
  for (const Entity place : legalPlaces) offered.Add({place});
  world.Add<CantUndoTag>(expected);
  return expected;
}

// Without harbours, the city receives two colonists in total if it has a holder at all: {1, 1} if
// it takes both kinds, {2, 0} if it takes only land colonists and {0, 2} if it takes only ships.
// With harbours, it gets at most one land colonist.
SelectStartingPlaceForColonistsSystem::Colonists SelectStartingPlaceForColonistsSystem::HowManyColonistsCanBePlaced(
    Entity cityEntity) const {
  const auto& holders = GetWorld().GetSystem<ColonistHolderSystem>();
  const bool land = holders.HasHolderOfType(cityEntity, ColonistType::LandColonist);
  const bool sea = holders.HasHolderOfType(cityEntity, ColonistType::SeaColonist);
  // On maps with harbours, the player's ship already waits at sea.
  if (GetWorld().GetSystem<RulesSystem>().GetMapRules().Harbors) return {land ? 1 : 0, 0};
  if (land && sea) return {1, 1};
  return {land ? 2 : 0, sea ? 2 : 0};
}

ActionStatus SelectStartingPlaceForColonistsSystem::judge(Entity action) {
  auto& world = GetWorld();
  const auto offered = world.GetBuffer<SelectStartingPlaceForColonistsE>(action);
  const Entity selected = world.Get<SelectStartingPlaceForColonistsA>(action).SelectedPlace;
  const bool isOffered =
      std::ranges::find(offered, selected, &SelectStartingPlaceForColonistsE::LegalPlace) != offered.end();
  return isOffered ? ActionStatus::OK : ActionStatus::UnkownError;
}

void SelectStartingPlaceForColonistsSystem::apply(Entity action) {
  auto& world = GetWorld();
  auto& storehouses = world.GetSystem<StorehouseSystem>();
  const int32_t player = world.Get<PlayerID>(action).Value;
  const Entity city = world.Get<SelectStartingPlaceForColonistsA>(action).SelectedPlace;
  // Each colonist leaves the storehouse and enters the city in the same step, so the two counts
  // change together. A count of 0 does nothing, which lets both kinds be placed below without a
  // test.
  const auto place = [&](ColonistType colonistType, int32_t count) {
    for (int32_t i = 0; i < count; ++i) {
      storehouses.RemoveColonist(action, storehouses.GetStorehouseEntityWithPlayerID(player), colonistType, true);
      world.GetSystem<ColonistHolderSystem>().ChangeColonistsCount(action, player, colonistType, 1, city, true);
    }
  };
  const auto [land, sea] = HowManyColonistsCanBePlaced(city);
  place(ColonistType::LandColonist, land);
  place(ColonistType::SeaColonist, sea);

  const Entity nextAction = world.GetSystem<TimelineSystem>().GetNextExpected();
  // An action that belongs to no player leaves the turn where it is.
  if (!world.Has<PlayerID>(nextAction)) return;
  const int32_t nextPlayer = world.Get<PlayerID>(nextAction).Value;
  // The turn changes hands only if someone else is next. If player 1 has just chosen and the next
  // action belongs to player 0, the tag goes to 0; if it belongs to player 1 again, nothing
  // happens.
  if (nextPlayer != player) world.GetSystem<PlayersOrderSystem>().PassCurentPlayerTag(action, nextPlayer);
}

}  // namespace game
