#pragma once

#include <string>

#include "game/online/host/Host.h"

// The operator's commands for accounts and rooms. The server may run meanwhile. `name` may be an account's id,
// username, e-mail address or display name. All functions throw std::runtime_error with a message for the operator.

namespace game::online {

/// The account that a name means, with a description by which the operator can check it, since names may look alike.
struct Named {
  std::string UserId;
  std::string Description;
};
Named FindNamed(const Host::Settings& settings, const std::string& name);

/// Sets a new password and ends all sessions of the account.
void ResetPassword(const Host::Settings& settings, const std::string& name, const std::string& password);

/// Returns the reports of players about each other, or about one of them, with one paragraph each. The text is empty if
/// there are none.
std::string ReadReports(const Host::Settings& settings, const std::string& reportedUserId = {});
void ForgetReports(const Host::Settings& settings, const std::string& reportedUserId);

/// Allows or forbids the account to copy rooms of other players: see RoomCopyCalls.
void SetDeveloper(const Host::Settings& settings, const std::string& name, bool isDeveloper);

/// Returns a table of all accounts. Those who were online last come first.
std::string ListAccounts(const Host::Settings& settings);
/// Returns a list of the rooms that anybody may join.
std::string ListRooms(const Host::Settings& settings);
/// Returns a list of the rooms that the server can't read.
std::string ListDamagedRooms(const Host::Settings& settings);
/// Returns the description of one room, as the lists have it.
std::string DescribeRoom(const Host::Settings& settings, const std::string& name);

/// Deletes an account with all its data. A running server carries this out. Returns false if that hasn't happened
/// within some seconds: then the next server that runs will delete the account.
bool DeleteAccount(const Host::Settings& settings, const std::string& name);
/// Deletes a room with its game. `name` is the room's id, which ListRooms and ListDamagedRooms show. The result is that
/// of DeleteAccount.
bool DeleteRoom(const Host::Settings& settings, const std::string& name);

}  // namespace game::online
