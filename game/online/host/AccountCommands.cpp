#include "game/online/host/AccountCommands.h"

#include <fmt/format.h>

#include <stdexcept>

#include "game/online/server/accounts/AccountRules.h"
#include "game/online/server/accounts/AccountTable.h"
#include "game/online/server/developers/Developers.h"

namespace game::online {

namespace {

std::unique_ptr<Database> openAccounts(const Host::Settings& settings) {
  if (settings.Database.empty() && !std::filesystem::exists(Host::DatabaseIn(settings.Folder)))
    throw std::runtime_error(fmt::format("There are no accounts in {}", settings.Folder.string()));
  return Host::OpenDatabase(settings);
}

[[noreturn]] void refuse(const std::string& name) {
  throw std::runtime_error(fmt::format("There is no account of {}.", name));
}

}  // namespace

void ResetPassword(const Host::Settings& settings, const std::string& name, const std::string& password) {
  if (!IsPasswordSound(password)) throw std::runtime_error("A password has 6 to 100 characters. Nothing has changed.");
  const auto database = openAccounts(settings);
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
  refuse(name);
}

void SetDeveloper(const Host::Settings& settings, const std::string& name, bool isDeveloper) {
  const auto changed = openAccounts(settings)->Write(isDeveloper ? AppointDeveloper(name) : DismissDeveloper(name));
  if (changed == 0) refuse(name);
}

}  // namespace game::online
