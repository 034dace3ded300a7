#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "game/foundation/RulesDataContainer.h"
#include "game/rules/model/GoodTypeWithQuantity.h"
#include "game/services/texts/LocalizationHelper_core.h"

namespace game {

enum class CardsGroup : int32_t;
enum class ForumTilePlayability : int32_t;
enum class ForumTileType : int32_t;
enum class Modules : int32_t;
enum class PersonalityType : int32_t;
enum class ScoringType : int32_t;
enum class GameModeType : int32_t;
enum class MapName : int32_t;
enum class PlayerColor : int32_t;
enum class PlayerType : int32_t;
enum class TolvarineDLC : int32_t;

/// What everything in the game is called, and what it does, in the user's language.
class LocalizationHelper : public LocalizationHelper_core {
public:
  // Maps, content packs and modules.
  static std::string GetLocalizedMapName(MapName name);
  static std::string GetLocalizedMapDescription(MapName name);
  static std::string GetLocalizedDlcName(TolvarineDLC name);
  static std::string GetLocalizedDlcDescription(TolvarineDLC name);
  static std::string GetLocalizedDlcDescriptionHeader(TolvarineDLC name);
  static std::string GetLocalizedModuleName(Modules name);
  static std::string GetLocalizedModuleShortName(Modules name);

  // Players and rounds.
  static std::string GetLocalizedPlayerType(PlayerType name);
  static std::string GetLocalizedPlayerName(PlayerColor playerColor);
  /// A name that nobody has yet, for another AI player.
  static std::string GetLocalizedUnusedDefaultPlayerName(const std::vector<std::string>& takenDefaultNames);
  static std::string GetRoundNumber(int round);
  /// Until an AI player takes the seat of somebody who is away.
  static std::string GetTimeToReturn(const std::string& player, int64_t milliseconds);
  /// Empty for a kind of game that nobody chooses by its name.
  static std::string GetGameModeName(GameModeType gameModeType);

  // Cards.
  /// For what stays on the screen when the language changes.
  static std::string KeyOfPersonalityName(PersonalityType personality);
  static std::string GetLocalizedPersonalityName(PersonalityType personality);
  static std::vector<std::string> GetLocalizedCardTooltip(PersonalityType personality);
  /// Its name, and all that it does, in one paragraph.
  static std::string DescribePersonality(PersonalityType personality);
  static std::vector<std::string> GetLocalizedCardTooltipForMultiplePersonalities(
      const std::vector<PersonalityType>& personalities, const RulesDataContainer& rules);
  /// One of the actions among which a card lets its player choose. Amounts are still to be filled in.
  static std::string GetLocalizedMessageForChooseAction(PersonalityType personality, int actionIndex);
  static std::string GetCardsGroupName(CardsGroup cardsGroup);
  static std::string GetLocalizedGroupScoringName(ScoringType scoring);
  static std::string GetScoringCardDescription(ScoringType scoring, PersonalityType personality,
                                               const RulesDataContainer& rules);
  /// What is counted for each card.
  static std::string GetScoringMultiplierTooltip(ScoringType scoring, PersonalityType personality,
                                                 const RulesDataContainer& rules);
  static std::string GetCardDescription(PersonalityType personality);
  /// What a player has chosen to do with a card, for a line that begins with his name.
  static std::string GetLocalizedLogForChooseAction(PersonalityType personality, int actionIndex);

  // Forum tiles.
  static std::string GetLocalizedForumTileName(ForumTileType tile);
  static std::string GetForumTileDescription(ForumTileType tile);
  static std::string GetForumTilePlayabilityDescription(ForumTilePlayability playability);
  /// With which card it works.
  static std::string GetForumTileRelatedDescription(PersonalityType personality);
  /// As part of a card, or by itself without a personality.
  static std::vector<std::string> GetLocalizedForumTileTooltip(ForumTileType tile, const RulesDataContainer& rules,
                                                               PersonalityType personality);

  /// Quantities with the pictures of the goods; nothing for goods of which there are none.
  static std::string GetGoodsList(const std::vector<GoodTypeWithQuantity>& goods);

  /// Puts the texts of keys into the text of another one.
  static std::string GetLocalizedStringsWithFormat(std::string_view basicKey,
                                                   const std::vector<std::string_view>& paramKeys);
  /// "Text – text", of two keys.
  static std::string GetLocalizedTextWithHyphen(std::string_view key1, std::string_view key2);
  /// "3/5".
  static std::string GetSubsetInSetCountText(int subsetCount, int setCount);
  static std::string GetClickAnywhereTooltip(bool usesGamepad, bool usesFingers);
};

}  // namespace game
