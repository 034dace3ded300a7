#pragma once

#include "game/online/protocol/FriendMessages.h"
#include "game/online/server/storage/Database.h"

namespace game::online {

/// The columns by which an account can be found. SQL statements contain these numbers.
enum class AccountKey { Id = 0, Username = 1, DisplayName = 2, Email = 3 };

/// Finds the account with exactly this value. If there is none, finds one whose name looks the same, or whose e-mail
/// address reaches the same mailbox. AccountOf and PasswordOf read the row that was found.
Statement FindAccount(AccountKey key, const std::string& value);

/// Reads an account from a row that was found by FindAccount or by one of the statements for PeopleOf.
Account AccountOf(const Row& row);
/// Reads the hash of the account's password, from the same rows as AccountOf.
std::string PasswordOf(const Row& row);
/// Returns the name that other users see; never empty.
std::string ShownName(const Account& account);

// Statements that find persons. PeopleOf reads the rows that they have found.
Statement FindPersonById(const std::string& userId);
Statement FindPersonBySession(const std::string& session);
Statement FindFriendsOf(const std::string& userId);
/// Finds the 50 users for the list of those who were online last, the newest first. Users who have blocked the viewer
/// are left out; `viewer` may be empty. The newest user of each network comes into the list before the second one of
/// any network, so that nobody fills the list with new accounts.
Statement FindLastSeen(const std::string& viewer);

std::vector<Person> PeopleOf(const Rows& rows);

/// Finds a row if the user `userId` has blocked the user `otherId`.
Statement FindBlock(const std::string& userId, const std::string& otherId);

/// Stores the user's network in the account to which the session belongs. `address` is the client's IP address.
/// FindLastSeen needs the network.
Statement SetNetwork(const std::string& session, const std::string& address);

/// Returns the text in lower case, for ASCII letters only. E-mail addresses are stored and compared like this.
std::string Lower(std::string text);

}  // namespace game::online
