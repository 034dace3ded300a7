/*
 * Carries a player's chosen map and rules through matchmaking as one JSON text property, and picks
 * one choice for a group. GetMatchmakingQueryDataFromProperties turns properties back into a
 * GameQueryData, and the Decide method later looks for that type in the group's queries.
 */
#include "kit/online/systems/tolvarine/GameMatches.h"

#include "kit/online/records/Json.h"

namespace game::online::systems {

namespace {

constexpr const char* GameProperty = "game";

}  // namespace

std::map<std::string, std::string> GameQueryData::GetCustomStringProperties() const {
  return {{GameProperty, ToCustomData(Game).Json}};
}

void GameQueryData::FromCustomProperties(const std::map<std::string, std::string>& properties) {
  // Without the property, Game keeps the value it had.
  if (const auto game = properties.find(GameProperty); game != properties.end()) Game = ReadRoomOptions({game->second});
}

std::shared_ptr<const MatchmakingQueryData_core> GameMatches::GetMatchmakingQueryDataFromProperties(
    const std::map<std::string, std::string>& properties) const {
  const auto query = std::make_shared<GameQueryData>();
  query->FromProperties(properties);
  return query;
}

std::optional<RoomPublicCustomData_Core> GameMatches::DecideCustomDataFromExpectedPlayersQueries(
    const Queries& playersQueriesList, const RoomPublicCustomData_Core& currentCustomPublicData) const {
  for (const auto& query : playersQueriesList) {
    // The cast gives null for a query of another type, which is then skipped like one without a
    // map.
    const auto* wish = dynamic_cast<const GameQueryData*>(query.get());
    if (wish && wish->Game.MapName != MapName::Invalid) return ToCustomData(wish->Game);
  }
  return currentCustomPublicData;
}

std::optional<DecisionInRoomDefinitionCustomData_core> GameMatches::GetDecisionCustomData(
    const Queries& playersQueriesList) const {
  // If nobody has chosen a map, the result still holds a value: empty data, not nullopt.
  return DecideCustomDataFromExpectedPlayersQueries(playersQueriesList, {});
}

}  // namespace game::online::systems
