#include "game/ai/valuation/AIHeuristicBoard.h"

#include <algorithm>

namespace game::ai {

AIHeuristicBoard::AIHeuristicBoard(const AIBoard& board)
    : citiesCount(static_cast<int32_t>(board.cities.size())), provinces(board.provinces.size()) {
  for (int32_t position = 0; position < citiesCount; ++position) {
    const AICity& city = board.cities[position];
    const PlayerKey bit = BitOperationHelper::SetBitTo1(0, position);
    if (city.cityYield <= AIResourceType::Salt) yields[static_cast<size_t>(city.cityYield)] |= bit;
    if (city.province != -1) provinces[city.province] |= bit;
    if (city.isHarbour) harbours |= bit;
    if (city.isTradingPost) tradingPosts |= bit;
    if (city.isRomanCastle) castles |= bit;
    if (city.isRomanCastle && city.romanCastleGainBase != AIResourceType::Empty) fullCastles |= bit;
  }
}

int32_t AIHeuristicBoard::GetPopulatedProvinceCount(PlayerKey key) const {
  return static_cast<int32_t>(
      std::ranges::count_if(provinces, [&](PlayerKey province) { return (key & province) != 0; }));
}

int32_t AIHeuristicBoard::HowManyDifferentGoodsProduce(PlayerKey key) const {
  return static_cast<int32_t>(std::ranges::count_if(yields, [&](PlayerKey cities) { return (key & cities) != 0; }));
}

}  // namespace game::ai
