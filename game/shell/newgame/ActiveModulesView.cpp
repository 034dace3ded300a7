#include "game/shell/newgame/ActiveModulesView.h"

#include <fmt/format.h>

#include <algorithm>

#include "game/catalogue/LocalizationHelper.h"
#include "game/catalogue/maps/RulesModulesDataHelper.h"
#include "game/rules/model/Modules.h"
#include "game/services/texts/FillText.h"
#include "game/services/texts/JoinTexts.h"
#include "game/services/texts/PictureInText.h"

namespace game {

namespace {

/// The modules that have a picture.
constexpr std::pair<Modules, std::string_view> Icons[] = {
    {Modules::ShowOpponentsCards, "opponentscards"},
    {Modules::AlternativeStart, "alternativestart"},
    {Modules::LiveVictoryPoints, "livescoring"},
    {Modules::ForumTabelum, "forumtiles"},
    {Modules::ExtraForumTiles, "forumtiles_1"},
    {Modules::SaltGood, "salt"},
    {Modules::TeamPlay, "teamplay"},
    {Modules::VenusDeck, "venusdeck"},
    {Modules::AlternativeBankCosts, "alternativebank"},
    {Modules::FishMarket, "fishmarket"},
    {Modules::FishMarketCaostal, "fishmarket"},
    {Modules::FishMarketMountainside, "fishmarket"},
};

}  // namespace

std::string ActiveModulesView::IconOf(Modules module) {
  const auto* icon = std::ranges::find(Icons, module, &std::pair<Modules, std::string_view>::first);
  return icon == std::end(Icons) ? std::string() : PictureInText(std::string("ic_module_").append(icon->second));
}

std::string ActiveModulesView::IconsOf(const RulesDataContainer& rules) {
  std::string icons;
  for (const auto module : RulesModulesDataHelper::GetAllModules()) {
    if (RulesModulesDataHelper::IsEnabled(rules, module)) icons += IconOf(module) + " ";
  }
  return icons;
}

std::string ActiveModulesView::Name(const RulesDataContainer& rules) {
  return Enumerate(NamesOf(rules));
}

std::vector<std::string> ActiveModulesView::NamesOf(const RulesDataContainer& rules) {
  std::vector<std::string> modules;
  for (const auto module : RulesModulesDataHelper::GetAllModules()) {
    if (!RulesModulesDataHelper::IsEnabled(rules, module)) continue;
    modules.push_back(fmt::format("{} {}", IconOf(module), LocalizationHelper::GetLocalizedModuleShortName(module)));
  }
  if (modules.empty()) modules.push_back(Translate("LKey_NoModules"));
  return modules;
}

void ActiveModulesView::Setup(const RulesDataContainer& rulesDataContainer) {
  Text->SetText(Name(rulesDataContainer));
}

void ActiveModulesView::Clear() {
  Text->SetText("");
}

}  // namespace game
