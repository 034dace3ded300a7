/*
 * Keeps the map and the rule variants in a single RulesData component of the world, not in the
 * system itself, and reads them from there on each call.
 */
#include "game/rules/model/RulesSystem.h"

#include "engine/world/World.h"
#include "game/rules/model/NewGameData.h"
#include "game/rules/model/State.h"

namespace game {

void RulesSystem::OnCreate() {
  // A world from a saved game can already have this entity. A second one would fail the check in
  // FaultOf for exactly one RulesData.
  rulesDataEntity = GetWorld().Last(engine::With<RulesData>());
  if (!rulesDataEntity) rulesDataEntity = GetWorld().Create<RulesData>();
}

void RulesSystem::SetRulesData(const NewGameData& newGameData) {
  RulesDataContainer rules;
  // These defaults count only if the new game brings no rules of its own.
  rules.SetupFromHashedValue(RulesDataContainer::DefaultHashedValue);
  GetWorld().Set(rulesDataEntity, RulesData{newGameData.RulesDataContainer.value_or(rules), newGameData.MapName});
}

RulesDataContainer RulesSystem::GetRulesDataContainer() const {
  return GetWorld().Get<RulesData>(rulesDataEntity).RulesDataContainer;
}

MapName RulesSystem::GetMapName() const {
  return GetWorld().Get<RulesData>(rulesDataEntity).MapName;
}

int32_t RulesSystem::GetMoveMultiplier(ColonistType colonistType) const {
  return colonistType == ColonistType::SeaColonist ? GetMapRules().StepsOfShips : 1;
}

int32_t RulesSystem::GetAdditionalCoinsForPrefectAction() const {
  return GetMapRules().PrefectCoins;
}

}  // namespace game
