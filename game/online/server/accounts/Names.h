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
std::string LetterBoxOf(const std::string& email);

/// Replaces the account's names in the table by `names` and `kept`, the name that doesn't change. Refused if another
/// account has a name that looks like one of `names`.
std::vector<Statement> TakeNames(const std::string& userId, const std::vector<std::string>& names,
                                 const std::string& kept = {});
/// Enters the account's mailbox in the table. Refused if another account has it.
Statement TakeLetterBox(const std::string& userId, const std::string& email);

/// Finds which of these names and addresses another account has, for TakenOf. Empty names count as free.
Statement FindTaken(const std::string& username, const std::string& displayName, const std::string& email);
/// Returns the first one that is taken, in the order of AccountKey; nothing if all are free.
std::optional<AccountKey> TakenOf(const Rows& taken);

/// Finds accounts of older servers that aren't in the table yet, for ListNames. The oldest come first.
Statement FindUnlistedNames();
/// Enters the names and mailboxes of these accounts in the table. If several have the same one, the first account gets
/// it. The others are still found by their exact names.
std::vector<Statement> ListNames(std::span<const Row> unlisted);

}  // namespace game::online
