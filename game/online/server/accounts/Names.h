#pragma once

#include <string_view>

#include "game/online/server/accounts/AccountTable.h"

// Names are kept as they were written, and compared without their case: nobody takes one that looks like another's.

namespace game::online {

/// What all ways to write a name with capital and small letters have in common, in every script.
std::string NameKey(std::string_view name);

/// The username or display name is his from now on, instead of the one that he had. Refused where somebody else has it.
std::vector<Statement> TakeName(const std::string& userId, AccountKey kind, const std::string& name);

/// Accounts that are older than this rule, the oldest first. Of several with one name, the first gets it; the others
/// are found by the exact one.
Statement FindUnlistedNames();
std::vector<Statement> ListNames(const Rows& unlisted);

}  // namespace game::online
