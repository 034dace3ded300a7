#include "game/gameplay/controller/RulePages.h"

#include <algorithm>
#include <set>
#include <utility>

#include "game/foundation/GlobalPrefsExtensions.h"
#include "game/gameplay/controller/FishMarketVisit.h"
#include "game/rules/goods/StorehouseSystem.h"
#include "game/rules/maps/MapRules.h"
#include "game/rules/model/EnumsLogic.h"
#include "game/rules/model/Expected.h"
#include "game/rules/model/ReadableGame.h"

namespace game {

namespace {

using Preferences = GlobalPrefsExtensions;
using Decision = engine::ComponentType;

bool isPayment(Decision decision) {
  return IsOneOf<BuyColonistE, BuildHousesE, BuyCardsFromBankE, TradeE>(decision);
}

bool isChoiceOfCard(Decision decision) {
  return IsOneOf<SelectCardFromHandE, StartTurnAsAPartnerE, SuggestCardToPlayE>(decision);
}

bool isMapDue(const ReadableGame& model, int32_t, Decision decision) {
  return RulesOf(model.MapName()).HasPage && isChoiceOfCard(decision);
}

bool isSaltDue(const ReadableGame& model, int32_t playerId, Decision decision) {
  if (model.GetRules().ruleVariantSaltGood != RuleVariantSaltGood::Enabled || !isPayment(decision)) return false;
  const auto& goods = model.GetSystem<StorehouseSystem>();
  return goods.GetGoodCount(goods.GetStorehouseEntityWithPlayerID(playerId), GoodType::SALT) > 0;
}

bool isForumDue(const ReadableGame&, int32_t, Decision decision) {
  return IsOneOf<SelectForumTileFromListE, SelectForumTileTypeFromListE, SelectForumTileFromBankE>(decision);
}

template <RuleVariantFishMarket Market>
bool isMarketDue(const ReadableGame& model, int32_t playerId, Decision decision) {
  return model.GetRules().ruleVariantFishMarket == Market &&
         IsOneOf<MoveTokenOnFishMarketE, SelectFishMarketActionE>(decision) &&
         FishMarketVisit(model, playerId).HasMeans();
}

bool isTeamPlayDue(const ReadableGame& model, int32_t, Decision decision) {
  return model.GetRules().ruleVariantTeamPlay == RuleVariantTeamPlay::Enabled && isChoiceOfCard(decision);
}

bool isVenusDue(const ReadableGame& model, int32_t, Decision decision) {
  const auto rules = model.GetRules();
  return rules.ruleVariantVenusDeck == RuleVariantVenusDeck::Enabled &&
         rules.ruleVariantTeamPlay != RuleVariantTeamPlay::Enabled && IsOneOf<BuyCardsFromBankE>(decision);
}

struct Page {
  HintContent Content;
  bool (*IsDue)(const ReadableGame& model, int32_t playerId, Decision decision);
  /// The setting by which the player hides the page for ever. Null for pages about maps: each map has a setting of its
  /// own.
  Setting<bool> Preferences::*Skip;
};
constexpr Page Pages[] = {
    {HintContent::Map, isMapDue, nullptr},
    {HintContent::Salt, isSaltDue, &Preferences::SkipSaltHintNextTime},
    {HintContent::ForumTiles, isForumDue, &Preferences::SkipForumTilesHintNextTime},
    {HintContent::FishMarketCaostal, isMarketDue<RuleVariantFishMarket::EnabledCaostal>,
     &Preferences::SkipFishMarketHintNextTime},
    {HintContent::FishMarketMountainside, isMarketDue<RuleVariantFishMarket::EnabledMountainside>,
     &Preferences::SkipFishMarketHintNextTime},
    {HintContent::TeamPlay, isTeamPlayDue, &Preferences::SkipTeamPlayHintNextTime},
    {HintContent::VenusSolo, isVenusDue, &Preferences::SkipVenusSoloHintNextTime},
};

/// The pages that were read since the program started. They aren't shown again in the next game.
std::set<std::pair<HintContent, MapName>>& readPages() {
  static std::set<std::pair<HintContent, MapName>> pages;
  return pages;
}

std::pair<HintContent, MapName> keyOf(const ReadableGame& model, HintContent page) {
  return {page, page == HintContent::Map ? model.MapName() : MapName::Invalid};
}

bool isRead(const ReadableGame& model, const Page& page) {
  if (readPages().contains(keyOf(model, page.Content))) return true;
  return page.Skip ? (Preferences::Instance().*page.Skip).Get() : Preferences::SkipThisMapHintNextTime(model.MapName());
}

}  // namespace

HintContent FindUnreadPage(const ReadableGame& model, int32_t playerId) {
  const Decision decision = model.GetCurrentExpectedComponentType(playerId);
  if (!decision || model.GameModeType() == GameModeType::Tutorial) return HintContent::NoType;
  const auto page = std::ranges::find_if(
      Pages, [&](const Page& each) { return each.IsDue(model, playerId, decision) && !isRead(model, each); });
  return page == std::end(Pages) ? HintContent::NoType : page->Content;
}

void MarkPageAsRead(const ReadableGame& model, HintContent page, bool forEver) {
  readPages().insert(keyOf(model, page));
  const auto known = std::ranges::find(Pages, page, &Page::Content);
  if (!forEver || known == std::end(Pages)) return;
  if (known->Skip) {
    (Preferences::Instance().*known->Skip).Set(true);
  } else {
    Preferences::SetSkipMapHintNextTime(model.MapName(), true);
  }
}

}  // namespace game
