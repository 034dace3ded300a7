#include "game/online/host/ResetPassword.h"

#include <fmt/format.h>

#include <stdexcept>

#include "game/online/host/Host.h"
#include "game/online/server/accounts/AccountRules.h"
#include "game/online/server/accounts/AccountTable.h"
#include "game/online/server/storage/SqliteDatabase.h"

namespace game::online {

void ResetPassword(const std::filesystem::path& folder, const std::string& name, const std::string& password) {
  if (!IsPasswordSound(password)) throw std::runtime_error("A password has 6 to 100 characters. Nothing has changed.");
  const auto file = Host::DatabaseIn(folder);
  if (!std::filesystem::exists(file))
    throw std::runtime_error(fmt::format("There are no accounts in {}", folder.string()));
  SqliteDatabase database(file);
  for (const auto key : {AccountKey::Username, AccountKey::Email}) {
    const auto found = database.Read(FindAccount(key, name));
    if (found.empty()) continue;
    database.Write({"BEGIN IMMEDIATE", {}});
    for (const auto& statement : SetPassword(AccountOf(found[0]).UserId, Passwords::HashNow(password))) {
      database.Write(statement);
    }
    database.Write({"COMMIT", {}});
    return;
  }
  throw std::runtime_error(fmt::format("There is no account of {}.", name));
}

}  // namespace game::online
