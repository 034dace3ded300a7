#pragma once

#include "kit/online/systems/matchmaking/IMatchmakingSystem_core.h"
#include "kit/online/systems/matchmaking/MatchmakingQueryData_core.h"
#include "kit/online/systems/tolvarine/GameRecords.h"

namespace game::online::systems {

/// The wishes of a player for a match, with the map (the game board) and its rules. Map and rules aren't part of the
/// query, so players with different maps still find each other.
class GameQueryData : public MatchmakingQueryData_core {
public:
  using MatchmakingQueryData_core::MatchmakingQueryData_core;

  RoomOptions Game;

protected:
  bool IsBaseCustomDataValid() const override { return Game.MapName != game::MapName::Invalid; }
  std::map<std::string, std::string> GetCustomStringProperties() const override;
  std::map<std::string, double> GetCustomNumericProperties() const override { return {}; }
  void FromCustomProperties(const std::map<std::string, std::string>& properties) override;
  std::string ToCustomQuery() const override { return {}; }
  void FromCustomQuery(const std::string& /*query*/) override {}
};

/// Chooses the map and rules for a group: those of the first player who has chosen a map.
class GameMatches : public IMatchmakingQueryDataInterpreter_core {
public:
  std::shared_ptr<const MatchmakingQueryData_core> GetMatchmakingQueryDataFromProperties(
      const std::map<std::string, std::string>& properties) const override;
  std::optional<RoomPublicCustomData_Core> DecideCustomDataFromExpectedPlayersQueries(
      const Queries& playersQueriesList, const RoomPublicCustomData_Core& currentCustomPublicData) const override;
  std::optional<DecisionInRoomDefinitionCustomData_core> GetDecisionCustomData(
      const Queries& playersQueriesList) const override;
};

}  // namespace game::online::systems
