#include "game/online/server/accounts/Names.h"

#include <unicode/uchar.h>
#include <unicode/unistr.h>
#include <unicode/uscript.h>
#include <unicode/uspoof.h>

#include <algorithm>
#include <array>
#include <iterator>

namespace game::online {

namespace {

/// The database holds the numbers: those of AccountKey, and this. Smaller ones are of older servers, which knew only
/// capital and small letters.
constexpr int64_t FirstKind = 10;
constexpr const char* ForgetFormer = "DELETE FROM names WHERE account = $1 AND kind < 10";

constexpr const char* Release = "DELETE FROM names WHERE account = $1 AND kind = $2";
constexpr const char* Take = "INSERT INTO names (account, kind, name) VALUES ($1, $2, $3) ON CONFLICT DO NOTHING";
constexpr const char* FindOthers =
    "SELECT kind FROM names WHERE account <> $1 AND (kind = 11 AND name IN ($2, $3) OR kind = 13 AND name IN ($4, $5)) "
    "UNION ALL SELECT 12 FROM accounts WHERE id <> $1 AND email = $6 ORDER BY 1";
constexpr const char* FindUnlisted =
    "SELECT id, coalesce(username, ''), coalesce(display_name, username, '') FROM accounts "
    "WHERE NOT EXISTS (SELECT 1 FROM names WHERE account = id AND kind > 10) ORDER BY created";

/// The game's fonts have no others: two names of empty boxes would look the same.
constexpr UScriptCode Scripts[] = {USCRIPT_COMMON, USCRIPT_INHERITED, USCRIPT_LATIN,    USCRIPT_GREEK, USCRIPT_CYRILLIC,
                                   USCRIPT_HAN,    USCRIPT_HIRAGANA,  USCRIPT_KATAKANA, USCRIPT_HANGUL};
constexpr std::u32string_view Signs = U"-'’._·・";
/// Accents above each other.
constexpr int MostMarks = 3;

icu::UnicodeString TextOf(std::string_view name) {
  return icu::UnicodeString::fromUTF8({name.data(), static_cast<int32_t>(name.size())});
}

bool IsLetter(UChar32 letter) {
  UErrorCode error = U_ZERO_ERROR;
  return (u_isalpha(letter) || u_isdigit(letter)) && std::ranges::count(Scripts, uscript_getScript(letter, &error)) > 0;
}

bool IsMark(UChar32 letter) {
  return (U_GET_GC_MASK(letter) & U_GC_M_MASK) != 0;
}

/// The same for all texts that look alike.
std::string LookOf(const icu::UnicodeString& text) {
  static const auto* const checker = [] {
    UErrorCode error = U_ZERO_ERROR;
    return uspoof_open(&error);
  }();
  icu::UnicodeString visible;
  for (int32_t i = 0; i < text.length(); i = text.moveIndex32(i, 1)) {
    const auto letter = text.char32At(i);
    const bool isBlank = u_isUWhiteSpace(letter) || u_isISOControl(letter);
    const bool isSecondBlank = isBlank && (visible.isEmpty() || visible.endsWith(u' '));
    if (isSecondBlank || u_hasBinaryProperty(letter, UCHAR_DEFAULT_IGNORABLE_CODE_POINT)) continue;
    visible.append(isBlank ? u' ' : letter);
  }
  visible.trim();
  icu::UnicodeString look;
  UErrorCode error = U_ZERO_ERROR;
  uspoof_getSkeletonUnicodeString(checker, 0, visible, look, &error);
  std::string key;
  return look.toUTF8String(key);
}

/// Some letters look alike only as they are written, as a capital I and a small l. No other key begins with a blank.
std::array<std::string, 2> KeysOf(std::string_view name) {
  return {NameKey(name), " " + LookOf(TextOf(name))};
}

int64_t NumberOf(AccountKey kind) {
  return FirstKind + static_cast<int64_t>(kind);
}

std::vector<Statement> TakeStatements(const std::string& userId, AccountKey kind, const std::string& name) {
  std::vector<Statement> statements;
  if (name.empty()) return statements;
  for (const auto& key : KeysOf(name)) statements.push_back({Take, {userId, NumberOf(kind), key}});
  return statements;
}

}  // namespace

bool IsName(std::string_view text) {
  const auto name = TextOf(text);
  bool hasLetter = false;
  bool isAfterBlank = true;
  int marks = MostMarks;
  for (int32_t i = 0; i < name.length(); i = name.moveIndex32(i, 1)) {
    const auto letter = name.char32At(i);
    if (u_hasBinaryProperty(letter, UCHAR_DEFAULT_IGNORABLE_CODE_POINT)) return false;
    if (IsMark(letter)) {
      if (++marks > MostMarks) return false;
      continue;
    }
    const bool isLetter = IsLetter(letter);
    const bool isBlank = letter == ' ';
    if (isBlank ? isAfterBlank : !isLetter && Signs.find(static_cast<char32_t>(letter)) == Signs.npos) return false;
    marks = isLetter ? 0 : MostMarks;
    hasLetter |= isLetter;
    isAfterBlank = isBlank;
  }
  return hasLetter && !isAfterBlank;
}

std::string NameKey(std::string_view name) {
  return LookOf(TextOf(name).foldCase());
}

std::vector<Statement> TakeName(const std::string& userId, AccountKey kind, const std::string& name) {
  std::vector<Statement> statements = {{Release, {userId, NumberOf(kind)}}};
  for (auto& take : TakeStatements(userId, kind, name)) {
    take.MustChange = true;
    statements.push_back(std::move(take));
  }
  return statements;
}

Statement FindTaken(const std::string& userId, const std::string& username, const std::string& email,
                    const std::string& displayName) {
  const auto own = KeysOf(username);
  const auto shown = KeysOf(displayName);
  return {FindOthers, {userId, own[0], own[1], shown[0], shown[1], email}};
}

std::optional<AccountKey> TakenOf(const Rows& taken) {
  if (taken.empty()) return {};
  return static_cast<AccountKey>(std::get<int64_t>(taken[0][0]) - FirstKind);
}

Statement FindUnlistedNames() {
  return {FindUnlisted, {}};
}

std::vector<Statement> ListNames(std::span<const Row> unlisted) {
  std::vector<Statement> statements;
  for (const auto& row : unlisted) {
    statements.push_back({ForgetFormer, {row[0]}});
    for (const auto& [kind, column] : {std::pair(AccountKey::Username, 1), std::pair(AccountKey::DisplayName, 2)}) {
      std::ranges::move(
          TakeStatements(std::get<std::string>(row[0]), kind, std::get<std::string>(row[static_cast<size_t>(column)])),
          std::back_inserter(statements));
    }
  }
  return statements;
}

}  // namespace game::online
