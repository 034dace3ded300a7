#pragma once

#include <cstdint>

namespace game {

enum class RuleVariantShowOpponentsCards : int32_t { NoType, Disabled, Enabled };
enum class RuleVariantLiveVictoryPoints : int32_t { NoType, Disabled, Enabled };
enum class RuleVariantAlternativeStart : int32_t { NoType, Disabled, Enabled };
enum class RuleVariantForumTabelum : int32_t { NoType, Disabled, Enabled };
enum class RuleVariantSaltGood : int32_t { NoType, Disabled, Enabled };
enum class RuleVariantExtraForumTiles : int32_t { NoType, Disabled, Enabled };
enum class RuleVariantTeamPlay : int32_t { NoType, Disabled, Enabled };
enum class RuleVariantVenusDeck : int32_t { NoType, Disabled, Enabled };
enum class RuleVariantFishMarket : int32_t { NoType, Disabled, EnabledCaostal, EnabledMountainside };
enum class RuleVariantAlternativeBankCosts : int32_t { NoType, Disabled, Enabled };

/// The rule variants of a game. In saved games, rooms and settings they are packed into one number.
struct RulesDataContainer {
  RuleVariantShowOpponentsCards ruleVariantShowOpponentsCards;
  RuleVariantLiveVictoryPoints ruleVariantLiveVictoryPoints;
  RuleVariantAlternativeStart ruleVariantAlternativeStart;
  RuleVariantForumTabelum ruleVariantForumTabelum;
  RuleVariantSaltGood ruleVariantSaltGood;
  RuleVariantExtraForumTiles ruleVariantExtraForumTiles;
  RuleVariantTeamPlay ruleVariantTeamPlay;
  RuleVariantVenusDeck ruleVariantVenusDeck;
  RuleVariantFishMarket ruleVariantFishMarket;
  RuleVariantAlternativeBankCosts ruleVariantAlternativeBankCosts;

  /// The packed default: opponents' cards and live victory points are shown, everything else is disabled.
  static constexpr int64_t DefaultHashedValue = 1354405;

  int64_t GetHashedValue() const;
  void SetupFromHashedValue(int64_t hashedValue);
  /// Whether all variants have possible values. False, for example, after an invalid number was unpacked.
  bool IsValid() const;

  friend bool operator==(const RulesDataContainer&, const RulesDataContainer&) = default;
};

}  // namespace game
