#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "game/gameplay/goods/trade/TradeOffer.h"

// Texts of the market's window.

namespace game {

/// The price of the second and each further good of this kind. The first one may be cheaper.
int32_t FurtherPrice(const TradeOffer& offer, GoodType good);
/// The price of a good. If the player can buy and sell it for different prices, both prices, each with the icon of its
/// button.
std::string PriceText(const TradeOffer& offer, TradeActionType directions, GoodType good);
/// The text that explains why a good can't be traded.
std::string TradeRefusal(const TradeOffer& offer, TradeActionType direction, GoodType good);
/// Tells how many trades of a forum tile are left.
std::string TradesLeftText(int32_t left, int32_t all);
std::string FishMarketNote(std::string_view key);

}  // namespace game
