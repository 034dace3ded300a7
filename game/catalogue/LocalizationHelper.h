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

/// Names and descriptions of everything in the game, in the user's language.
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
  /// An unused name for another AI player.
  static std::string GetLocalizedUnusedDefaultPlayerName(const std::vector<std::string>& takenDefaultNames);
  static std::string GetRoundNumber(int round);
  /// A text that says how long a player who is away can still return, before an AI player takes the seat.
  static std::string GetTimeToReturn(const std::string& player, int64_t milliseconds);
  /// The name of a kind of game. Empty for a kind that menus don't offer.
  static std::string GetGameModeName(GameModeType gameModeType);

  // Cards.
  /// The key of a personality's name, for components that translate it themselves.
  static std::string KeyOfPersonalityName(PersonalityType personality);
  static std::string GetLocalizedPersonalityName(PersonalityType personality);
  static std::vector<std::string> GetLocalizedCardTooltip(PersonalityType personality);
  /// The name of a personality and everything that it does, in one paragraph.
  static std::string DescribePersonality(PersonalityType personality);
  static std::vector<std::string> GetLocalizedCardTooltipForMultiplePersonalities(
      const std::vector<PersonalityType>& personalities, const RulesDataContainer& rules);
  /// The text of one of the actions that a card offers. Amounts aren't filled in yet: {0} stands in their place.
  static std::string GetLocalizedMessageForChooseAction(PersonalityType personality, int actionIndex);
  static std::string GetCardsGroupName(CardsGroup cardsGroup);
  static std::string GetLocalizedGroupScoringName(ScoringType scoring);
  static std::string GetScoringCardDescription(ScoringType scoring, PersonalityType personality,
                                               const RulesDataContainer& rules);
  /// The tooltip that says what is counted for the points of a card, such as "Houses outside brick cities".
  static std::string GetScoringMultiplierTooltip(ScoringType scoring, PersonalityType personality,
                                                 const RulesDataContainer& rules);
  static std::string GetCardDescription(PersonalityType personality);
  /// The log text for the chosen action of a card. The player's name stands before it.
  static std::string GetLocalizedLogForChooseAction(PersonalityType personality, int actionIndex);

  // Forum tiles.
  static std::string GetLocalizedForumTileName(ForumTileType tile);
  static std::string GetForumTileDescription(ForumTileType tile);
  static std::string GetForumTilePlayabilityDescription(ForumTilePlayability playability);
  /// A text that says that a forum tile is used with the card of this personality.
  static std::string GetForumTileRelatedDescription(PersonalityType personality);
  /// The tooltip of a forum tile, as a part of the tooltip of this personality's card. An invalid personality gives the
  /// tooltip of the tile alone.
  static std::vector<std::string> GetLocalizedForumTileTooltip(ForumTileType tile, const RulesDataContainer& rules,
                                                               PersonalityType personality);

  /// Lists quantities with the icons of the goods. Goods with a quantity of 0 are left out.
  static std::string GetGoodsList(const std::vector<GoodTypeWithQuantity>& goods);

  /// The text of `basicKey`, with the texts of the other keys filled into {0}, {1} and so on.
  static std::string GetLocalizedStringsWithFormat(std::string_view basicKey,
                                                   const std::vector<std::string_view>& paramKeys);
  /// The texts of two keys as "Text – text".
  static std::string GetLocalizedTextWithHyphen(std::string_view key1, std::string_view key2);
  /// A part and the whole, as in "3/5".
  static std::string GetSubsetInSetCountText(int subsetCount, int setCount);
  static std::string GetClickAnywhereTooltip(bool usesGamepad, bool usesFingers);
};

}  // namespace game
