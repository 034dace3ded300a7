#pragma once

#include "game/online/protocol/FriendMessages.h"
#include "game/online/server/storage/Database.h"

namespace game::online {

/// By what an account can be found. The database holds the numbers.
enum class AccountKey { Id, Username, Email, DisplayName };

/// At most one row, for AccountOf and PasswordOf.
Statement FindAccount(AccountKey key, const std::string& value);
Statement FindAccountBySession(const std::string& session, int64_t now);

/// The row begins with id, user name, e-mail address, display name, creation and last sign-in.
Account AccountOf(const Row& row);
/// Its hash.
std::string PasswordOf(const Row& row);
/// The name under which others see him; never empty.
std::string ShownName(const Account& account);

// All for PeopleOf.
Statement FindPersonById(const std::string& userId);
Statement FindFriendsOf(const std::string& userId);
/// The 50 who were there last, the newest first.
Statement FindLastSeen();

std::vector<Person> PeopleOf(const Rows& rows);

/// Addresses are compared and kept in small letters.
std::string Lower(std::string text);

/// A new password ends all sessions, and what was sent by mail before.
std::vector<Statement> SetPassword(const std::string& userId, const std::string& hash);

}  // namespace game::online
