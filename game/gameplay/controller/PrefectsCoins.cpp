#include "game/gameplay/controller/PrefectsCoins.h"

#include "game/rules/board/ProvincesSystem.h"
#include "game/rules/cards/TriggerGainCoinsFromProvincesSystem.h"
#include "game/rules/model/EnumsLogic.h"
#include "game/rules/model/ReadableGame.h"
#include "game/services/texts/FillText.h"

namespace game {

std::string DescribePrefectsCoins(const ReadableGame& model) {
  const auto coins = model.GetSystem<TriggerGainCoinsFromProvincesSystem>().GetCoinsToGain();
  const auto provinces = model.GetSystem<ProvincesSystem>().GetAllNotActiveProvinces().size();
  const std::string text = Translate("LKey_PrefectCoinHint", {std::to_string(coins), std::to_string(provinces)});
  const bool takesGood = EnumsLogic::IsAnyFishMarketEnabled(model.GetRules().ruleVariantFishMarket);
  return takesGood ? text + "\n\n" + Translate("LKey_Fishmarket_OneExtraGood") : text;
}

}  // namespace game
