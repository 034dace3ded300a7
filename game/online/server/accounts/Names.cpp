#include "game/online/server/accounts/Names.h"

#include <climits>
#include <clocale>
#include <cwchar>
#include <cwctype>

namespace game::online {

namespace {

constexpr const char* Release = "DELETE FROM names WHERE account = $1 AND kind = $2";
constexpr const char* Take = "INSERT INTO names (account, kind, name) VALUES ($1, $2, $3) ON CONFLICT DO NOTHING";
constexpr const char* FindUnlisted =
    "SELECT id, coalesce(username, ''), coalesce(display_name, '') FROM accounts "
    "WHERE NOT EXISTS (SELECT 1 FROM names WHERE account = id) ORDER BY created";

/// The same on every machine.
class AnyScript {
public:
  AnyScript() : before(uselocale(locale())) {}
  ~AnyScript() { uselocale(before); }
  AnyScript(const AnyScript&) = delete;

private:
  static locale_t locale() {
    static const locale_t utf8 = newlocale(LC_CTYPE_MASK, "C.UTF-8", nullptr);
    return utf8;
  }

  locale_t before;
};

Statement TakeStatement(const std::string& userId, AccountKey kind, const std::string& name) {
  return {Take, {userId, static_cast<int64_t>(kind), NameKey(name)}};
}

}  // namespace

std::string NameKey(std::string_view name) {
  const AnyScript script;
  std::string key;
  std::mbstate_t reading{};
  std::mbstate_t writing{};
  while (!name.empty()) {
    wchar_t letter = 0;
    const size_t length = std::mbrtowc(&letter, name.data(), name.size(), &reading);
    if (length == 0 || length > name.size()) return key.append(name);  // No text.
    name.remove_prefix(length);
    // Some small letters have one capital.
    char bytes[MB_LEN_MAX];
    key.append(bytes, std::wcrtomb(bytes, std::towlower(std::towupper(letter)), &writing));
  }
  return key;
}

std::vector<Statement> TakeName(const std::string& userId, AccountKey kind, const std::string& name) {
  std::vector<Statement> statements = {{Release, {userId, static_cast<int64_t>(kind)}}};
  if (name.empty()) return statements;
  statements.push_back(TakeStatement(userId, kind, name));
  statements.back().MustChange = true;
  return statements;
}

Statement FindUnlistedNames() {
  return {FindUnlisted, {}};
}

std::vector<Statement> ListNames(const Rows& unlisted) {
  std::vector<Statement> statements;
  for (const auto& row : unlisted) {
    for (const auto& [kind, column] : {std::pair(AccountKey::Username, 1), std::pair(AccountKey::DisplayName, 2)}) {
      const auto& name = std::get<std::string>(row[column]);
      if (!name.empty()) statements.push_back(TakeStatement(std::get<std::string>(row[0]), kind, name));
    }
  }
  return statements;
}

}  // namespace game::online
