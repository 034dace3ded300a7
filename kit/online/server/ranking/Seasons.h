#pragma once

#include "kit/online/records/SeasonRecords.h"

// The seasons, leagues and points of ranked play. Clients ask the server for them.

namespace game::online::systems {

/// The season at a time in milliseconds since 1970. A season lasts for a quarter of a year.
SeasonData SeasonAt(int64_t milliseconds);
/// The season with this id; nullopt if the text isn't the id of a season.
std::optional<SeasonData> FindSeason(const std::string& id);

SeasonLeaderboardMetadata_core SeasonDefinitions();
PointsEconomyDefinition SeasonEconomy();
/// The league of a player with this score, as a flag of League.
int32_t LeagueOf(int64_t score);

}  // namespace game::online::systems
