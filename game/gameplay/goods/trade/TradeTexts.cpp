#include "game/gameplay/goods/trade/TradeTexts.h"

#include <fmt/format.h>

#include "game/catalogue/SpritesManager.h"
#include "game/services/texts/FillText.h"
#include "game/services/texts/JoinTexts.h"
#include "game/services/texts/PictureInText.h"

namespace game {

namespace {

using enum TradeActionType;

}  // namespace

int32_t FurtherPrice(const TradeOffer& offer, GoodType good) {
  return offer.Price(Buy, {good, 2}) - offer.Price(Buy, {good, 1});
}

bool HasTwoPrices(const TradeOffer& offer, TradeActionType directions, GoodType good) {
  return directions == All && FurtherPrice(offer, good) != offer.Price(Sell, {good, 1});
}

std::string PriceText(const TradeOffer& offer, TradeActionType directions, GoodType good) {
  const int32_t bought = FurtherPrice(offer, good);
  const int32_t sold = offer.Price(Sell, {good, 1});
  if (HasTwoPrices(offer, directions, good)) return fmt::format("{}/{} {}", bought, sold, CoinInText);
  return fmt::format("{} {}", Includes(directions, Buy) ? bought : sold, CoinInText);
}

std::string DescribeTrade(TradeActionType direction, GoodType good, int32_t goods, int32_t salt, int32_t coins) {
  const auto withIcon = [](GoodType type, int32_t count) {
    return fmt::format("{} {}", count, PictureInText(SpritesManager::GetSmallGoodIconName(type)));
  };
  std::vector<std::string> parts;
  if (goods > 0) parts.push_back(withIcon(good, goods));
  if (salt > 0) parts.push_back(withIcon(GoodType::SALT, salt));
  if (parts.empty()) return {};
  std::string text = Translate(direction == Buy ? "LKey_TradeBuy" : "LKey_TradeSell", {parts.front()});
  if (parts.size() > 1) text += " " + Translate("LKey_TradeSell2", {parts.back()});
  return text + Translate("LKey_TradeFor", {fmt::format("{} {}", coins, CoinInText)});
}

std::string TradesLeftText(int32_t left, int32_t all) {
  return Translate("LKey_Transactions left", {std::to_string(left), std::to_string(all)});
}

std::string FishMarketNote(std::string_view key) {
  return PictureInText("ic_action_selectforum") + " " +
         WithHeadline(Translate("LKey_ServiusMarcellus"), Translate(key));
}

std::string TradeRefusal(const TradeOffer& offer, TradeActionType direction, GoodType good) {
  const bool isOpen = direction == NoType || Includes(offer.Directions(), direction);
  if (direction == Sell && offer.Held(good) + offer.Held(GoodType::SALT) == 0) return Translate("LKey_CantSell");
  if (direction == Buy && offer.FreePlaces() < 1) return Translate("LKey_OvercrowdedWarehouseTitle");
  if (!isOpen) return FishMarketNote("LKey_Fishmarket_ServiusMarcellus_SecondTrade");
  return Translate(direction == Buy && !offer.IsPossible(Buy, good) ? "LKey_CantBuy" : "LKey_UsedGood");
}

std::string MoreRefusal(const TradeOffer& offer, TradeActionType direction, const GoodTypeWithQuantity& traded) {
  const auto& [good, count] = traded;
  if (direction == Sell) {
    return count < offer.Held(good) + offer.Held(GoodType::SALT) ? "" : Translate("LKey_CantSellMore");
  }
  if (count >= offer.FreePlaces()) return Translate("LKey_OvercrowdedWarehouseTitle");
  return offer.Price(Buy, {good, count + 1}) > offer.Coins() ? Translate("LKey_CantBuyMore") : "";
}

}  // namespace game
