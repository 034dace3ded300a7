#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "game/gameplay/goods/trade/TradeOffer.h"

// Texts of the market's window.

namespace game {

/// The price of the second and each further good of this kind. The first one may be cheaper.
int32_t FurtherPrice(const TradeOffer& offer, GoodType good);
/// Whether the player can both buy and sell a good, for different prices.
bool HasTwoPrices(const TradeOffer& offer, TradeActionType directions, GoodType good);
/// The price of a good. If it has two prices, "6/9": the price for buying, then the one for selling.
std::string PriceText(const TradeOffer& offer, TradeActionType directions, GoodType good);
/// "Sell 2 wine and 1 salt for 18 coins", with icons.
std::string DescribeTrade(TradeActionType direction, GoodType good, int32_t goods, int32_t salt, int32_t coins);
/// The text that explains why a good can't be traded.
std::string TradeRefusal(const TradeOffer& offer, TradeActionType direction, GoodType good);
/// The text that explains why no more than `traded` can be traded. Empty if this is all that the decision allows.
std::string MoreRefusal(const TradeOffer& offer, TradeActionType direction, const GoodTypeWithQuantity& traded);
/// Tells how many trades of a forum tile are left.
std::string TradesLeftText(int32_t left, int32_t all);
std::string FishMarketNote(std::string_view key);

}  // namespace game
