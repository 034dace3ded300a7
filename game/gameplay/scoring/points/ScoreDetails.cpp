#include "game/gameplay/scoring/points/ScoreDetails.h"

#include <algorithm>

#include "game/catalogue/LocalizationHelper.h"
#include "game/catalogue/SpritesManager.h"
#include "game/gameplay/panels/player/PlayerSummary.h"
#include "game/rules/board/TradingPostSystem.h"
#include "game/rules/cards/ScoredSide.h"
#include "game/rules/cards/ScoringSystem.h"
#include "game/rules/model/EnumsLogic.h"
#include "game/rules/model/LogicConsts.h"
#include "game/rules/model/ReadableGame.h"
#include "game/rules/timeline/TimelineSystem.h"
#include "game/services/media/SpritesManager_core.h"
#include "game/services/texts/LanguageManager.h"

namespace game {

namespace {

std::vector<ScoreDetail> goodsOfMinerva(const MinervaScoringData& minerva) {
  std::vector<ScoreDetail> details;
  for (const auto& good : minerva.MinevraScorings) {
    details.push_back({SpritesManager::GetIconForMinervaScoringType(good.GoodType, true), good.GetTotalPoints()});
  }
  return details;
}

}  // namespace

bool IsInGame(const ReadableGame& model, ScoringType source) {
  if (IsForOnePlayer(source)) {
    const auto& scoring = model.GetSystem<ScoringSystem>().GetScoring();
    return std::ranges::any_of(scoring, [&](const auto& player) { return PointsOf(player, source) > 0; });
  }
  if (source == ScoringType::TradingPost) return !model.GetSystem<TradingPostSystem>().GetAllTradingPosts().empty();
  return source != ScoringType::Venus || model.GetRules().ruleVariantVenusDeck == RuleVariantVenusDeck::Enabled;
}

int32_t CountedBy(ScoringType god, const PlayerScoringData& scoring) {
  switch (god) {
    case ScoringType::Vesta:
      return scoring.VestaScoringData.CoinsCount;
    case ScoringType::Jupiter:
      return scoring.JupiterScoringData.CitiesCount;
    case ScoringType::Saturnus:
      return scoring.SaturnusScoringData.ProvinceCount;
    case ScoringType::Mercurius:
      return scoring.MercuriusScoringData.DifferentGoodTypeCount;
    case ScoringType::Mars:
      return scoring.MarsScoringData.ColonistsCount;
    case ScoringType::Venus:
      return scoring.VenusScoringData.ProvincesCount;
    default:
      return 0;
  }
}

std::vector<ScoreDetail> DetailsOf(const ReadableGame& model, ScoringType source, const PlayerScoringData& scoring) {
  const auto* icon = SpritesManager::GetIconForScoringTypeSmall(source, scoring.VenusScoringData.TeamPlay);
  switch (source) {
    case ScoringType::Minerva:
      return goodsOfMinerva(scoring.MinervaScoringData);
    case ScoringType::Summary:
      return {{icon, model.GetSystem<TimelineSystem>().GetPlayerTurnNumber(scoring.PlayerID)}};
    case ScoringType::TradingPost: {
      const auto has = [&](TradingPostType post) {
        return model.GetSystem<TradingPostSystem>().HasPlayerColonistInTradingPostOfType(scoring.PlayerID, post);
      };
      return {{icon, has(TradingPostType::Francincense)},
              {SpritesManager_core::GetSprite("ic_tradingpost_gold_1"), has(TradingPostType::Gold)}};
    }
    default:
      return {{SpritesManager_core::GetSprite("ic_playerspanel_cards"), scoring.GetScoreOfType(source)->CardsCount},
              {icon, CountedBy(source, scoring)}};
  }
}

std::string DescriptionOf(const ReadableGame& model, ScoringType source, GoodType good) {
  switch (source) {
    case ScoringType::Summary:
      return LanguageManager::GetLocalized("LKey_TimerDesc");
    case ScoringType::Tolvarine:
      return LanguageManager::GetLocalized("LKey_TolvarineScoring_Desc");
    case ScoringType::ForumTiles:
      return LanguageManager::GetLocalized("LKey_VictoriaScoring_Desc");
    case ScoringType::TradingPost:
      return LanguageManager::GetLocalized("LKey_TradingPostScoring_Desc");
    case ScoringType::Minerva:
      if (good == GoodType::NONE) {
        const bool hasSalt = model.GetRules().ruleVariantSaltGood == RuleVariantSaltGood::Enabled;
        return LanguageManager::GetLocalized("LKey_Minerva_Desc") +
               (hasSalt ? "\n" + LanguageManager::GetLocalized("LKey_Minerva_Salt") : "");
      }
      [[fallthrough]];
    default:
      return LocalizationHelper::GetScoringCardDescription(
          source, EnumsLogic::GetSpecialistPersonalityfromGoodType(good), model.GetRules());
  }
}

int32_t MultiplierOf(ScoringType source, const PlayerScoringData& scoring) {
  switch (source) {
    case ScoringType::Summary:
    case ScoringType::Minerva:
      return 0;
    case ScoringType::Tolvarine:
      return LogicConsts::TolvarineCardPoints;
    case ScoringType::ForumTiles:
      return scoring.ForumTilePoints;
    case ScoringType::TradingPost:
      return TradingPostSystem::PointsForTradingPost;
    default:
      return scoring.GetScoreOfType(source)->GetScoringMultiplier();
  }
}

}  // namespace game
