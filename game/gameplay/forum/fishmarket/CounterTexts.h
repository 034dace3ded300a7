#pragma once

#include <string>
#include <vector>

#include "game/rules/model/ForumTileType.h"

namespace game {

class FishMarketPath;

/// A counter of the fish market: the spot on the path, and which of its counters.
struct CounterPlace {
  int32_t Spot = 0;
  int32_t Counter = 0;
};

/// What is written at the counters of the fish market, with pictures in the lines. A forum tile of the player may
/// change what a counter gives.
namespace CounterTexts {

/// The tile among these that changes the offer; none where the counter gives what it gives to all.
ForumTileType TileThatChanges(const FishMarketPath& path, CounterPlace place, const std::vector<ForumTileType>& tiles);
/// Those that work there as they do with a card.
std::vector<ForumTileType> TilesThatHelp(const FishMarketPath& path, CounterPlace place,
                                         const std::vector<ForumTileType>& tiles);

/// They fill the sign of the whole stall.
bool GivesTwoThings(const FishMarketPath& path, CounterPlace place);
/// "3 coins", as pictures.
std::string Offer(const FishMarketPath& path, CounterPlace place, ForumTileType changedBy);
std::string Price(const FishMarketPath& path, CounterPlace place, ForumTileType changedBy);
/// In words, with a line for each tile that matters.
std::string Description(const FishMarketPath& path, CounterPlace place, const std::vector<ForumTileType>& tiles);
/// Where there is little room: those tiles have one line for all, with their names.
std::string ShortDescription(const FishMarketPath& path, CounterPlace place, const std::vector<ForumTileType>& tiles);

}  // namespace CounterTexts

}  // namespace game
