#include "game/online/host/AccountCommands.h"

#include <fmt/chrono.h>

#include <algorithm>
#include <stdexcept>

#include "game/foundation/AbusiveBehaviour.h"
#include "game/online/server/accounts/AccountRules.h"
#include "game/online/server/accounts/AccountTable.h"
#include "game/online/server/developers/Developers.h"
#include "game/online/server/friends/ReportTable.h"

namespace game::online {

namespace {

std::unique_ptr<Database> openAccounts(const Host::Settings& settings) {
  if (settings.Database.empty() && !std::filesystem::exists(Host::DatabaseIn(settings.Folder)))
    throw std::runtime_error(fmt::format("There are no accounts in {}", settings.Folder.string()));
  return Host::OpenDatabase(settings);
}

/// Whoever writes it could steer the terminal otherwise.
std::string Printable(std::string text) {
  std::ranges::replace_if(
      text, [](unsigned char letter) { return letter < ' ' || letter == 0x7f; }, ' ');
  // The controls from 0x80 on are letters of two bytes.
  for (size_t i = 0; i + 1 < text.size(); ++i) {
    if (text[i] == '\xc2' && static_cast<unsigned char>(text[i + 1]) < 0xa0) text[i] = text[i + 1] = ' ';
  }
  return text;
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

std::string ReadReports(const Host::Settings& settings) {
  std::string text;
  for (const auto& report : ReportsOf(openAccounts(settings)->Read(FindReports()))) {
    text += fmt::format("{:%Y-%m-%d %H:%M} UTC: {} reports {}\n  {}{}\n\n",
                        fmt::gmtime(static_cast<std::time_t>(report.Time / 1000)), report.Reporter, report.Reported,
                        NamesOfBits(static_cast<AbusiveBehaviour>(report.Causes)), Printable(report.Message));
  }
  return text.empty() ? "Nobody has reported anybody.\n" : text;
}

void SetDeveloper(const Host::Settings& settings, const std::string& name, bool isDeveloper) {
  const auto changed = openAccounts(settings)->Write(isDeveloper ? AppointDeveloper(name) : DismissDeveloper(name));
  if (changed == 0) refuse(name);
}

}  // namespace game::online
