#include "game/online/host/AccountCommands.h"

#include <fmt/chrono.h>

#include <chrono>
#include <stdexcept>
#include <thread>
#include <utility>

#include "engine/storage/Printable.h"
#include "game/foundation/AbusiveBehaviour.h"
#include "game/online/host/Passwords.h"
#include "game/online/server/accounts/AccountRules.h"
#include "game/online/server/accounts/AccountTable.h"
#include "game/online/server/accounts/SessionTable.h"
#include "game/online/server/developers/Developers.h"
#include "game/online/server/friends/ReportTable.h"
#include "game/online/server/removals/Removals.h"
#include "game/online/server/rooms/RoomTable.h"
#include "game/online/server/storage/Storage.h"

namespace game::online {

using engine::Printable;

namespace {

std::unique_ptr<Database> openAccounts(const Host::Settings& settings) {
  if (settings.Database.empty() && !std::filesystem::exists(Host::DatabaseIn(settings.Folder)))
    throw std::runtime_error(fmt::format("There are no accounts in {}", settings.Folder.string()));
  return Host::OpenDatabase(settings);
}

std::string dayOf(int64_t time) {
  return fmt::format("{:%Y-%m-%d}", fmt::gmtime(static_cast<std::time_t>(time / 1000)));
}

/// Returns the player's name and account id, in the same form as reports and logs.
std::string shown(const std::string& name, const std::string& userId) {
  return Printable(fmt::format("{} (account {})", name.empty() ? "Player" : name, userId));
}

/// Finds an account by its id or any of its names. Throws if there is none.
Account find(Database& database, const std::string& name) {
  for (const auto key : {AccountKey::Id, AccountKey::Username, AccountKey::Email, AccountKey::DisplayName}) {
    const auto rows = database.Read(FindAccount(key, name));
    if (!rows.empty()) return AccountOf(rows[0]);
  }
  throw std::runtime_error(fmt::format("There is no account of {}.", Printable(name)));
}

/// Returns a text that players have written, broken into short lines. Each line begins with ">", so that no part of the
/// text looks like output of the server.
std::string quotedLines(const std::string& written) {
  constexpr size_t LongestLine = 70;
  constexpr size_t LongestLetter = 4;
  const auto text = Printable(written);
  std::string lines;
  for (size_t start = 0, end = 0; start < text.size(); start = end) {
    end = std::min(start + LongestLine, text.size());
    const auto isInLetter = [&] { return end < text.size() && (text[end] & 0xc0) == 0x80; };
    for (size_t i = 1; i < LongestLetter && isInLetter(); ++i) --end;
    lines += "\n  > " + text.substr(start, end - start);
  }
  return lines;
}

std::string described(const RoomState& room) {
  auto text =
      fmt::format("\"{}\":", Read<std::string>(room.Properties, MultiplayerConsts_core::RoomOptionsDisplayNameKey));
  for (const auto& [number, actor] : room.Actors) text += " " + actor.Nickname + (actor.Active ? "" : " (away)");
  return Printable(room.Name) + quotedLines(text);
}

std::string described(Database& database, const std::string& name) {
  const auto rows = database.Read(SummaryStatement(name));
  if (rows.empty()) throw std::runtime_error(fmt::format("There is no room {}.", Printable(name)));
  const auto readable = Summaries(rows);
  return readable.empty() ? Printable(name) : described(readable[0]);
}

/// Writes to the database what is to be removed, and waits some seconds for a running server to remove it. Returns
/// whether that has happened.
bool remove(Database& database, const Statement& removal) {
  constexpr int MostLooks = 50;
  constexpr auto BetweenLooks = std::chrono::milliseconds(100);
  database.Write(removal);
  for (int i = 0; i < MostLooks; ++i) {
    if (database.Read(FindRemoval(removal)).empty()) return true;
    std::this_thread::sleep_for(BetweenLooks);
  }
  return false;
}

}  // namespace

Named FindNamed(const Host::Settings& settings, const std::string& name) {
  const auto account = find(*openAccounts(settings), name);
  const auto text = fmt::format("{}\n  signs in as {}{}{}, signed up on {}, was last there on {}",
                                shown(ShownName(account), account.UserId), Printable(account.Username),
                                account.Username.empty() || account.Email.empty() ? "" : " or ",
                                Printable(account.Email), dayOf(account.Created), dayOf(account.LastLogin));
  return {account.UserId, text};
}

void ResetPassword(const Host::Settings& settings, const std::string& name, const std::string& password) {
  if (!IsPasswordSound(password)) throw std::runtime_error("A password has 6 to 100 characters. Nothing has changed.");
  auto database = openAccounts(settings);
  const auto id = find(*database, name).UserId;
  const auto old = PasswordOf(database->Read(FindAccount(AccountKey::Id, id)).at(0));
  auto write = SetPassword(id, old, Passwords::Hash(password));
  write.push_back(EndRecovery(id));
  write.push_back(DisconnectEndedSessions(id));
  auto result = WriteResult::Failed;
  Storage storage(std::move(database));
  storage.Write(std::move(write), [&result](WriteResult written) { result = written; });
  storage.Work();
  storage.Deliver();
  if (result == WriteResult::Failed) throw std::runtime_error("The database can't do that at the moment.");
  if (result == WriteResult::Refused) {
    throw std::runtime_error("He has just changed it himself. Nothing has changed here.");
  }
}

std::string ReadReports(const Host::Settings& settings, const std::string& reported) {
  std::string text;
  for (const auto& report : ReportsOf(openAccounts(settings)->Read(FindReports()))) {
    if (!reported.empty() && report.Reported.UserId != reported) continue;
    text += fmt::format(
        "{:%Y-%m-%d %H:%M} UTC: {} reports {}{}\n\n", fmt::gmtime(static_cast<std::time_t>(report.Time / 1000)),
        shown(report.Reporter.Name, report.Reporter.UserId), shown(report.Reported.Name, report.Reported.UserId),
        quotedLines(NamesOfBits(static_cast<AbusiveBehaviour>(report.Causes)) + report.Message));
  }
  if (!text.empty()) text.pop_back();
  return text;
}

void ForgetReports(const Host::Settings& settings, const std::string& reported) {
  openAccounts(settings)->Write(ForgetReportsOf(reported));
}

void SetDeveloper(const Host::Settings& settings, const std::string& name, bool isDeveloper) {
  const auto database = openAccounts(settings);
  const auto id = find(*database, name).UserId;
  database->Write(isDeveloper ? AppointDeveloper(id) : DismissDeveloper(id));
}

std::string ListAccounts(const Host::Settings& settings) {
  constexpr const char* All =
      "SELECT coalesce(display_name, username, ''), id, coalesce(username, ''), coalesce(email, ''), created, "
      "last_login, "
      "(SELECT count(*) FROM seats WHERE account = id) FROM accounts ORDER BY last_login DESC";
  std::string list = "last there  since       rooms  name (account), signs in as\n";
  for (const auto& row : openAccounts(settings)->Read({All, {}})) {
    const auto text = [&row](size_t column) { return std::get<std::string>(row[column]); };
    const auto time = [&row](size_t column) { return dayOf(std::get<int64_t>(row[column])); };
    list += fmt::format("{}  {}  {:>5}  {}, {}, {}\n", time(5), time(4), std::get<int64_t>(row[6]),
                        shown(text(0), text(1)), Printable(text(2)), Printable(text(3)));
  }
  return list;
}

std::string ListRooms(const Host::Settings& settings) {
  std::string list;
  for (const auto& room : Summaries(openAccounts(settings)->Read(JoinableStatement()))) list += described(room) + "\n";
  return list.empty() ? "There is no open room.\n" : list;
}

std::string ListDamagedRooms(const Host::Settings& settings) {
  const auto database = openAccounts(settings);
  std::string list;
  for (const auto& row : database->Read(DamagedStatement())) {
    list += described(*database, std::get<std::string>(row[0])) + "\n";
  }
  return list.empty() ? "No room is damaged.\n" : list;
}

std::string DescribeRoom(const Host::Settings& settings, const std::string& name) {
  return described(*openAccounts(settings), name);
}

bool DeleteAccount(const Host::Settings& settings, const std::string& name) {
  const auto database = openAccounts(settings);
  return remove(*database, RemoveAccount(find(*database, name).UserId));
}

bool DeleteRoom(const Host::Settings& settings, const std::string& name) {
  return remove(*openAccounts(settings), RemoveRoom(name));
}

}  // namespace game::online
