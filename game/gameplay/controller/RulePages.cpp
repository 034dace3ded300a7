#include "game/gameplay/controller/RulePages.h"

#include <algorithm>

#include "game/foundation/GlobalPrefsExtensions.h"
#include "game/rules/maps/MapRules.h"
#include "game/rules/model/ReadableGame.h"

namespace game {

namespace {

using Preferences = GlobalPrefsExtensions;

struct Page {
  HintContent Content;
  bool (*Applies)(const ReadableGame& model);
  /// The setting by which the player hides the page for ever. Null for pages about maps: each map has a setting of its
  /// own.
  Setting<bool> Preferences::*Skip;
};

/// Whether a rule of the game is set to `Value`.
template <auto Rule, auto Value>
bool isPlayedWith(const ReadableGame& model) {
  return model.GetRules().*Rule == Value;
}

using Rules = RulesDataContainer;
constexpr Page Pages[] = {
    {HintContent::Map, [](const ReadableGame& model) { return RulesOf(model.MapName()).HasPage; }, nullptr},
    {HintContent::Salt, isPlayedWith<&Rules::ruleVariantSaltGood, RuleVariantSaltGood::Enabled>,
     &Preferences::SkipSaltHintNextTime},
    {HintContent::ForumTiles, isPlayedWith<&Rules::ruleVariantForumTabelum, RuleVariantForumTabelum::Enabled>,
     &Preferences::SkipForumTilesHintNextTime},
    {HintContent::FishMarketCaostal, isPlayedWith<&Rules::ruleVariantFishMarket, RuleVariantFishMarket::EnabledCaostal>,
     &Preferences::SkipFishMarketHintNextTime},
    {HintContent::FishMarketMountainside,
     isPlayedWith<&Rules::ruleVariantFishMarket, RuleVariantFishMarket::EnabledMountainside>,
     &Preferences::SkipFishMarketHintNextTime},
    {HintContent::TeamPlay, isPlayedWith<&Rules::ruleVariantTeamPlay, RuleVariantTeamPlay::Enabled>,
     &Preferences::SkipTeamPlayHintNextTime},
    {HintContent::VenusSolo,
     [](const ReadableGame& model) {
       return isPlayedWith<&Rules::ruleVariantVenusDeck, RuleVariantVenusDeck::Enabled>(model) &&
              !isPlayedWith<&Rules::ruleVariantTeamPlay, RuleVariantTeamPlay::Enabled>(model);
     },
     &Preferences::SkipVenusSoloHintNextTime},
};

bool isHidden(const ReadableGame& model, const Page& page) {
  return page.Skip ? (Preferences::Instance().*page.Skip).Get() : Preferences::SkipThisMapHintNextTime(model.MapName());
}

}  // namespace

std::vector<HintContent> FindRulePages(const ReadableGame& model) {
  std::vector<HintContent> contents;
  for (const Page& page : Pages) {
    if (page.Applies(model) && !isHidden(model, page)) contents.push_back(page.Content);
  }
  return contents;
}

void HideRulePageForEver(const ReadableGame& model, HintContent page) {
  const auto known = std::ranges::find(Pages, page, &Page::Content);
  if (known == std::end(Pages)) return;
  if (known->Skip) {
    (Preferences::Instance().*known->Skip).Set(true);
  } else {
    Preferences::SetSkipMapHintNextTime(model.MapName(), true);
  }
}

}  // namespace game
