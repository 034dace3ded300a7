#pragma once

#include <optional>
#include <span>
#include <string_view>

#include "game/online/server/accounts/AccountTable.h"

// Names are kept as they were written. Two that nobody can tell apart are one: capital and small letters, and those of
// other alphabets that look the same.

namespace game::online {

/// Letters that the game can draw, digits, signs of names and single blanks. Older accounts may have others.
bool IsName(std::string_view text);

/// What all ways to write a name have in common.
std::string NameKey(std::string_view name);

/// The username or display name is his from now on, instead of the one that he had. Refused where somebody else has one
/// that looks like it.
std::vector<Statement> TakeName(const std::string& userId, AccountKey kind, const std::string& name);
/// Others than this user who have one of these already. Empty ones are nobody's.
Statement FindTaken(const std::string& userId, const std::string& username, const std::string& email,
                    const std::string& displayName);
/// The first of them; nothing where all are free.
std::optional<AccountKey> TakenOf(const Rows& taken);

/// Accounts that are older than this rule, the oldest first. Of several with one name, the first gets it; the others
/// are found by the exact one.
Statement FindUnlistedNames();
std::vector<Statement> ListNames(std::span<const Row> unlisted);

}  // namespace game::online
