#pragma once

#include "game/online/protocol/FriendMessages.h"
#include "game/online/server/storage/Database.h"

namespace game::online {

/// The columns by which an account can be found. SQL statements contain these numbers.
enum class AccountKey { Id = 0, Username = 1, DisplayName = 2, Email = 3 };

/// Finds at most one account, for AccountOf and PasswordOf. An account with exactly this value comes first. Otherwise,
/// one is found whose name looks the same, or whose e-mail address reaches the same mailbox.
Statement FindAccount(AccountKey key, const std::string& value);

/// Reads an account from a row that was found by FindAccount or by one of the statements for PeopleOf.
Account AccountOf(const Row& row);
/// Reads the hash of the account's password, from the same rows as AccountOf.
std::string PasswordOf(const Row& row);
/// Returns the name that other users see; never empty.
std::string ShownName(const Account& account);

// These statements find rows for PeopleOf.
Statement FindPersonById(const std::string& userId);
Statement FindPersonBySession(const std::string& session);
Statement FindFriendsOf(const std::string& userId);
/// Finds 50 users who were online last, the newest first, without those who have blocked the viewer. `viewer` may be
/// empty. The list takes the newest user of each network, then the second one of each, and so on, so that nobody fills
/// it with new accounts.
Statement FindLastSeen(const std::string& viewer);

std::vector<Person> PeopleOf(const Rows& rows);

/// Finds a row if the user `userId` has blocked the user `otherId`.
Statement FindBlock(const std::string& userId, const std::string& otherId);

/// Stores the network of an IP address with the account of this session. FindLastSeen needs it.
Statement SetNetwork(const std::string& session, const std::string& address);

/// Returns the text in lower case, for ASCII letters only. E-mail addresses are stored and compared like this.
std::string Lower(std::string text);

}  // namespace game::online
