#pragma once

#include <optional>
#include <span>
#include <string_view>

#include "game/online/server/accounts/AccountTable.h"

// The table `names` makes sure that no two accounts have names that look the same, or the same mailbox. Accounts keep
// their names as they were written. The table holds keys, which are equal for all texts that look alike: in capital and
// small letters, or with similar letters of another alphabet.

namespace game::online {

/// Whether the text is allowed as a new username or display name: at most 40 letters, digits, single spaces and some
/// punctuation. The letters must be in common use today and part of the game's fonts. Older accounts may have other
/// names.
bool IsName(std::string_view text);

/// Returns the key of a name, which is the same for all names that look alike.
std::string NameKey(std::string_view name);

/// Returns the key of the mailbox that an e-mail address belongs to. It leaves out what follows a plus sign and, for
/// some providers, dots. If no mail server can have the address, the key ends with "@".
std::string MailboxKey(const std::string& email);

/// Replaces the account's names in the table by `names` and `kept`. Refused if another account has a name that looks
/// like one of `names`. Pass the account's unchanged name as `kept`: it may look like that of another account, as old
/// names do, and is then left out.
std::vector<Statement> TakeNames(const std::string& userId, const std::vector<std::string>& names,
                                 const std::string& kept = {});
/// Enters the account's mailbox in the table. Refused if another account has it.
Statement TakeMailbox(const std::string& userId, const std::string& email);

/// Finds out whether any account has one of these names or this e-mail address. Empty ones count as free. TakenOf reads
/// the result.
Statement FindTaken(const std::string& username, const std::string& displayName, const std::string& email);
/// Reads the result of FindTaken: what is taken, the first in the order of AccountKey, or nothing if all are free.
std::optional<AccountKey> TakenOf(const Rows& taken);

/// Finds accounts whose names aren't in the table yet, because an older version of the server has made them. The oldest
/// come first. EnterNames takes the result.
Statement FindUnlistedNames();
/// Enters the names and mailboxes of these accounts in the table. If several have the same one, the first account gets
/// it. The others are still found by their exact names.
std::vector<Statement> EnterNames(std::span<const Row> unlisted);

}  // namespace game::online
