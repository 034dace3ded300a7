#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "game/gameplay/goods/trade/TradeOffer.h"

// What the market says.

namespace game {

/// What one more good costs. The first one may be cheaper.
int32_t FurtherPrice(const TradeOffer& offer, GoodType good);
/// Both prices where buying and selling are possible and differ, each with the icon of its button.
std::string PriceText(const TradeOffer& offer, TradeActionType directions, GoodType good);
/// Why a good cannot be traded.
std::string TradeRefusal(const TradeOffer& offer, TradeActionType direction, GoodType good);
/// Of a tile that gives several.
std::string TradesLeftText(int32_t left, int32_t all);
std::string FishMarketNote(std::string_view key);

}  // namespace game
