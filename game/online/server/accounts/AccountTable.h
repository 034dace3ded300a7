#pragma once

#include "game/online/protocol/FriendMessages.h"
#include "game/online/server/storage/Database.h"

namespace game::online {

/// By what an account can be found. Statements name the numbers.
enum class AccountKey { Id, Username, DisplayName, Email };

/// At most one row, for AccountOf and PasswordOf. Names that look like this one, and addresses that reach the same
/// letter box, find the account too, unless another one has exactly this.
Statement FindAccount(AccountKey key, const std::string& value);

/// The row begins with id, user name, e-mail address, display name, creation and last sign-in.
Account AccountOf(const Row& row);
/// Its hash.
std::string PasswordOf(const Row& row);
/// The name under which others see him; never empty.
std::string ShownName(const Account& account);

// All for PeopleOf.
Statement FindPersonById(const std::string& userId);
Statement FindPersonBySession(const std::string& session);
Statement FindFriendsOf(const std::string& userId);
/// The 50 who were there last, the newest first, without those who have blocked the viewer.
Statement FindLastSeen(const std::string& viewer);

std::vector<Person> PeopleOf(const Rows& rows);

/// Addresses are compared and kept in small letters.
std::string Lower(std::string text);

}  // namespace game::online
