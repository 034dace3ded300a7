/*
 * Finds texts by key in a table that is read at the first use and then kept, with the list of
 * supported languages, in one static object. A lookup first brings the key into the form of the
 * table, falls back to the key without the platform's suffix, and then picks the column by the
 * English name of the user's language. Reload replaces the table and raises the same event as a
 * change of language, so listeners need only one subscription.
 */
#include "game/services/texts/LanguageManager.h"

#include <fmt/format.h>

#include <algorithm>

#include "engine/storage/Assets.h"
#include "game/foundation/DebugLogger_core.h"
#include "game/foundation/GlobalPrefs_core.h"
#include "game/services/texts/LocalizationTable.h"
#include "game/services/web/LocalizationDownloader.h"

namespace game {

namespace {

constexpr std::string_view TableAsset = "texts/Localization.csv";
constexpr std::string_view LanguagesAsset = "configuration/SupportedLanguages.txt";

struct LanguageNames {
  Language Value;
  std::string_view English;
  std::string_view Native;
};

constexpr LanguageNames Names[] = {
    {Language::English, "English", "English"},
    {Language::Polish, "Polish", "Polski"},
    {Language::French, "French", "Français"},
    {Language::German, "German", "Deutsch"},
    {Language::Dutch, "Dutch", "Nederlands"},
    {Language::Russian, "Russian", "Русский"},
    {Language::Portuguese, "Portuguese", "Português"},
    {Language::Italian, "Italian", "Italiano"},
    {Language::Spanish, "Spanish", "Español"},
    {Language::Finnish, "Finnish", "Suomi"},
    {Language::Japanese, "Japanese", "日本語"},
    {Language::Korean, "Korean", "한국어"},
    {Language::ChineseSimplified, "Chinese-Simplified", "简体中文"},
    {Language::ChineseTraditional, "Chinese-Traditional", "繁體中文"},
};

// Several platforms may share a suffix. A platform without a row here has none and uses the
// general texts.
constexpr std::pair<PlatformType, std::string_view> Suffixes[] = {
    {PlatformType::WindowsStore, "_PC"},         {PlatformType::Steam, "_PC"},  {PlatformType::MacAppStore, "_PC"},
    {PlatformType::NintendoSwitch, "_Nintendo"}, {PlatformType::Xbox, "_Xbox"},
};

constexpr std::pair<LocalizationKeyType, std::string_view> Prefixes[] = {{LocalizationKeyType::Beta, "LKey_"}};

// Returns null, after a warning, for a value without a row, so callers have to check the result.
const LanguageNames* namesOf(Language language) {
  const auto* found = std::ranges::find(Names, language, &LanguageNames::Value);
  if (found != std::end(Names)) return found;
  DebugLogger_core::LogWarning(fmt::format("There is no language {}", static_cast<int>(language)));
  return nullptr;
}

LocalizationTable readTable() {
  LocalizationTable table(engine::ReadAsset(TableAsset).value_or(""));
  if (table.LanguageCount() == 0) DebugLogger_core::LogError(fmt::format("{} holds no texts", TableAsset));
  LocalizationTable downloaded(LocalizationDownloader::GetLocalizationFileBytes());
  // The downloaded table has to be strictly newer: if both have version 7, the program's own is
  // kept. A table without a version counts as 0.
  return downloaded.Version() > table.Version() ? std::move(downloaded) : std::move(table);
}

std::vector<Language> readLanguages() {
  const auto text = engine::ReadAsset(LanguagesAsset);
  if (!text) DebugLogger_core::LogError(fmt::format("{} is missing: no language can be chosen", LanguagesAsset));
  std::vector<Language> languages;
  std::string_view rest = text ? *text : std::string_view();
  while (!rest.empty()) {
    const auto end = std::min(rest.find_first_of("\r\n"), rest.size());
    const auto line = rest.substr(0, end);
    // The last line may end without a line break. The limit then keeps the removal within the
    // text: for "Polish", 6 characters are removed, not 7.
    rest.remove_prefix(std::min(end + 1, rest.size()));
    // This also skips the empty piece between the "\r" and the "\n" of one line break.
    if (line.empty()) continue;
    if (const auto language = FromName<Language>(line)) {
      languages.push_back(*language);
    } else {
      DebugLogger_core::LogError(fmt::format("{} names a language that there is not: {}", LanguagesAsset, line));
    }
  }
  return languages;
}

/// The table of texts and the list of supported languages, which are read at the first use.
struct Texts {
  // Runs while the static object in texts() is being initialized. Neither this constructor nor the
  // functions that read the members may call texts(), since entering it again at that time is
  // undefined. IsLanguageSupported does call it, but is only stored here.
  Texts() {
    auto& prefs = GlobalPrefs_core::Instance();
    prefs.IsLanguageSupported = LanguageManager::IsLanguageSupported;
    // The callback keeps `this`, so the object has to stay where it is, as the static one does.
    languageChange = prefs.OnLanguageChanged.Subscribe([this](Language) { OnChanged(); });
  }

