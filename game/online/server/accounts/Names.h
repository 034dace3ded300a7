#pragma once

#include <optional>
#include <span>
#include <string_view>

#include "game/online/server/accounts/AccountTable.h"

// Each account has names, by which others know the user, and a letter box. Names are kept as they were written. Two
// that nobody can tell apart are one: capital and small letters, and those of other alphabets that look the same.

namespace game::online {

/// Whether the text consists of letters that people use today and the game can draw, digits, signs of names and single
/// blanks. Older accounts may have other names.
bool IsName(std::string_view text);

/// What all ways to write a name have in common.
std::string NameKey(std::string_view name);

/// The letter box that mails to this address reach. Most servers pass over all that follows a plus, and some over dots.
std::string LetterBoxOf(const std::string& email);

/// The account has these names from now on, besides the one that it keeps, and no others. Refused where somebody else
/// has a username or display name that looks like one of the new ones.
std::vector<Statement> TakeNames(const std::string& userId, const std::vector<std::string>& names,
                                 const std::string& kept = {});
/// Refused where another account has this letter box.
Statement TakeLetterBox(const std::string& userId, const std::string& email);

/// For TakenOf, which tells what of this somebody has already. Empty names are free.
Statement FindTaken(const std::string& username, const std::string& displayName, const std::string& email);
/// The first that is taken, in the order of AccountKey; nothing where all are free.
std::optional<AccountKey> TakenOf(const Rows& taken);

/// For ListNames: accounts of older servers, whose names and letter boxes nobody has taken yet, the oldest first.
Statement FindUnlistedNames();
/// Gives each account its names and its letter box. Of several with the same one, the first gets it; the others are
/// found by what they have exactly.
std::vector<Statement> ListNames(std::span<const Row> unlisted);

}  // namespace game::online
