#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "game/foundation/RulesDataContainer.h"
#include "game/rules/model/GoodTypeWithQuantity.h"

namespace engine {
struct Picture;
}

namespace game {

enum class ColonistLocation : int32_t;
enum class ColonistType : int32_t;
enum class ForumTileType : int32_t;
enum class PersonalityType : int32_t;
enum class ScoringType : int32_t;
enum class MapName : int32_t;
enum class PlayerColor : int32_t;
enum class PlayerType : int32_t;
enum class PushNotificationType : int32_t;
enum class TolvarineDLC : int32_t;

/// The pictures of everything in the game. The functions return null for values without a picture.
class SpritesManager {
public:
  using Sprite = const engine::Picture*;

  // Maps and content packs.
  static Sprite GetSpriteForDlcCollection(TolvarineDLC dlc);
  static Sprite GetSpriteForModule(TolvarineDLC dlc);
  static Sprite GetSpriteForDLCMap(TolvarineDLC dlc);
  static Sprite GetSelectionPreviewSpriteForMap(MapName map);
  static Sprite GetSpriteForMapSquare(MapName map);

  // Players.
  static Sprite GetSpriteForPlayerIcon(PlayerColor color) { return GetPlayerIcon(color); }
  static Sprite GetPlayerIcon(PlayerColor color);
  /// A portrait in front of the player's colour; a silhouette for an invalid colour.
  static Sprite GetPlayerPortrait(PlayerColor color, bool inTeam);
  static Sprite GetPlayerIconStroke(PlayerColor color);
  static Sprite GetPlayerIconFill(PlayerColor color);
  static std::string GetPlayerIconFillSpriteName(PlayerColor color);
  static Sprite GetTeamIcon(PlayerColor color);
  static std::string GetColorSpriteName(PlayerColor color);
  static Sprite GetPlayerColorIconSprite(PlayerColor color, bool withWhiteBackground);
  static std::string GetColorblindSpriteNameForPlayerColor(PlayerColor color);
  static Sprite GetColorblindIconForPlayerColor(PlayerColor color);
  static Sprite GetSpriteForPlayerType(PlayerType type);
  static Sprite GetPlayerTypeIconInCricleSprite(PlayerType type);  // Misspelt: GetPlayerTypeIconInCircleSprite.
  static Sprite GetPlayerTypeIconSprite(PlayerType type, bool asHost);
  static Sprite GetSpriteForPlayerOnlineStatus(bool isOnline);
  static Sprite GetSpriteForHumanOnlinePlayer(bool isOnline) { return GetSpriteForPlayerOnlineStatus(isOnline); }

  // Cards and forum tiles.
  static Sprite GetPersonalitySprite(PersonalityType personality);
  static std::string GetPersonalitySpriteName(PersonalityType personality);
  static Sprite GetPersonalitySpriteSmall(PersonalityType personality);
  static Sprite GetCardsBankIcon(PersonalityType personality);
  static Sprite GetPraefectusIcon(RuleVariantFishMarket fishMarket);
  static Sprite GetForumTileIllustration(ForumTileType tile);

  // Goods and coins. For two or more fish there is a picture of its own.
  static std::string GetGoodSpriteName(GoodType good, bool small);
  static std::string GetGoodSpriteName(const GoodTypeWithQuantity& good, bool small);
  static std::string GetSmallGoodIconName(GoodType good) { return GetGoodSpriteName(good, true); }
  static Sprite GetGoodIcon(GoodType good);
  static Sprite GetGoodIconSmall(GoodType good);
  static Sprite GetGoodIconSmall(const GoodTypeWithQuantity& good);
  static Sprite GetCoinsIcon();

  // Colonists: the drawing, and the part of it that is tinted in the player's colour.
  static Sprite GetColonistIllustrationSprite(ColonistType type);
  static Sprite GetColonistIllustrationSprite(ColonistType type, ColonistLocation location);
  static Sprite GetColonistColorSprite(ColonistType type, ColonistLocation location);
  static Sprite GetColonistGlowSprite();

  // Scoring.
  static Sprite GetIconForScoringType(ScoringType type);
  static Sprite GetIconForScoringTypeSmall(ScoringType type, bool teamPlay);
  static Sprite GetIconForMinervaScoringType(GoodType good, bool small);
  static Sprite GetLaurelIcon(int32_t iconNumber);

  static Sprite GetSpriteForNotificationMainIcon(PushNotificationType type);
};

}  // namespace game
