#pragma once

#include <string>

#include "game/online/host/Host.h"

// The operator's commands for accounts and rooms, which also work while the server runs. Where a command is about an
// account, `name` may be the account's id, username, e-mail address or display name. All functions throw
// std::runtime_error with a message for the operator.

namespace game::online {

/// The account that was found for a name, with a description. By the description the operator can check that it is the
/// right one, since names may look alike.
struct Named {
  std::string UserId;
  std::string Description;
};
Named FindNamed(const Host::Settings& settings, const std::string& name);

/// Sets a new password and ends all sessions of the account.
void ResetPassword(const Host::Settings& settings, const std::string& name, const std::string& password);

/// Returns the reports of players about each other, with one paragraph each; empty if there are none. If
/// `reportedUserId` is given, only reports about this player are returned.
std::string ReadReports(const Host::Settings& settings, const std::string& reportedUserId = {});
void ForgetReports(const Host::Settings& settings, const std::string& reportedUserId);

/// Allows or forbids the account to copy rooms of other players from one server to another.
void SetDeveloper(const Host::Settings& settings, const std::string& name, bool isDeveloper);

/// Returns a table of all accounts. Users who were online last come first.
std::string ListAccounts(const Host::Settings& settings);
/// Returns a list of the rooms that anybody may join.
std::string ListRooms(const Host::Settings& settings);
/// Returns a list of the rooms that the server can't read.
std::string ListDamagedRooms(const Host::Settings& settings);
/// Returns the description of one room, in the form that the lists of rooms have.
std::string DescribeRoom(const Host::Settings& settings, const std::string& name);

/// Deletes an account with all its data. If a server runs, it carries the deletion out. Returns false if the account
/// isn't deleted within some seconds: then the next server that runs will delete it.
bool DeleteAccount(const Host::Settings& settings, const std::string& name);
/// Deletes a room with its game. `name` is the room's id, which ListRooms and ListDamagedRooms show. Returns false if
/// the room isn't deleted within some seconds: then the next server that runs will delete it.
bool DeleteRoom(const Host::Settings& settings, const std::string& name);

}  // namespace game::online
