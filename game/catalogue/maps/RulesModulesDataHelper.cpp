#include "game/catalogue/maps/RulesModulesDataHelper.h"

#include <algorithm>
#include <type_traits>

#include "game/foundation/Enums.h"
#include "game/rules/model/Modules.h"

namespace game {

namespace {

constexpr int32_t Disabled = 1;
constexpr int32_t Enabled = 2;

/// The rule variant that a module stands for.
struct Variant {
  Modules Module;
  int32_t (*Get)(const RulesDataContainer& rules);
  void (*Set)(RulesDataContainer& rules, int32_t value);
  int32_t EnabledValue = Enabled;
};

template <auto Field>
constexpr Variant variantOf(Modules module, int32_t enabledValue = Enabled) {
  using Type = std::remove_cvref_t<decltype(std::declval<RulesDataContainer>().*Field)>;
  return {module, [](const RulesDataContainer& rules) { return static_cast<int32_t>(rules.*Field); },
          [](RulesDataContainer& rules, int32_t value) { rules.*Field = static_cast<Type>(value); }, enabledValue};
}

/// The rule variants of all modules, in the order in which summaries name them.
constexpr Variant Variants[] = {
    variantOf<&RulesDataContainer::ruleVariantShowOpponentsCards>(Modules::ShowOpponentsCards),
    variantOf<&RulesDataContainer::ruleVariantAlternativeStart>(Modules::AlternativeStart),
    variantOf<&RulesDataContainer::ruleVariantLiveVictoryPoints>(Modules::LiveVictoryPoints),
    variantOf<&RulesDataContainer::ruleVariantForumTabelum>(Modules::ForumTabelum),
    variantOf<&RulesDataContainer::ruleVariantExtraForumTiles>(Modules::ExtraForumTiles),
    variantOf<&RulesDataContainer::ruleVariantSaltGood>(Modules::SaltGood),
    variantOf<&RulesDataContainer::ruleVariantTeamPlay>(Modules::TeamPlay),
    variantOf<&RulesDataContainer::ruleVariantVenusDeck>(Modules::VenusDeck),
    variantOf<&RulesDataContainer::ruleVariantAlternativeBankCosts>(Modules::AlternativeBankCosts),
    variantOf<&RulesDataContainer::ruleVariantFishMarket>(Modules::FishMarketCaostal,
                                                          static_cast<int32_t>(RuleVariantFishMarket::EnabledCaostal)),
    variantOf<&RulesDataContainer::ruleVariantFishMarket>(
        Modules::FishMarketMountainside, static_cast<int32_t>(RuleVariantFishMarket::EnabledMountainside)),
};

}  // namespace

std::vector<Modules> RulesModulesDataHelper::GetModulesForDlc(TolvarineDLC name) {
  using enum Modules;
  switch (name) {
    case TolvarineDLC::BaseGame:
      return {ShowOpponentsCards, LiveVictoryPoints, AlternativeStart};
    case TolvarineDLC::Brindel:
      return {ForumTabelum, SaltGood, ExtraForumTiles};
    case TolvarineDLC::Venus:
      return {TeamPlay, VenusDeck};
    case TolvarineDLC::FishMarket:
      return {FishMarket, AlternativeBankCosts, FishMarketCaostal, FishMarketMountainside};
    default:
      return {};
  }
}

const std::vector<Modules>& RulesModulesDataHelper::GetAllModules() {
  static const auto modules = [] {
    std::vector<Modules> all;
    for (const Variant& variant : Variants) all.push_back(variant.Module);
    return all;
  }();
  return modules;
}

bool RulesModulesDataHelper::IsEnabled(const RulesDataContainer& rules, Modules module) {
  if (module == Modules::FishMarket) {
    return IsEnabled(rules, Modules::FishMarketCaostal) || IsEnabled(rules, Modules::FishMarketMountainside);
  }
  const auto* variant = std::ranges::find(Variants, module, &Variant::Module);
  return variant != std::end(Variants) && variant->Get(rules) == variant->EnabledValue;
}

void RulesModulesDataHelper::SetEnabled(RulesDataContainer& rules, Modules module, bool enabled) {
  const auto* variant = std::ranges::find(Variants, module, &Variant::Module);
  if (variant != std::end(Variants)) variant->Set(rules, enabled ? variant->EnabledValue : Disabled);
}

}  // namespace game
