#pragma once

#include <optional>
#include <span>
#include <string_view>

#include "game/online/server/accounts/AccountTable.h"

// The table `names` makes sure that no two accounts have names that look the same, or the same mailbox. Accounts keep
// their names as they were written, while the table holds keys. A key is the same for all texts that look alike: those
// that differ only in capital and small letters, or in similar letters of another alphabet.

namespace game::online {

/// Whether the text is allowed as a new username or display name: at most 40 letters, digits, single spaces and some
/// punctuation. The letters must be in common use today and part of the game's fonts.
bool IsName(std::string_view text);

/// Returns the key of a name, which is the same for all names that look alike.
std::string NameKey(std::string_view name);

/// Returns the key of the mailbox that an e-mail address belongs to. It leaves out what follows a plus sign and, for
/// some providers, dots. If no mail server can have the address, the key ends with "@".
std::string MailboxKey(const std::string& email);

/// Replaces the account's names in the table by these. The statements are refused if another account has a name that
/// looks like one of them.
std::vector<Statement> TakeNames(const std::string& userId, const std::vector<std::string>& names);
/// Enters the account's mailbox in the table. The statement is refused if another account has the mailbox.
Statement TakeMailbox(const std::string& userId, const std::string& email);

/// Finds out whether any account has one of these names or this e-mail address. Empty parameters count as free. TakenOf
/// reads the result.
Statement FindTaken(const std::string& username, const std::string& displayName, const std::string& email);
/// Reads the result of FindTaken. Returns which value another account has: the username, the display name or the e-mail
/// address. If there are several, returns the first in this order; if there are none, nothing.
std::optional<AccountKey> TakenOf(const Rows& taken);

}  // namespace game::online
