#include "game/online/host/ResetPassword.h"

#include <fmt/format.h>

#include <stdexcept>

#include "game/online/server/accounts/AccountRules.h"
#include "game/online/server/accounts/AccountTable.h"

namespace game::online {

void ResetPassword(const Host::Settings& settings, const std::string& name, const std::string& password) {
  if (!IsPasswordSound(password)) throw std::runtime_error("A password has 6 to 100 characters. Nothing has changed.");
  if (settings.Database.empty() && !std::filesystem::exists(Host::DatabaseIn(settings.Folder)))
    throw std::runtime_error(fmt::format("There are no accounts in {}", settings.Folder.string()));
  const auto database = Host::OpenDatabase(settings);
  for (const auto key : {AccountKey::Username, AccountKey::Email}) {
    const auto found = database->Read(FindAccount(key, name));
    if (found.empty()) continue;
    database->Write({"BEGIN", {}});
    for (const auto& statement : SetPassword(AccountOf(found[0]).UserId, Passwords::HashNow(password))) {
      database->Write(statement);
    }
    database->Write({"COMMIT", {}});
    return;
  }
  throw std::runtime_error(fmt::format("There is no account of {}.", name));
}

}  // namespace game::online
