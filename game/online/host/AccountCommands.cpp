#include "game/online/host/AccountCommands.h"

#include <fmt/chrono.h>

#include <chrono>
#include <stdexcept>
#include <thread>

#include "engine/storage/Printable.h"
#include "game/foundation/AbusiveBehaviour.h"
#include "game/online/host/Passwords.h"
#include "game/online/server/accounts/AccountRules.h"
#include "game/online/server/accounts/AccountTable.h"
#include "game/online/server/developers/Developers.h"
#include "game/online/server/friends/ReportTable.h"
#include "game/online/server/removals/Removals.h"
#include "game/online/server/rooms/RoomTable.h"

namespace game::online {

using engine::Printable;

namespace {

std::unique_ptr<Database> openAccounts(const Host::Settings& settings) {
  if (settings.Database.empty() && !std::filesystem::exists(Host::DatabaseIn(settings.Folder)))
    throw std::runtime_error(fmt::format("There are no accounts in {}", settings.Folder.string()));
  return Host::OpenDatabase(settings);
}

[[noreturn]] void refuse(const std::string& name) {
  throw std::runtime_error(fmt::format("There is no account of {}.", name));
}

/// By his user name or e-mail address.
Account find(Database& database, const std::string& name) {
  for (const auto key : {AccountKey::Username, AccountKey::Email}) {
    if (const auto found = database.Read(FindAccount(key, name)); !found.empty()) return AccountOf(found[0]);
  }
  refuse(name);
}

std::string dayOf(int64_t time) {
  return fmt::format("{:%Y-%m-%d}", fmt::gmtime(static_cast<std::time_t>(time / 1000)));
}

/// Whether a server has done it.
bool remove(Database& database, const Statement& removal) {
  constexpr int MostLooks = 50;
  constexpr auto BetweenLooks = std::chrono::milliseconds(100);
  database.Write(removal);
  for (int i = 0; i < MostLooks; ++i) {
    if (database.Read(FindRemovals()).empty()) return true;
    std::this_thread::sleep_for(BetweenLooks);
  }
  return false;
}

}  // namespace

void ResetPassword(const Host::Settings& settings, const std::string& name, const std::string& password) {
  if (!IsPasswordSound(password)) throw std::runtime_error("A password has 6 to 100 characters. Nothing has changed.");
  const auto database = openAccounts(settings);
  const auto id = find(*database, name).UserId;
  database->Write({"BEGIN", {}});
  for (const auto& statement : SetPassword(id, Passwords::Hash(password))) database->Write(statement);
  database->Write({"COMMIT", {}});
}

std::string ReadReports(const Host::Settings& settings) {
  std::string text;
  for (const auto& report : ReportsOf(openAccounts(settings)->Read(FindReports()))) {
    text += fmt::format("{:%Y-%m-%d %H:%M} UTC: {} reports {}\n  {}{}\n\n",
                        fmt::gmtime(static_cast<std::time_t>(report.Time / 1000)), Printable(report.Reporter),
                        Printable(report.Reported), NamesOfBits(static_cast<AbusiveBehaviour>(report.Causes)),
                        Printable(report.Message));
  }
  return text.empty() ? "Nobody has reported anybody.\n" : text;
}

void SetDeveloper(const Host::Settings& settings, const std::string& name, bool isDeveloper) {
  const auto changed = openAccounts(settings)->Write(isDeveloper ? AppointDeveloper(name) : DismissDeveloper(name));
  if (changed == 0) refuse(name);
}

std::string ListAccounts(const Host::Settings& settings) {
  constexpr const char* All =
      "SELECT coalesce(username, ''), coalesce(email, ''), created, last_login, "
      "(SELECT count(*) FROM seats WHERE account = id) FROM accounts ORDER BY last_login DESC";
  std::string list = "last there  since       rooms  name, e-mail address\n";
  for (const auto& row : openAccounts(settings)->Read({All, {}})) {
    list +=
        fmt::format("{}  {}  {:>5}  {}, {}\n", dayOf(std::get<int64_t>(row[3])), dayOf(std::get<int64_t>(row[2])),
                    std::get<int64_t>(row[4]), Printable(std::get<std::string>(row[0])), std::get<std::string>(row[1]));
  }
  return list;
}

std::string ListRooms(const Host::Settings& settings) {
  std::string list;
  for (const auto& room : Summaries(openAccounts(settings)->Read(JoinableStatement()))) {
    auto line = fmt::format("{}  \"{}\":", room.Name,
                            Read<std::string>(room.Properties, MultiplayerConsts_core::RoomOptionsDisplayNameKey));
    for (const auto& [number, actor] : room.Actors) line += " " + actor.Nickname + (actor.Active ? "" : " (away)");
    list += Printable(std::move(line)) + "\n";
  }
  return list.empty() ? "There is no open room.\n" : list;
}

bool DeleteAccount(const Host::Settings& settings, const std::string& name) {
  const auto database = openAccounts(settings);
  return remove(*database, RemoveAccount(find(*database, name).UserId));
}

bool DeleteRoom(const Host::Settings& settings, const std::string& name) {
  const auto database = openAccounts(settings);
  if (database->Read(SummaryStatement(name)).empty())
    throw std::runtime_error(fmt::format("There is no room {}.", name));
  return remove(*database, RemoveRoom(name));
}

}  // namespace game::online
