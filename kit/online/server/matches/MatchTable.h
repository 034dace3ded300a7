#pragma once

#include "game/online/server/storage/Database.h"
#include "kit/online/records/Match.h"

namespace game::online::systems {

std::vector<Statement> CreateStatements(const Match& match, const std::string& passwordHash);
/// Stores a step that was already applied to `match`. The write is refused if the last stored step isn't the one right
/// before this step. If nobody can come back to the match, the match is deleted instead.
std::vector<Statement> StepStatements(const Match& match, const MatchStep& step);

std::vector<Statement> DeleteMatch(const std::string& id);
/// Takes a damaged match out of the list of open matches, and out of the matches that the server changes when a time
/// has run out.
Statement PutAsideStatement(const std::string& id);

/// Reads the last whole state of a match and the steps since then. LoadMatch reads the rows.
Statement LoadMatchStatement(const std::string& id);
Match LoadMatch(const Rows& rows);
/// Reads the hash of the match's password; empty if it has none.
Statement PasswordStatement(const std::string& id);
/// Reads the ids of the matches that the server has to change now, because a time has run out. `now` is in milliseconds
/// since 1970.
Statement DueStatement(int64_t now);

// These statements read matches for lists, without their games. MatchesOf reads the rows.
Statement OpenMatchesStatement();
Statement MatchesOfUserStatement(const std::string& userId, int64_t limit);
/// Reads the number of matches in which the user has a seat.
Statement CountSeatsStatement(const std::string& userId);
Statement InvitationsStatement(const std::string& userId, int64_t limit);
std::vector<Match> MatchesOf(const Rows& rows);

/// Stores `now` as the beginning of an absence, for all users who have a seat in a match but aren't in that match now.
/// The beginning of an absence that is already stored stays. Times are in milliseconds since 1970.
Statement BeginAbsencesStatement(int64_t now);
/// Deletes the beginning of a user's absence, when he comes back to the match.
Statement EndAbsenceStatement(const std::string& userId, const std::string& match);
/// Reads match id and user id of each seat whose user has been away for too long or has no account any more.
Statement DesertedSeatsStatement(int64_t now);

/// Stores an invitation. The write is refused if the invited user has blocked the sender.
Statement InviteStatement(const std::string& userId, const std::string& match, const std::string& sender);
Statement RejectStatement(const std::string& userId, const std::string& match);

}  // namespace game::online::systems
