#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "game/foundation/JsonDictionary.h"
#include "game/services/platform/PlatformVerifier.h"

namespace game {

enum class ScreenSizeType : int32_t;

/// A chapter, a section or a paragraph of the rulebook, with all that stands below it. Texts are keys.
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

  /// Empty for a paragraph without a heading.
  std::string TitleLocalizationKey;
  std::string DescriptionLocalizationKey;
  DescriptionType CategoryDescriptionType = DescriptionType::Regular;
  /// A picture or a template beside the text, and the widths that it asks for. 0 leaves them open.
  std::string AssetName;
  AssetType CategoryAssetType = AssetType::Graphic;
  int32_t AssetWidth = 0;
  int32_t AssetPreferredWidth = 0;
  std::vector<RulebookCategory> Subcategories;
  /// Titles of other categories.
  std::vector<std::string> CategoryReferences;
  /// Where it is shown. An empty list stands for everywhere.
  std::vector<PlatformType> Platforms;
  std::vector<ScreenSizeType> Screens;
  /// What players may own that it speaks of.
  int32_t Module = 0;
  CardsType CategoryCardsType = CardsType::Invalid;

  RulebookCategory() = default;
  explicit RulebookCategory(const JsonDictionary& dictionary);
  JsonDictionary toDict() const;

  /// This one or the first below it, depth first. None for an empty title.
  const RulebookCategory* GetCategoryWithTitleKey(std::string_view titleKey) const;

  /// Of the whole book: the section of any chapter with that title.
  const RulebookCategory* FindSection(std::string_view titleKey) const;

  bool DisplayOnPlatform(PlatformType platform) const;
  bool DisplayOnCurrentPlatform() const { return DisplayOnPlatform(PlatformVerifier::CurrentPlatformType()); }
  bool DisplayOnScreen(ScreenSizeType screen) const;
};

/// The whole rulebook, as it stands in its file.
struct RulebookCategoryCollection {
  std::vector<RulebookCategory> Categories;

  RulebookCategoryCollection() = default;
  explicit RulebookCategoryCollection(const JsonDictionary& dictionary);
  JsonDictionary toDict() const;
};

/// The rulebook of the game, below a category without a title.
RulebookCategory ReadRulebook();

}  // namespace game
