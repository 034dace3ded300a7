#pragma once

#include "kit/online/records/SeasonRecords.h"

// What the server says of ranked play. The client computes none of it.

namespace game::online::systems {

/// A season lasts for a quarter of a year.
SeasonData SeasonAt(int64_t milliseconds);
/// Nothing for a text that is no season's id.
std::optional<SeasonData> FindSeason(const std::string& id);

SeasonLeaderboardMetadata_core SeasonDefinitions();
PointsEconomyDefinition SeasonEconomy();
/// The bit of the league in which whoever has this score plays.
int32_t LeagueOf(int64_t score);

}  // namespace game::online::systems
