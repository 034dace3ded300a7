#include "game/online/server/accounts/Names.h"

#include <unicode/idna.h>
#include <unicode/normalizer2.h>
#include <unicode/uchar.h>
#include <unicode/uniset.h>
#include <unicode/unistr.h>
#include <unicode/uscript.h>
#include <unicode/uspoof.h>

#include <algorithm>
#include <array>

namespace game::online {

namespace {

/// The kinds of rows in the table `names`: keys of usernames and display names, and keys of the mailboxes that e-mail
/// addresses reach. SQL statements contain these numbers.
enum class Kind : int64_t { Name = 20, Mailbox = 21 };

constexpr const char* ReleaseNames = "DELETE FROM names WHERE account = $1 AND kind = 20";
/// Enters a name for an account. Changes no row if another account has the name.
constexpr const char* Take =
    "INSERT INTO names (account, kind, name) VALUES ($1, $2, $3) "
    "ON CONFLICT (kind, name) DO UPDATE SET account = excluded.account WHERE names.account = excluded.account";
/// Finds the first of several names and addresses that an account already has. The selected number is an AccountKey.
constexpr const char* FindFirstTaken =
    "SELECT CASE WHEN kind = 21 THEN 3 WHEN name IN ($1, $2) THEN 1 ELSE 2 END FROM names "
    "WHERE kind = 20 AND name IN ($1, $2, $3, $4) OR kind = 21 AND name = $5 ORDER BY 1 LIMIT 1";

/// The scripts that the game's fonts contain. Names in any other script would look like rows of empty boxes.
constexpr UScriptCode Scripts[] = {USCRIPT_COMMON, USCRIPT_INHERITED, USCRIPT_LATIN,    USCRIPT_GREEK, USCRIPT_CYRILLIC,
                                   USCRIPT_HAN,    USCRIPT_HIRAGANA,  USCRIPT_KATAKANA, USCRIPT_HANGUL};
constexpr std::u32string_view Signs = U"-'’._·・";
/// The highest number of letters in a new name. A longer name would cover what stands beside it in the chat.
constexpr int32_t LongestNewName = 40;

/// The domains of a mail provider that ignores dots in the part of an address before the "@".
constexpr std::string_view DotlessServers[] = {"@gmail.com", "@googlemail.com"};

icu::UnicodeString textOf(std::string_view name) {
  return icu::UnicodeString::fromUTF8({name.data(), static_cast<int32_t>(name.size())});
}

/// Whether a character is a digit or a letter that is in common use. Rare letters are left out because many look
/// exactly like a common one.
bool belongsToWord(UChar32 letter) {
  UErrorCode error = U_ZERO_ERROR;
  static const auto& usual = *uspoof_getRecommendedUnicodeSet(&error);
  return (u_isalpha(letter) || u_isdigit(letter)) && usual.contains(letter) &&
         std::ranges::count(Scripts, uscript_getScript(letter, &error)) > 0;
}

/// Returns a text that is the same for all texts that look alike.
std::string lookOf(const icu::UnicodeString& text) {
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

/// Returns a domain in the ASCII form in which mail servers look it up, such as "example.com" for "ｅxample.com".
/// Returns an empty text for a domain that can't exist because it is too long, or has invisible or other unusual
/// letters.
std::string asciiDomain(const std::string& domain) {
  // Longer domains aren't converted, because that takes very long.
  constexpr size_t LongestDomain = 1'000;
  if (domain.size() > LongestDomain) return {};
  UErrorCode error = U_ZERO_ERROR;
  static const auto* const idna =
      icu::IDNA::createUTS46Instance(UIDNA_NONTRANSITIONAL_TO_ASCII | UIDNA_CHECK_CONTEXTJ, error);
  std::string ascii;
  icu::StringByteSink<std::string> sink(&ascii);
  icu::IDNAInfo info;
  idna->nameToASCII_UTF8(domain, sink, info, error);
  if ((info.getErrors() & (UIDNA_ERROR_DISALLOWED | UIDNA_ERROR_CONTEXTJ)) != 0) return {};
  return info.hasErrors() ? domain : ascii;
}

/// Returns the two keys by which a name is compared with others. The first is the same for capital and small letters.
/// The second distinguishes them, because some letters look alike only in one form, such as a capital I and a small l.
/// It begins with a space, so that it never equals the first key of another name.
std::array<std::string, 2> keysOf(std::string_view name) {
  return {NameKey(name), " " + lookOf(textOf(name))};
}

Statement takeStatement(const std::string& userId, Kind kind, const std::string& key) {
  return {Take, {userId, static_cast<int64_t>(kind), key}, true, FurtherRows::Names};
}

}  // namespace

bool IsName(std::string_view text) {
  // Joins letters with accents that follow them as characters of their own.
  UErrorCode error = U_ZERO_ERROR;
  const auto name = icu::Normalizer2::getNFCInstance(error)->normalize(textOf(text), error);
  bool hasLetter = false;
  bool isAfterBlank = true;
  for (int32_t i = 0; i < name.length(); i = name.moveIndex32(i, 1)) {
    const auto letter = name.char32At(i);
    const bool isLetter = belongsToWord(letter);
    const bool isBlank = letter == ' ';
    if (isBlank ? isAfterBlank : !isLetter && Signs.find(static_cast<char32_t>(letter)) == Signs.npos) return false;
    hasLetter |= isLetter;
    isAfterBlank = isBlank;
  }
  return hasLetter && !isAfterBlank && name.countChar32() <= LongestNewName;
}

std::string NameKey(std::string_view name) {
  return lookOf(textOf(name).foldCase());
}

std::string MailboxKey(const std::string& email) {
  const auto address = Lower(email);
  const auto at = std::min(address.find('@'), address.size());
  auto owner = address.substr(0, std::min(at, address.find('+', 1)));
  const auto server = "@" + asciiDomain(address.substr(std::min(at + 1, address.size())));
  if (std::ranges::count(DotlessServers, server) == 0) return owner + server;
  std::erase(owner, '.');
  return owner.append(DotlessServers[0]);
}

std::vector<Statement> TakeNames(const std::string& userId, const std::vector<std::string>& names) {
  std::vector<Statement> statements = {{ReleaseNames, {userId}, false, FurtherRows::Names}};
  for (const auto& name : names) {
    if (name.empty()) continue;
    for (const auto& key : keysOf(name)) statements.push_back(takeStatement(userId, Kind::Name, key));
  }
  return statements;
}

Statement TakeMailbox(const std::string& userId, const std::string& email) {
  return takeStatement(userId, Kind::Mailbox, MailboxKey(email));
}

Statement FindTaken(const std::string& username, const std::string& displayName, const std::string& email) {
  const auto own = keysOf(username);
  const auto shown = keysOf(displayName);
  return {FindFirstTaken, {own[0], own[1], shown[0], shown[1], MailboxKey(email)}};
}

std::optional<AccountKey> TakenOf(const Rows& taken) {
  if (taken.empty()) return {};
  return static_cast<AccountKey>(std::get<int64_t>(taken[0][0]));
}

}  // namespace game::online
