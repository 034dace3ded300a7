#pragma once

#include <string>

#include "game/online/host/Host.h"

// For whoever runs the server, which may run meanwhile. Each name may be an account's id, as reports, lists and logs
// tell it, a username, an e-mail address or the name that others see. They throw std::runtime_error, which says in
// plain words what is wrong.

namespace game::online {

/// Whom a name means: others may look the same.
struct Named {
  std::string UserId;
  std::string Description;
};
Named FindNamed(const Host::Settings& settings, const std::string& name);

/// Nobody stays in the account.
void ResetPassword(const Host::Settings& settings, const std::string& name, const std::string& password);

/// What players have told of each other, or of one of them, as a text of one paragraph each; empty without any report.
std::string ReadReports(const Host::Settings& settings, const std::string& reportedUserId = {});
void ForgetReports(const Host::Settings& settings, const std::string& reportedUserId);

/// Whether this account may copy the rooms of others: see RoomCopyCalls.
void SetDeveloper(const Host::Settings& settings, const std::string& name, bool isDeveloper);

/// A line for each, those who were there last first.
std::string ListAccounts(const Host::Settings& settings);
/// The rooms that anybody may join, in the same way.
std::string ListRooms(const Host::Settings& settings);
/// Those that the server can't read.
std::string ListDamagedRooms(const Host::Settings& settings);
/// The line of any room.
std::string DescribeRoom(const Host::Settings& settings, const std::string& name);

/// Players have a right to be forgotten. The server does it; false where none has done so yet, and it waits until one
/// runs.
bool DeleteAccount(const Host::Settings& settings, const std::string& name);
/// With its game. The name is that of the list.
bool DeleteRoom(const Host::Settings& settings, const std::string& name);

}  // namespace game::online
