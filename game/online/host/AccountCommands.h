#pragma once

#include <string>

#include "game/online/host/Host.h"

// For whoever runs the server, which may run meanwhile. The name may be an e-mail address. They throw
// std::runtime_error, which says in plain words what is wrong.

namespace game::online {

void ResetPassword(const Host::Settings& settings, const std::string& name, const std::string& password);

/// What players have told of each other, as a text of one paragraph each.
std::string ReadReports(const Host::Settings& settings);

/// Whether this account may copy the rooms of others: see RoomCopyCalls.
void SetDeveloper(const Host::Settings& settings, const std::string& name, bool isDeveloper);

/// A line for each, those who were there last first.
std::string ListAccounts(const Host::Settings& settings);
/// The rooms that anybody may join, in the same way.
std::string ListRooms(const Host::Settings& settings);

/// Players have a right to be forgotten. The server does it; false where none has done so yet, and it waits until one
/// runs.
bool DeleteAccount(const Host::Settings& settings, const std::string& name);
/// With its game. The name is that of the list.
bool DeleteRoom(const Host::Settings& settings, const std::string& name);

}  // namespace game::online
