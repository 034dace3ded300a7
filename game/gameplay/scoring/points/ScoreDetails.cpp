#include "game/gameplay/scoring/points/ScoreDetails.h"

#include <algorithm>

#include "game/catalogue/LocalizationHelper.h"
#include "game/catalogue/SpritesManager.h"
#include "game/gameplay/panels/player/PlayerSummary.h"
#include "game/rules/board/CitiesSystem.h"
#include "game/rules/board/TradingPostSystem.h"
#include "game/rules/cards/PointSources.h"
#include "game/rules/cards/ScoredSide.h"
#include "game/rules/cards/ScoringSystem.h"
#include "game/rules/model/EnumsLogic.h"
#include "game/rules/model/ReadableGame.h"
#include "game/rules/timeline/TimelineSystem.h"
#include "game/services/media/SpritesManager_core.h"
#include "game/services/texts/FillText.h"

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

bool IsForOnePlayer(ScoringType type) {
  const auto* source = FindPointSource(type);
  return source && !source->Owner.empty();
}

bool IsInGame(const ReadableGame& model, const PointSource& source) {
  if (source.IsInGame) return source.IsInGame(model);
  const auto& scoring = model.GetSystem<ScoringSystem>().GetScoring();
  return std::ranges::any_of(scoring, [&](const auto& player) { return source.PointsOf(player) > 0; });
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
      const auto* god = scoring.GetScoreOfType(source);
      if (!god) return {{icon, PointsOf(scoring, source)}};
      return {{SpritesManager_core::GetSprite("ic_playerspanel_cards"), god->CardsCount}, {icon, god->Counted()}};
  }
}

std::string DescriptionOf(const ReadableGame& model, ScoringType type, GoodType good) {
  if (const auto key = FindPointSource(type)->Description; !key.empty()) return Translate(key);
  return LocalizationHelper::GetScoringCardDescription(type, EnumsLogic::GetSpecialistPersonalityfromGoodType(good),
                                                       model.GetRules());
}

bool HasHouseForSalt(const ReadableGame& model, int32_t playerId) {
  const auto& cities = model.GetSystem<CitiesSystem>();
  return !cities.GetAllCitiesWithHouseOfPlayerWithProducedGood(playerId, GoodType::SALT).empty();
}

int32_t MultiplierOf(ScoringType type, const PlayerScoringData& scoring) {
  // Each good of Minerva has its own multiplier.
  if (type == ScoringType::Summary || type == ScoringType::Minerva) return 0;
  const auto* god = scoring.GetScoreOfType(type);
  return god ? god->GetScoringMultiplier() : FindPointSource(type)->PointsEach;
}

}  // namespace game
