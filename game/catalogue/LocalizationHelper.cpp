/*
 * Turns enumerators into keys of texts and returns the texts behind them. A key is a fixed prefix
 * plus the enumerator's name, at times adjusted by the small helpers at the top, so a renamed
 * enumerator or an edited literal must be matched in the texts. Many texts need a second stage:
 * translate() completes the key, then FillText puts names, numbers or icons into the translated
 * text.
 */
#include "game/catalogue/LocalizationHelper.h"

#include <fmt/format.h>

#include <algorithm>

#include "game/catalogue/SpritesManager.h"
#include "game/foundation/EnumNames.h"
#include "game/foundation/Enums.h"
#include "game/rules/model/CardTypes.h"
#include "game/rules/model/EnumsLogic.h"
#include "game/rules/model/ForumTileType.h"
#include "game/rules/model/Modules.h"
#include "game/rules/model/ScoringType.h"
#include "game/services/platform/PlatformVerifier.h"
#include "game/services/texts/FillText.h"
#include "game/services/texts/JoinTexts.h"
#include "game/services/texts/LanguageManager.h"
#include "game/services/texts/PictureInText.h"

namespace game {

namespace {

constexpr int DefaultPlayerNames = 6;

// The {} in the key are filled before the lookup; a {0} in the translated text is left for
// FillText. The compiler checks the key against the parts, so the key must be a constant.
template <typename... Parts>
std::string translate(fmt::format_string<const Parts&...> key, const Parts&... parts) {
  return Translate(fmt::format(key, parts...));
}

/// The name of a content pack in the keys of texts. Some packs are named after their maps there.
std::string_view GetDlcName(TolvarineDLC dlc) {
  // These literals have to match the keys letter by letter, unusual spellings included. A change
  // affects the name, the description and its header alike.
  switch (dlc) {
    case TolvarineDLC::BritanniaGermania:
      return "Britannia/Germania";
    case TolvarineDLC::GalliaCorsica:
      return "Gallia/Corsica";
    case TolvarineDLC::AegyptusCreta:
      return "Aegyptus/Creta";
    case TolvarineDLC::FishMarket:
      return "Balerica/Cyprvs";
    default:
      return NameOf(dlc);
  }
}

std::string_view GetModuleName(Modules module) {
  if (module == Modules::FishMarketCaostal) return "Caostal";
  return module == Modules::FishMarketMountainside ? "Mountainside" : NameOf(module);
}

/// The name of a source of points in the keys of texts. In team play, Venus has another text, because she counts
/// differently.
std::string keyOf(ScoringType scoring, const RulesDataContainer& rules) {
  if (scoring != ScoringType::Venus) return std::string(NameOf(scoring));
  // Any variant other than Enabled counts as individual play. The result fits into longer keys,
  // such as LKey_Venus_Teamplay_Desc.
  return rules.ruleVariantTeamPlay == RuleVariantTeamPlay::Enabled ? "Venus_Teamplay" : "Venus_Individual";
}

/// The name of a personality in the keys of texts. Both Mercators share one, without the number that tells them apart.
std::string_view keyOf(PersonalityType personality) {
  auto name = NameOf(personality);
  // Only this view gets shorter, by exactly one character, so the number must have a single digit.
  // GetLocalizedCardTooltip still reads the digit from the full name.
  if (EnumsLogic::IsMercatorPersonality(personality)) name.remove_suffix(1);
  return name;
}

/// Whether another text describes the tile in games with a fish market.
bool HasTileAlternativeDescriptionWhenFishMarketActive(ForumTileType tile) {
  return tile == ForumTileType::ClaudiusPompeius || tile == ForumTileType::DonatusPompeius;
}

}  // namespace

std::string LocalizationHelper::GetLocalizedMapName(MapName name) {
  return translate("MapName_{}", NameOf(name));
}

std::string LocalizationHelper::GetLocalizedMapDescription(MapName name) {
  // The key of this description is spelled differently from the enumerator, so it can't be built
  // from NameOf.
  if (name == MapName::Balearica) return translate("MapDescription_Balerica");
  // The small map borrows the description of Ionium, while GetLocalizedMapName gives it a name of
  // its own.
  return translate("MapDescription_{}", NameOf(name == MapName::IoniumSmall ? MapName::Ionium : name));
}

std::string LocalizationHelper::GetLocalizedDlcName(TolvarineDLC name) {
  return translate("DLCName_{}", GetDlcName(name));
}

std::string LocalizationHelper::GetLocalizedDlcDescription(TolvarineDLC name) {
  return translate("DLCDescription_{}", GetDlcName(name));
}

std::string LocalizationHelper::GetLocalizedDlcDescriptionHeader(TolvarineDLC name) {
  return translate("DLCDescriptionHeader_{}", GetDlcName(name));
}

std::string LocalizationHelper::GetLocalizedModuleName(Modules name) {
  return translate("Module_{}", GetModuleName(name));
}

std::string LocalizationHelper::GetLocalizedModuleShortName(Modules name) {
  return translate("Module_{}_Short", GetModuleName(name));
}

std::string LocalizationHelper::GetLocalizedPlayerType(PlayerType name) {
  return translate("LKey_{}", NameOf(name));
}

std::string LocalizationHelper::GetLocalizedPlayerName(PlayerColor playerColor) {
  return translate("PlayerName_{}", EnumsLogic::ToIndex(playerColor));
}

// Tries PlayerName_0 to PlayerName_5 in order: with 0 and 2 taken, the result is the text of
// PlayerName_1. Translated texts are compared, not keys, so taken names are only recognised in the
// current language.
std::string LocalizationHelper::GetLocalizedUnusedDefaultPlayerName(const std::vector<std::string>& takenDefaultNames) {
  for (int i = 0; i < DefaultPlayerNames; ++i) {
    auto name = translate("PlayerName_{}", i);
    if (std::ranges::find(takenDefaultNames, name) == takenDefaultNames.end()) return name;
  }
  // With all six names taken, each further call gives this same untranslated text.
  return "AI";
}

std::string LocalizationHelper::GetRoundNumber(int round) {
  return fmt::format("{} {}", translate("LKey_Round"), round);
}

std::string LocalizationHelper::GetTimeToReturn(const std::string& player, int64_t milliseconds) {
  // A negative time counts as 0, which keeps minus signs out of the clock. Parts of a second are
  // dropped.
  const int64_t seconds = std::max<int64_t>(milliseconds, 0) / 1000;
  // Minutes aren't split into hours: 125999 ms gives 125 s and 02:05, while 3600000 ms gives
  // 60:00.
  return FillText(translate("LKey_Time to return"), {player, fmt::format("{:02}:{:02}", seconds / 60, seconds % 60)});
}

std::string LocalizationHelper::GetGameModeName(GameModeType gameModeType) {
  if (gameModeType == GameModeType::SingleGame) return translate("LKey_Single Game");
  return gameModeType == GameModeType::Campaign ? translate("LKey_Campaign") : "";
}

std::string LocalizationHelper::KeyOfPersonalityName(PersonalityType personality) {
  return fmt::format("LKey_{}", keyOf(personality));
}

std::string LocalizationHelper::GetLocalizedPersonalityName(PersonalityType personality) {
  return Translate(KeyOfPersonalityName(personality));
}

// Gives one line for a specialist. For others it gathers up to three numbered texts, and a
// Mercator gets a line in front that both Mercators share.
std::vector<std::string> LocalizationHelper::GetLocalizedCardTooltip(PersonalityType personality) {
  const auto name = NameOf(personality);
  if (EnumsLogic::IsSpecialistPersonality(personality)) {
    const auto good = EnumsLogic::GetGoodTypeForSpecialistPersonality(personality);
    return {FillText(translate("LKey_Specialist"), {PictureInText(SpritesManager::GetGoodSpriteName(good, true)),
                                                    fmt::format("<prefab=Specialist_{}>", name)})};
  }
  std::vector<std::string> lines;
  if (EnumsLogic::IsMercatorPersonality(personality)) {
    // The key uses the name without its number, and the number itself, the last character of the
    // full name, fills the {0}.
    lines.push_back(FillText(translate("LKey_{}_desc_0", keyOf(personality)), {std::string(1, name.back())}));
  }
  for (int i = 0; i < 3; ++i) {
    const auto key = fmt::format("LKey_{}_desc_{}", name, i);
    // The texts must be numbered without gaps: if number 1 doesn't exist, number 2 isn't reached.
    // No text at number 0 leaves a Mercator with the shared line and others with an empty list.
    if (!LanguageManager::KeyExists(key)) break;
    lines.push_back(Translate(key));
  }
  return lines;
}

std::string LocalizationHelper::DescribePersonality(PersonalityType personality) {
  // fmt::join refers to the temporary list of lines, which lasts until the end of this statement.
  // Storing the joined view in a variable first would leave it pointing at freed memory.
  return WithHeadline(fmt::format("<b>{}</b>", GetLocalizedPersonalityName(personality)),
                      fmt::format("{}", fmt::join(GetLocalizedCardTooltip(personality), " ")));
}

std::vector<std::string> LocalizationHelper::GetLocalizedCardTooltipForMultiplePersonalities(
    const std::vector<PersonalityType>& personalities, const RulesDataContainer& rules) {
  std::vector<std::string> names;
  for (const auto personality : personalities) names.push_back(GetLocalizedPersonalityName(personality));
  std::vector<std::string> lines = {FillText(translate("LKey_DoublePersonality"), names)};
  if (rules.ruleVariantTeamPlay == RuleVariantTeamPlay::Enabled) lines.push_back(translate("LKey_Partner"));
  return lines;
}

// Looks for the most specific text first: the hint for action 1 of the Prefect, then a text of the
// slot, then the description with the same number. The last key is used without checking that it
// exists.
std::string LocalizationHelper::GetLocalizedMessageForChooseAction(PersonalityType personality, int actionIndex) {
  if (personality == PersonalityType::Prefect && actionIndex == 1) return translate("LKey_PrefectCoinHint");
  const auto key = fmt::format("LKey_{}_slot_desc_{}", NameOf(personality), actionIndex);
  if (LanguageManager::KeyExists(key)) return Translate(key);
  return translate("LKey_{}_desc_{}", NameOf(personality), actionIndex);
}

std::string LocalizationHelper::GetCardsGroupName(CardsGroup cardsGroup) {
  return cardsGroup == CardsGroup::Invalid ? "" : translate("LKey_{}", NameOf(cardsGroup));
}

std::string LocalizationHelper::GetLocalizedGroupScoringName(ScoringType scoring) {
  return translate("LKey_{}", NameOf(scoring));
}

std::string LocalizationHelper::GetScoringCardDescription(ScoringType scoring, PersonalityType personality,
                                                          const RulesDataContainer& rules) {
  // Minerva's text depends on the personality, which is ignored for other sources of points.
  if (scoring == ScoringType::Minerva) return translate("LKey_Minerva_{}_Desc", NameOf(personality));
  const std::string description = translate("LKey_{}_Desc", keyOf(scoring, rules));
  // Mercurius keeps his usual text in games with salt and gets a second line below it.
  const bool leavesOutSalt =
      scoring == ScoringType::Mercurius && rules.ruleVariantSaltGood == RuleVariantSaltGood::Enabled;
  return leavesOutSalt ? description + "\n" + translate("LKey_Mercurius_Salt") : description;
}

std::string LocalizationHelper::GetScoringMultiplierTooltip(ScoringType scoring, PersonalityType personality,
                                                            const RulesDataContainer& rules) {
  // Unlike the key of the description, this one holds the personality alone, without Minerva.
  if (scoring == ScoringType::Minerva) return translate("LKey_{}_Tooltip", NameOf(personality));
  return translate("LKey_{}_Tooltip", keyOf(scoring, rules));
}

std::string LocalizationHelper::GetCardDescription(PersonalityType personality) {
  return translate("LKey_{}_desc_0", NameOf(personality));
}

std::string LocalizationHelper::GetLocalizedLogForChooseAction(PersonalityType personality, int actionIndex) {
  return translate("LKey_Log_Option_{}_{}", NameOf(personality), actionIndex);
}

std::string LocalizationHelper::GetLocalizedForumTileName(ForumTileType tile) {
  return translate("LKey_{}", NameOf(tile));
}

std::string LocalizationHelper::GetForumTileDescription(ForumTileType tile) {
  return translate("LKey_{}_desc_0", NameOf(tile));
}

std::string LocalizationHelper::GetForumTilePlayabilityDescription(ForumTilePlayability playability) {
  return translate("LKey_{}_desc_0", NameOf(playability));
}

std::string LocalizationHelper::GetForumTileRelatedDescription(PersonalityType personality) {
  if (personality == PersonalityType::NoType) return translate("LKey_Tile Not Related");
  // Both Mercators lead to one text, since keyOf drops their number.
  return translate("LKey_Tile Related {}", keyOf(personality));
}

std::vector<std::string> LocalizationHelper::GetLocalizedForumTileTooltip(ForumTileType tile,
                                                                          const RulesDataContainer& rules,
                                                                          PersonalityType personality) {
  std::vector<std::string> lines;
  if (personality != PersonalityType::NoType) {
    lines.push_back(FillText(translate("LKey_WhenPlaying"), {GetLocalizedPersonalityName(personality)}) + " ");
  }
  // Without a tile, the result is the introduction alone, or an empty list if the personality is
  // missing too.
  if (tile == ForumTileType::NoType) return lines;
  // Both conditions are needed: ClaudiusPompeius with a fish market reads
  // LKey_Fishmarket_ClaudiusPompeius, without one LKey_ClaudiusPompeius_desc_0.
  const bool meetsFish = EnumsLogic::IsAnyFishMarketEnabled(rules.ruleVariantFishMarket) &&
                         HasTileAlternativeDescriptionWhenFishMarketActive(tile);
  const auto name = NameOf(tile);
  const auto key = meetsFish ? fmt::format("LKey_Fishmarket_{}", name) : fmt::format("LKey_{}_desc_0", name);
  if (LanguageManager::KeyExists(key)) lines.push_back(Translate(key));
  return lines;
}

std::string LocalizationHelper::GetGoodsList(const std::vector<GoodTypeWithQuantity>& goods) {
  std::vector<std::string> list;
  for (const auto& good : goods) {
    if (good.Quantity == 0) continue;
    // The icon depends on the type alone: three fish show the picture of a single one, because
    // this overload assumes a quantity of 1.
    list.push_back(
        fmt::format("{} {}", good.Quantity, PictureInText(SpritesManager::GetGoodSpriteName(good.GoodType, true))));
  }
  return Enumerate(list);
}

std::string LocalizationHelper::GetLocalizedStringsWithFormat(std::string_view basicKey,
                                                              const std::vector<std::string_view>& paramKeys) {
  std::vector<std::string> texts;
  for (const auto key : paramKeys) texts.push_back(Translate(key));
  return GetLocalizedStringWithFormatParams(basicKey, texts);
}

std::string LocalizationHelper::GetLocalizedTextWithHyphen(std::string_view key1, std::string_view key2) {
  return GetLocalizedStringsWithFormat("LKey_Hyphen", {key1, key2});
}

std::string LocalizationHelper::GetSubsetInSetCountText(int subsetCount, int setCount) {
  return FillText(translate("LKey_NumberSlashNumber"), {std::to_string(subsetCount), std::to_string(setCount)});
}

std::string LocalizationHelper::GetClickAnywhereTooltip(bool usesGamepad, bool usesFingers) {
  // The platform comes first, so a gamepad on a mobile device doesn't change the text. Elsewhere
  // the gamepad counts before fingers.
  if (PlatformVerifier::IsMobilePlatform()) return translate("LKey_TapToProceed");
  if (usesGamepad) return translate("LKey_PressAnyButtonToProceed");
  return usesFingers ? translate("LKey_TapToProceed") : translate("LKey_ClickToProceed");
}

}  // namespace game