  LocalizationTable Table = readTable();
  const std::vector<Language> Languages = readLanguages();
  engine::Event<void()> OnChanged;

private:
  // Declared after OnChanged, and therefore destroyed before the event that its callback raises.
  engine::Subscription languageChange;
};

Texts& texts() {
  static Texts texts;
  return texts;
}

/// The key of the text for this platform, or else of the text for all platforms.
std::string keyInTable(std::string_view key) {
  std::string modified = LanguageManager::GetModifiedKey(key);
  const auto suffix = LanguageManager::GetPlatformSpecificSuffix(PlatformVerifier::CurrentPlatformType());
  // GetModifiedKey has made sure that the key ends with the suffix, so cutting off its length is
  // right: on Steam, "Buy" is looked up as "LKey_Buy_PC" and, if that is missing, becomes
  // "LKey_Buy". The key must not be empty, since its modified form would be empty too and the
  // subtraction would wrap around. Both callers check this first.
  if (!suffix.empty() && !texts().Table.Has(modified)) modified.resize(modified.size() - suffix.size());
  return modified;
}

}  // namespace

std::string LanguageManager::GetLocalizedWithLangugeIndex(std::string_view key, int languageIndex) {
  if (key.empty()) return {};
  const auto& table = texts().Table;
  if (languageIndex < 0) {
    // A language that the table lacks gets index 0, so its users see the texts of the first
    // column.
    languageIndex = table.IndexOf(GetEnglishLanguageName(GlobalPrefs_core::Instance().Language()));
  }
  // The copy is needed: for an unknown key, Find returns a view of the key passed to it, which is
  // a temporary string that ends with this statement.
  return std::string(table.Find(keyInTable(key), languageIndex));
}

bool LanguageManager::KeyExists(std::string_view key) {
  return !key.empty() && texts().Table.Has(keyInTable(key));
}

int LanguageManager::LaguagesCount() {
  return texts().Table.LanguageCount();
}

// Prefix and suffix are added only where they are missing, so "Buy" and "LKey_Buy" lead to the
// same row. On a platform without a suffix, one meant for another platform is removed instead:
// "Buy_PC" becomes "LKey_Buy".
std::string LanguageManager::GetModifiedKey(std::string_view key) {
  if (key.empty()) return {};
  const auto prefix = GetPrefixForType(CurrentLocalizationType);
  std::string modified(key.starts_with(prefix) ? "" : prefix);
  modified += key;
  const auto suffix = GetPlatformSpecificSuffix(PlatformVerifier::CurrentPlatformType());
  if (suffix.empty()) {
    // RemoveAnySuffix returns a view of the beginning of `modified`, so its length is all that is
    // needed to shorten the string in place.
    modified.resize(RemoveAnySuffix(modified).size());
  } else if (!modified.ends_with(suffix)) {
    modified += suffix;
  }
  return modified;
}

std::string_view LanguageManager::GetPrefixForType(LocalizationKeyType keyType) {
  const auto* found = std::ranges::find(Prefixes, keyType, [](const auto& entry) { return entry.first; });
  return found == std::end(Prefixes) ? std::string_view() : found->second;
}

std::string_view LanguageManager::RemoveAnyPrefix(std::string_view text) {
  for (const auto& [type, prefix] : Prefixes) {
    if (text.starts_with(prefix)) text.remove_prefix(prefix.size());
  }
  return text;
}

std::string_view LanguageManager::GetPlatformSpecificSuffix(PlatformType platformType) {
  const auto* found = std::ranges::find(Suffixes, platformType, [](const auto& entry) { return entry.first; });
  return found == std::end(Suffixes) ? std::string_view() : found->second;
}

// The result is a view of the same characters as `text` and is valid only as long as they are.
std::string_view LanguageManager::RemoveAnySuffix(std::string_view text) {
  for (const auto& [platform, suffix] : Suffixes) {
    if (text.ends_with(suffix)) text.remove_suffix(suffix.size());
  }
  return text;
}

std::string_view LanguageManager::GetEnglishLanguageName(Language language) {
  const auto* names = namesOf(language);
  return names ? names->English : std::string_view();
}

std::string_view LanguageManager::GetLanguageNativeName(Language language) {
  const auto* names = namesOf(language);
  return names ? names->Native : std::string_view();
}

// The name has to match exactly, including case and hyphen: "Chinese-Simplified" is found,
// "chinese simplified" gives NoLanguage.
Language LanguageManager::GetLanguageFromEngilshName(std::string_view languageEnglishName) {
  const auto* found = std::ranges::find(Names, languageEnglishName, &LanguageNames::English);
  return found == std::end(Names) ? Language::NoLanguage : found->Value;
}

// The reference stays valid across Reload, which replaces only the table and doesn't read the list
// again.
const std::vector<Language>& LanguageManager::GetSupportedLangugages() {
  return texts().Languages;
}

bool LanguageManager::IsLanguageSupported(Language language) {
  return std::ranges::find(GetSupportedLangugages(), language) != GetSupportedLangugages().end();
}

// The table is replaced before the event is raised, so that listeners who fetch their texts again
// get the new ones.
void LanguageManager::Reload() {
  texts().Table = readTable();
  texts().OnChanged();
}

engine::Event<void()>& LanguageManager::OnTextsChanged() {
  return texts().OnChanged;
}

// Every capital from A to Z starts a new word, so "PCGame" gives "P", "C", "Game". Other letters,
// such as accented capitals, don't split.
std::vector<std::string> LanguageManager::SplitCamelCase(std::string_view source) {
  // The list starts with one empty word that takes the first letter. An empty source therefore
  // gives one empty word, not an empty list.
  std::vector<std::string> words(1);
  for (const char letter : source) {
    const bool isCapital = letter >= 'A' && letter <= 'Z';
    if (isCapital && !words.back().empty()) words.emplace_back();
    words.back() += letter;
  }
  return words;
}

}  // namespace game
