#include "game/gameplay/goods/trade/MeansText.h"

#include <fmt/format.h>

#include "game/services/texts/JoinTexts.h"
#include "game/services/texts/LanguageManager.h"
#include "game/services/texts/PictureInText.h"

namespace game {

namespace {

std::string change(int32_t now, int32_t difference) {
  return difference == 0 ? fmt::format("<b>{}</b>", now) : fmt::format("{} → <b>{}</b>", now, now + difference);
}

}  // namespace

std::string MeansText(int32_t coins, int32_t coinsChange, int32_t places, int32_t placesChange) {
  return fmt::format(
      "{} {}      {}", CoinInText, change(coins, coinsChange),
      WithHeadline(LanguageManager::GetLocalized("LKey_Playerspanel_Storage_Tooltip"), change(places, placesChange)));
}

}  // namespace game
