#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "game/foundation/JsonDictionary.h"
#include "game/services/platform/PlatformVerifier.h"

namespace game {

enum class ScreenSizeType : int32_t;

/// A chapter, a section or a paragraph of the rulebook, with all that stands below it. Texts are given as keys for
/// LanguageManager.
struct RulebookCategory {
  enum class DescriptionType : int32_t { Regular, Story };
  enum class AssetType : int32_t { Graphic, Prefab };
  /// A table of cards that the reader may open.
  enum class CardsType : int32_t {
    Invalid,
    Base,
    Venus,
    VenusTeamplay,
    StartBase,
    StartVenus,
    StartVenusTeamplay,
    InDeckBase,
    InDeckVenus,
    InDeckVenusTeamplay,
  };

  /// The heading; empty for a paragraph without one.
  std::string TitleLocalizationKey;
  std::string DescriptionLocalizationKey;
  DescriptionType CategoryDescriptionType = DescriptionType::Regular;
  /// The name of a picture or a template that is shown beside the text.
  std::string AssetName;
  AssetType CategoryAssetType = AssetType::Graphic;
  /// The least width of the picture, and the preferred one, in units of the canvas. 0 sets no width.
  int32_t AssetWidth = 0;
  int32_t AssetPreferredWidth = 0;
  std::vector<RulebookCategory> Subcategories;
  /// The titles of other categories, to which links are shown.
  std::vector<std::string> CategoryReferences;
  /// The platforms and screens on which the category is shown. An empty list stands for all.
  std::vector<PlatformType> Platforms;
  std::vector<ScreenSizeType> Screens;
  /// The content pack that the category is about, as a number of TolvarineDLC. 0 for none.
  int32_t Module = 0;
  CardsType CategoryCardsType = CardsType::Invalid;

  RulebookCategory() = default;
  explicit RulebookCategory(const JsonDictionary& dictionary);
  JsonDictionary toDict() const;

  /// Finds the category with a title, among this category and all categories below it. Returns null if there is none,
  /// or if the title is empty.
  const RulebookCategory* GetCategoryWithTitleKey(std::string_view titleKey) const;

  /// Searches the sections of all chapters for a title. To be called for the root of the rulebook. Returns null if
  /// there is none.
  const RulebookCategory* FindSection(std::string_view titleKey) const;

  bool DisplayOnPlatform(PlatformType platform) const;
  bool DisplayOnCurrentPlatform() const { return DisplayOnPlatform(PlatformVerifier::CurrentPlatformType()); }
  bool DisplayOnScreen(ScreenSizeType screen) const;
};

/// The whole rulebook in the structure of its file.
struct RulebookCategoryCollection {
  std::vector<RulebookCategory> Categories;

  RulebookCategoryCollection() = default;
  explicit RulebookCategoryCollection(const JsonDictionary& dictionary);
  JsonDictionary toDict() const;
};

/// Reads the rulebook. Returns a root without a title, whose subcategories are the chapters.
RulebookCategory ReadRulebook();

}  // namespace game
