/*
 * Reads the rulebook from JSON into a tree of categories, writes such a tree back and searches it.
 * ReadRulebook moves the chapters of the loaded collection below a root without a title, which is
 * the level that FindSection expects. The constructor and toDict have to agree on keys and on the
 * fields they leave out, or a book would change when it is written and read again.
 */
#include "game/learning/rulebook/RulebookCategory.h"

#include <algorithm>

#include "engine/storage/Assets.h"
#include "game/foundation/Enums.h"
#include "game/foundation/JsonValues.h"
#include "game/foundation/SaveDataHandler_core.h"

namespace game {

namespace {

constexpr std::string_view CategoryClass = "Dozez.Logic.RulebookCategory";

/// Reads a field. If it is missing, `value` stays the same.
template <typename T>
void read(const JsonDictionary& dictionary, std::string_view key, T& value) {
  if (dictionary.Contains(key)) value = fromString2Object<T>(dictionary.At(key));
}

template <typename T>
bool isNamedOrOpen(const std::vector<T>& list, T value) {
  return list.empty() || std::ranges::find(list, value) != list.end();
}

}  // namespace

RulebookCategory::RulebookCategory(const JsonDictionary& dictionary) {
  read(dictionary, "title", TitleLocalizationKey);
  read(dictionary, "desc", DescriptionLocalizationKey);
  read(dictionary, "descType", CategoryDescriptionType);
  read(dictionary, "asset", AssetName);
  // The other fields of the picture count only together with a name, so "asset" has to be read
  // before this test. A width without a name is ignored and stays 0.
  if (!AssetName.empty()) {
    read(dictionary, "assetType", CategoryAssetType);
    read(dictionary, "assetWidth", AssetWidth);
    read(dictionary, "assetPreferredWidth", AssetPreferredWidth);
  }
  read(dictionary, "subcategories", Subcategories);
  read(dictionary, "references", CategoryReferences);
  read(dictionary, "platformType", Platforms);
  read(dictionary, "screenSizeType", Screens);
  read(dictionary, "module", Module);
  read(dictionary, "cardsType", CategoryCardsType);
}

JsonDictionary RulebookCategory::toDict() const {
  JsonDictionary dictionary;
  AddObject(dictionary, "title", TitleLocalizationKey);
  AddObject(dictionary, "desc", DescriptionLocalizationKey);
  AddObject(dictionary, "descType", CategoryDescriptionType);
  if (!AssetName.empty()) {
    AddObject(dictionary, "asset", AssetName);
    AddObject(dictionary, "assetType", CategoryAssetType);
    // A width of 0 is left out and comes back as 0, because read() keeps the default for a missing
    // key.
    if (AssetWidth > 0) AddObject(dictionary, "assetWidth", AssetWidth);
    if (AssetPreferredWidth > 0) AddObject(dictionary, "assetPreferredWidth", AssetPreferredWidth);
  }
  AddList(dictionary, "subcategories", Subcategories);
  AddList(dictionary, "references", CategoryReferences);
  AddList(dictionary, "platformType", Platforms);
  AddList(dictionary, "screenSizeType", Screens);
  AddObject(dictionary, "module", Module);
  AddObject(dictionary, "cardsType", CategoryCardsType);
  AddObject(dictionary, ClassKey, CategoryClass);
  return dictionary;
}

const RulebookCategory* RulebookCategory::GetCategoryWithTitleKey(std::string_view titleKey) const {
  // The root has an empty title, so without this test an empty key would find the root at once.
  if (titleKey.empty()) return nullptr;
  if (TitleLocalizationKey == titleKey) return this;
  // Each subcategory is searched to its end before the next one, so the first of several equal
  // titles in reading order is found. The result points into the tree and is valid only while its
  // lists stay unchanged.
  for (const auto& category : Subcategories) {
    if (const auto* found = category.GetCategoryWithTitleKey(titleKey)) return found;
  }
  return nullptr;
}

const RulebookCategory* RulebookCategory::FindSection(std::string_view titleKey) const {
  // Only titles two levels below this category are compared. Called for a chapter, the search
  // would look at the rules below its sections instead.
  for (const RulebookCategory& chapter : Subcategories) {
    const auto section = std::ranges::find(chapter.Subcategories, titleKey, &RulebookCategory::TitleLocalizationKey);
    if (section != chapter.Subcategories.end()) return &*section;
  }
  return nullptr;
}

bool RulebookCategory::DisplayOnPlatform(PlatformType platform) const {
  return isNamedOrOpen(Platforms, platform);
}

bool RulebookCategory::DisplayOnScreen(ScreenSizeType screen) const {
  return isNamedOrOpen(Screens, screen);
}

RulebookCategoryCollection::RulebookCategoryCollection(const JsonDictionary& dictionary)
    : Categories(initList<RulebookCategory>(dictionary, "Categories")) {}

JsonDictionary RulebookCategoryCollection::toDict() const {
  JsonDictionary dictionary;
  AddList(dictionary, "Categories", Categories);
  return dictionary;
}

RulebookCategory ReadRulebook() {
  const auto text = engine::ReadAsset("texts/Rulebook.json").value_or("");
  RulebookCategory root;
  // A missing asset counts as empty text. When loading yields no book, the root is returned
  // without chapters.
  if (auto book = SaveDataHandler_core::LoadObjectFromJSONString<RulebookCategoryCollection>(text, "the rulebook")) {
    root.Subcategories = std::move(book->Categories);
  }
  return root;
}

}  // namespace game
