#pragma once

#include <vector>

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/DataRecords.h"
#include "game/rules/model/Expected.h"

namespace game {

/// Building houses next to one's colonists. The houses stand at once; the payments follow as actions of their own.
class BuildHousesSystem : public ActionSystem<BuildHousesE, BuildHousesA>, public IAfterActionUpdate {
public:
  Entity CreateBuildHousesExpected(int32_t playerId, const std::vector<Entity>& legalCities, int32_t maxHousesToBuild,
                                   PersonalityType personalitySource);
  /// A city between two of the player's colonists is listed twice.
  std::vector<Entity> GetLegalCitiesToBuildBasedOnColonistsPlacement(int32_t playerId) const;
  /// What each of these houses costs when an action builds them together.
  std::vector<CostData> GetCost(Entity building, const std::vector<Entity>& cities) const;
  /// What the rules say to these houses.
  ActionStatus CanBuild(Entity building, const std::vector<Entity>& cities) const;

  /// The offer follows the colonists. It has no undo record: whoever moves colonists, or moves them back, calls this.
  void OfferCitiesInReach();
  void AfterActionUpdate(Entity) override { OfferCitiesInReach(); }

protected:
  ActionStatus judge(Entity action) override;
  void apply(Entity action) override;
  void revert(Entity action) override;

private:
  std::vector<Entity> chosenCities(Entity action) const;
  void lowerCostUsingForumTiles(Entity building, const std::vector<Entity>& cities, std::vector<CostData>& cost) const;
  int32_t& unbuiltHouses(Entity action);
};

}  // namespace game
