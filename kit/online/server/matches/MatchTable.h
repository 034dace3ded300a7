#pragma once

#include "game/online/server/storage/Database.h"
#include "kit/online/records/Match.h"

namespace game::online::systems {

std::vector<Statement> CreateStatements(const Match& match, const std::string& passwordHash);
/// What writes a step that has just been made. Refused unless it follows the last one that was written.
std::vector<Statement> StepStatements(const Match& match, const MatchStep& step);

std::vector<Statement> DeleteMatch(const std::string& id);
/// Nobody finds a damaged one any more.
Statement PutAsideStatement(const std::string& id);

/// Reads a room and the steps that lead on from there.
Statement LoadMatchStatement(const std::string& id);
Match LoadMatch(const Rows& rows);
/// Its hash, empty where it has none.
Statement PasswordStatement(const std::string& id);
/// The ids of those where something is due.
Statement DueStatement(int64_t now);

// Rooms without their games, for MatchesOf.
Statement OpenMatchesStatement();
Statement MatchesOfUserStatement(const std::string& userId, int64_t limit);
/// One row with the number of his games.
Statement CountSeatsStatement(const std::string& userId);
Statement InvitationsStatement(const std::string& userId, int64_t limit);
std::vector<Match> MatchesOf(const Rows& rows);

/// For all whose seats wait for them; and he has come back.
Statement BeginAbsencesStatement(int64_t now);
Statement EndAbsenceStatement(const std::string& userId, const std::string& match);
/// Match and user, where he has been away too long or has no account any more.
Statement DesertedSeatsStatement(int64_t now);

/// Refused where the invited one blocks the sender.
Statement InviteStatement(const std::string& userId, const std::string& match, const std::string& sender);
Statement RejectStatement(const std::string& userId, const std::string& match);

}  // namespace game::online::systems
