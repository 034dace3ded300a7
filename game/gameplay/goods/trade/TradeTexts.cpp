#include "game/gameplay/goods/trade/TradeTexts.h"

#include <fmt/format.h>

#include "game/catalogue/SpritesManager.h"
#include "game/gameplay/controller/MarkedText.h"
#include "game/services/texts/FillText.h"
#include "game/services/texts/JoinTexts.h"
#include "game/services/texts/LanguageManager.h"
#include "game/services/texts/PictureInText.h"

namespace game {

namespace {

using enum TradeActionType;

std::string say(std::string_view key, const std::vector<std::string>& arguments = {}) {
  return FillText(LanguageManager::GetLocalized(key), arguments);
}

}  // namespace

int32_t FurtherPrice(const TradeOffer& offer, GoodType good) {
  return offer.Price(Buy, {good, 2}) - offer.Price(Buy, {good, 1});
}

std::string PriceText(const TradeOffer& offer, TradeActionType directions, GoodType good) {
  const int32_t bought = FurtherPrice(offer, good);
  const int32_t sold = offer.Price(Sell, {good, 1});
  const std::string income = sold > bought ? AsGain(std::to_string(sold)) : std::to_string(sold);
  if (directions == All && bought != sold) {
    return fmt::format("{} {}   {} {}", PictureInText("ic_storage_sell"), income, PictureInText("ic_storage_buy"),
                       bought);
  }
  return fmt::format("{} {}", Includes(directions, Buy) ? std::to_string(bought) : income, CoinInText);
}

std::string TradesLeftText(int32_t left, int32_t all) {
  return say("LKey_Transactions left", {std::to_string(left), std::to_string(all)});
}

std::string FishMarketNote(std::string_view key) {
  return PictureInText("ic_action_selectforum") + " " + WithHeadline(say("LKey_ServiusMarcellus"), say(key));
}

std::string TradeRefusal(const TradeOffer& offer, TradeActionType direction, GoodType good) {
  const bool isOpen = direction == NoType || Includes(offer.Directions(), direction);
  if (direction == Sell && offer.Held(good) + offer.Held(GoodType::SALT) == 0) return say("LKey_CantSell");
  if (direction == Buy && offer.FreePlaces() < 1) return say("LKey_OvercrowdedWarehouseTitle");
  if (!isOpen) return FishMarketNote("LKey_Fishmarket_ServiusMarcellus_SecondTrade");
  return say(direction == Buy && !offer.IsPossible(Buy, good) ? "LKey_CantBuy" : "LKey_UsedGood");
}

}  // namespace game
