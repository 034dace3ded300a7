/*
 * Builds the names of pictures from enumerators or their numbers and hands each name to the core's
 * GetSprite through sprite(). Lookups through spriteOf give no picture for the value 0, while some
 * others ask for a special picture when there is no real value. Since names and numbers of
 * enumerators become parts of these names, renaming or reordering an enumeration means renaming
 * pictures too.
 */
#include "game/catalogue/SpritesManager.h"

#include <fmt/format.h>

#include <algorithm>
#include <utility>

#include "game/foundation/EnumNames.h"
#include "game/foundation/Enums.h"
#include "game/rules/model/CardTypes.h"
#include "game/rules/model/ColonistType.h"
#include "game/rules/model/EnumsLogic.h"
#include "game/rules/model/ForumTileType.h"
#include "game/rules/model/ScoringType.h"
#include "game/services/media/SpritesManager_core.h"

namespace game {

namespace {

constexpr std::string_view InvitationIcon = "ic_invitation";
constexpr std::string_view NewsIcon = "ic_alarm";
constexpr std::string_view TurnIcon = "ic_your_turn";

// Several kinds of notification share an icon. A kind that isn't listed here gets an empty name
// from find().
constexpr std::pair<PushNotificationType, std::string_view> NotificationIcons[] = {
    {PushNotificationType::Turn, TurnIcon},           {PushNotificationType::TimeForMoveAllmostOver, TurnIcon},
    {PushNotificationType::TimeRunning, TurnIcon},    {PushNotificationType::StartGame, NewsIcon},
    {PushNotificationType::EndGame, NewsIcon},        {PushNotificationType::GameCanBeStarted, NewsIcon},
    {PushNotificationType::TimeOver, NewsIcon},       {PushNotificationType::NewExpansion, NewsIcon},
    {PushNotificationType::Sale, NewsIcon},           {PushNotificationType::InviteToRoom, InvitationIcon},
    {PushNotificationType::DozezNews, "ic_loadgame"},
};

constexpr std::pair<PlayerType, std::string_view> PlayerTypeIcons[] = {
    {PlayerType::Human, "ic_player"},
    {PlayerType::AIEasy, "ic_aieasy"},
    {PlayerType::AIMedium, "ic_aimedium"},
    {PlayerType::AIHard, "ic_aihard"},
};

// Searches from the front, so the first of two rows with the same key would win. The returned view
// points at a string literal of the table and stays valid after the call.
template <typename Key, size_t Size>
std::string_view find(const std::pair<Key, std::string_view> (&table)[Size], Key key) {
  const auto entry = std::ranges::find(table, key, &std::pair<Key, std::string_view>::first);
  return entry == std::end(table) ? std::string_view() : entry->second;
}

SpritesManager::Sprite sprite(std::string_view name) {
  return SpritesManager_core::GetSprite(name);
}

/// The picture with this name. Null for the value 0, which stands for "none" in each enumeration.
template <typename Enum>
SpritesManager::Sprite spriteOf(Enum value, std::string_view name) {
  // Callers build the name before this check, so for the value 0 a name such as
  // ic_map_dlc_horizontal_-1 may arrive here; it is dropped unused.
  return sprite(value == Enum{} ? std::string_view() : name);
}

std::string_view landOrSea(ColonistType type) {
  return type == ColonistType::LandColonist ? "land" : "sea";
}

SpritesManager::Sprite colonistPart(ColonistType type, ColonistLocation location, int part) {
  // Pictures count locations from 0, while the enumeration keeps 0 for none: a land colonist at
  // the location with the value 2 and part 1 gives ic_colonist_land_1_1.
  return spriteOf(location, fmt::format("ic_colonist_{}_{}_{}", landOrSea(type), static_cast<int>(location) - 1, part));
}

}  // namespace

SpritesManager::Sprite SpritesManager::GetSpriteForDlcCollection(TolvarineDLC dlc) {
  return spriteOf(dlc, "image_collection_" + LowerNameOf(dlc));
}

SpritesManager::Sprite SpritesManager::GetSpriteForModule(TolvarineDLC dlc) {
  return spriteOf(dlc, "image_module_" + LowerNameOf(dlc));
}

SpritesManager::Sprite SpritesManager::GetSpriteForDLCMap(TolvarineDLC dlc) {
  // Numbers start at 0 here too, so the value 3 leads to ic_map_dlc_horizontal_2.
  return spriteOf(dlc, fmt::format("ic_map_dlc_horizontal_{}", static_cast<int>(dlc) - 1));
}

SpritesManager::Sprite SpritesManager::GetSelectionPreviewSpriteForMap(MapName map) {
  // The small map shares the preview of Ionium. GetSpriteForMapSquare makes no such exception and
  // uses the small map's own number.
  const MapName shown = map == MapName::IoniumSmall ? MapName::Ionium : map;
  return spriteOf(map, fmt::format("map_{:02}_preview", static_cast<int>(shown)));
}

SpritesManager::Sprite SpritesManager::GetSpriteForMapSquare(MapName map) {
  return spriteOf(map, fmt::format("map_{:02}_miniature", static_cast<int>(map)));
}

SpritesManager::Sprite SpritesManager::GetPlayerIcon(PlayerColor color) {
  return spriteOf(color, fmt::format("ic_player_{}", static_cast<int>(color)));
}

SpritesManager::Sprite SpritesManager::GetPlayerPortrait(PlayerColor color, bool inTeam) {
  // An invalid colour gets a placeholder picture rather than none, whether in a team or not.
  return sprite(color == PlayerColor::Invalid ? "ic_no_avatar"
                                              : fmt::format("portrait_{}{}", NameOf(color), inTeam ? "_team" : ""));
}

SpritesManager::Sprite SpritesManager::GetPlayerIconStroke(PlayerColor color) {
  return spriteOf(color, fmt::format("ic_player_{}_stroke", static_cast<int>(color)));
}

SpritesManager::Sprite SpritesManager::GetPlayerIconFill(PlayerColor color) {
  // GetPlayerIconFillSpriteName builds a name for any colour, so it's this method that leaves out
  // the value 0.
  return spriteOf(color, GetPlayerIconFillSpriteName(color));
}

std::string SpritesManager::GetPlayerIconFillSpriteName(PlayerColor color) {
  return fmt::format("ic_player_{}_fill", static_cast<int>(color));
}

SpritesManager::Sprite SpritesManager::GetTeamIcon(PlayerColor color) {
  // The number in the name of each team's picture.
  constexpr int Teams[] = {0, 3, 1, 2};
  // The group is an index into the four entries, so ToGroupColor must give 0 to 3 here. Group 1
  // leads to bg_player_frame_team_3, group 2 to bg_player_frame_team_1.
  const auto group = static_cast<size_t>(EnumsLogic::ToGroupColor(color));
  return sprite(fmt::format("bg_player_frame_team_{}", Teams[group]));
}

std::string SpritesManager::GetColorSpriteName(PlayerColor color) {
  return fmt::format("ic_color_{}", color == PlayerColor::Invalid ? "Unknown" : NameOf(color));
}

SpritesManager::Sprite SpritesManager::GetPlayerColorIconSprite(PlayerColor color, bool withWhiteBackground) {
  // Only this branch asks for ic_color_Unknown; below, spriteOf drops the name for the value 0.
  if (withWhiteBackground) return sprite(GetColorSpriteName(color));
  return spriteOf(color, GetColorSpriteName(color) + "_color");
}

std::string SpritesManager::GetColorblindSpriteNameForPlayerColor(PlayerColor color) {
  return color == PlayerColor::Invalid ? std::string() : fmt::format("cb_{}", NameOf(color));
}

SpritesManager::Sprite SpritesManager::GetColorblindIconForPlayerColor(PlayerColor color) {
  return sprite(GetColorblindSpriteNameForPlayerColor(color));
}

SpritesManager::Sprite SpritesManager::GetSpriteForPlayerType(PlayerType type) {
  return sprite(find(PlayerTypeIcons, type));
}

SpritesManager::Sprite SpritesManager::GetPlayerTypeIconInCricleSprite(PlayerType type) {
  return spriteOf(type, fmt::format("ic_circle_{}", NameOf(type)));
}

SpritesManager::Sprite SpritesManager::GetPlayerTypeIconSprite(PlayerType type, bool asHost) {
  // The host's icon takes precedence over the type, even if the type is 0.
  return asHost ? sprite("ic_Host") : spriteOf(type, fmt::format("ic_{}", NameOf(type)));
}

SpritesManager::Sprite SpritesManager::GetSpriteForPlayerOnlineStatus(bool isOnline) {
  return sprite(isOnline ? "ic_playerspanel_online" : "ic_playerspanel_offline");
}

SpritesManager::Sprite SpritesManager::GetPersonalitySprite(PersonalityType personality) {
  return spriteOf(personality, GetPersonalitySpriteName(personality));
}

std::string SpritesManager::GetPersonalitySpriteName(PersonalityType personality) {
  return "ic_personality_" + LowerNameOf(personality);
}

SpritesManager::Sprite SpritesManager::GetPersonalitySpriteSmall(PersonalityType personality) {
  // The ending _1 marks the small picture, here and in the icons for points.
  return spriteOf(personality, GetPersonalitySpriteName(personality) + "_1");
}

SpritesManager::Sprite SpritesManager::GetCardsBankIcon(PersonalityType personality) {
  // The 1 in this name marks the small size, not the first Mercator: both Mercators share this
  // picture.
  return EnumsLogic::IsMercatorPersonality(personality) ? sprite("ic_personality_mercator_1")
                                                        : GetPersonalitySpriteSmall(personality);
}

SpritesManager::Sprite SpritesManager::GetPraefectusIcon(RuleVariantFishMarket fishMarket) {
  return sprite(EnumsLogic::IsAnyFishMarketEnabled(fishMarket) ? "ic_pp" : "ic_pm");
}

SpritesManager::Sprite SpritesManager::GetForumTileIllustration(ForumTileType tile) {
  return spriteOf(tile, fmt::format("forum_{}", NameOf(tile)));
}

std::string SpritesManager::GetGoodSpriteName(GoodType good, bool small) {
  // A good without a quantity counts as a single piece, so fish never becomes a shoal this way.
  return GetGoodSpriteName({good, 1}, small);
}

std::string SpritesManager::GetGoodSpriteName(const GoodTypeWithQuantity& good, bool small) {
  // Only fish has a second picture: a quantity of 3 gives ic_good_fishes, while 1 or 0 gives the
  // name of the type.
  const bool isShoal = good.GoodType == GoodType::FISH && good.Quantity > 1;
  return fmt::format("ic_good_{}{}", isShoal ? "fishes" : LowerNameOf(good.GoodType), small ? "_small" : "");
}

SpritesManager::Sprite SpritesManager::GetGoodIcon(GoodType good) {
  // ANY uses the name with _small even at full size; other goods use the one without it.
  return spriteOf(good, GetGoodSpriteName(good, good == GoodType::ANY));
}

SpritesManager::Sprite SpritesManager::GetGoodIconSmall(GoodType good) {
  return GetGoodIconSmall({good, 1});
}

SpritesManager::Sprite SpritesManager::GetGoodIconSmall(const GoodTypeWithQuantity& good) {
  return spriteOf(good.GoodType, GetGoodSpriteName(good, true));
}

SpritesManager::Sprite SpritesManager::GetCoinsIcon() {
  return sprite("ic_playerspanel_coins");
}

SpritesManager::Sprite SpritesManager::GetColonistIllustrationSprite(ColonistType type) {
  return sprite(fmt::format("ic_colonist_{}_illustration", landOrSea(type)));
}

// Parts 1 and 2 of a location belong together: this method and GetColonistColorSprite need the
// same type and location for their pictures to match.
SpritesManager::Sprite SpritesManager::GetColonistIllustrationSprite(ColonistType type, ColonistLocation location) {
  return colonistPart(type, location, 1);
}

SpritesManager::Sprite SpritesManager::GetColonistColorSprite(ColonistType type, ColonistLocation location) {
  return colonistPart(type, location, 2);
}

SpritesManager::Sprite SpritesManager::GetColonistGlowSprite() {
  return sprite("bg_glow_colonist");
}

SpritesManager::Sprite SpritesManager::GetIconForScoringType(ScoringType type) {
  // These cases have names that don't follow from the enumerator; the default covers the rest and
  // gives nothing for the value 0.
  switch (type) {
    case ScoringType::Minerva:
      return sprite("ic_minerva_temple");
    case ScoringType::Venus:
      return sprite("ic_playerspanel_house");
    case ScoringType::Summary:
      return sprite("ic_timer");
    default:
      return spriteOf(type, "ic_" + LowerNameOf(type));
  }
}

SpritesManager::Sprite SpritesManager::GetIconForScoringTypeSmall(ScoringType type, bool teamPlay) {
  // Differs from the large icons in more than the ending _1: TradingPost has a special name only
  // here, Venus has another picture in team play, and Summary keeps the large one, ic_timer.
  switch (type) {
    case ScoringType::TradingPost:
      return sprite("ic_tradingpost_frankencise_1");
    case ScoringType::Minerva:
      return sprite("ic_minerva_temple_1");
    case ScoringType::Venus:
      return sprite(teamPlay ? "ic_venus_teamplay_1" : "ic_venus_1");
    case ScoringType::Summary:
      return sprite("ic_timer");
    default:
      return spriteOf(type, fmt::format("ic_{}_1", LowerNameOf(type)));
  }
}

SpritesManager::Sprite SpritesManager::GetIconForMinervaScoringType(GoodType good, bool small) {
  // A good without a specialist falls back to the plain ic_minerva, or ic_minerva_1 if small.
  // Otherwise the specialist's lower-case name stands after ic_minerva_.
  const PersonalityType specialist = EnumsLogic::GetSpecialistPersonalityfromGoodType(good);
  const bool hasSpecialist = specialist != PersonalityType::NoType;
  return sprite(fmt::format("ic_minerva{}{}{}", hasSpecialist ? "_" : "", hasSpecialist ? LowerNameOf(specialist) : "",
                            small ? "_1" : ""));
}

SpritesManager::Sprite SpritesManager::GetLaurelIcon(int32_t iconNumber) {
  // The number goes into the name unchecked, so callers must pass one for which a picture exists.
  return sprite(fmt::format("ic_laurel_{}", iconNumber));
}

SpritesManager::Sprite SpritesManager::GetSpriteForNotificationMainIcon(PushNotificationType type) {
  return sprite(find(NotificationIcons, type));
}

}  // namespace game
