#include "game/gameplay/controller/PrefectsCoins.h"

#include "game/rules/board/ProvincesSystem.h"
#include "game/rules/cards/TriggerGainCoinsFromProvincesSystem.h"
#include "game/rules/model/EnumsLogic.h"
#include "game/rules/model/Expected.h"
#include "game/rules/model/ReadableGame.h"
#include "game/rules/model/State.h"
#include "game/services/texts/FillText.h"
#include "game/services/texts/LanguageManager.h"

namespace game {

std::string DescribePrefectsCoins(const ReadableGame& model) {
  const auto coins = model.GetSystem<TriggerGainCoinsFromProvincesSystem>().GetCoinsToGain();
  const auto provinces = model.GetSystem<ProvincesSystem>().GetAllNotActiveProvinces().size();
  const bool takesGood = EnumsLogic::IsAnyFishMarketEnabled(model.GetRules().ruleVariantFishMarket);
  const auto fish = model.GetSystem<TriggerGainCoinsFromProvincesSystem>().CountProvincesWithMoreFish();
  const auto say = [](std::string_view key, const std::vector<std::string>& numbers) {
    return FillText(LanguageManager::GetLocalized(key), numbers);
  };
  std::string text;
  if (takesGood && coins == 0 && provinces == 0) {
    text = say("LKey_ChooseBonusGood", {});
  } else {
    text = say("LKey_PrefectCoinHint", {std::to_string(coins), std::to_string(provinces)});
    if (takesGood) text += " " + say("LKey_PrefectGoodHint", {});
  }
  return fish > 0 ? text + " " + say("LKey_PrefectFishHint", {std::to_string(fish)}) : text;
}

std::optional<int32_t> AutomaticPrefectOption(const ReadableGame& model, int32_t playerId) {
  const Entity choice = model.GetExpected(playerId);
  const bool isPrefect = model.HasComponent<SelectActionE>(choice) &&
                         model.GetComponentData<PersonalitySource>(choice).Personality == PersonalityType::Prefect;
  if (!isPrefect) return {};
  const auto& provinces = model.GetSystem<ProvincesSystem>();
  if (provinces.GetAllActiveProvinces().empty()) return 1;
  // If no province has produced, there is nothing on the board to click on for the other coins or fish, so the player
  // has to be asked.
  const bool hasBonus = EnumsLogic::IsAnyFishMarketEnabled(model.GetRules().ruleVariantFishMarket) ||
                        model.GetSystem<TriggerGainCoinsFromProvincesSystem>().GetCoinsToGain() > 0;
  return hasBonus && provinces.GetAllNotActiveProvinces().empty() ? std::optional<int32_t>() : 0;
}

}  // namespace game
