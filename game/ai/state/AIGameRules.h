#pragma once

#include "game/ai/records/AISearchLimits.h"
#include "game/foundation/RulesDataContainer.h"
#include "game/rules/model/ReadableGame.h"

namespace game::ai {

/// The rule variants of the game and the limits of the search. All states of a search share one object.
struct AIGameRules {
  AIGameRules(const ReadableGame& gameModel, const AISearchLimits& limits);

  bool ForumTileEnabled() const { return rules.ruleVariantForumTabelum == RuleVariantForumTabelum::Enabled; }
  bool SaltEnabled() const { return rules.ruleVariantSaltGood == RuleVariantSaltGood::Enabled; }
  /// Whether the search includes the fish market. The market is only included while the AI decides a move on it.
  bool FishMarketEnabled() const {
    return rules.ruleVariantFishMarket > RuleVariantFishMarket::Disabled && isCurrentExpectedFishmarket;
  }
  RuleVariantFishMarket FishMarketType() const { return rules.ruleVariantFishMarket; }
  bool CoinsStartVariant() const { return rules.ruleVariantAlternativeStart > RuleVariantAlternativeStart::Disabled; }
  bool TeamPlayVariant() const { return rules.ruleVariantTeamPlay == RuleVariantTeamPlay::Enabled; }

  RulesDataContainer rules;
  bool isCurrentExpectedFishmarket;
  AISearchLimits Limits;
};

}  // namespace game::ai
