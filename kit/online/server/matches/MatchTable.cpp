#include "kit/online/server/matches/MatchTable.h"

#include <algorithm>

#include "game/online/server/notifications/NotificationTable.h"
#include "game/online/server/storage/StepTable.h"
#include "kit/online/server/matches/MatchRules.h"

namespace game::online::systems {

namespace {

constexpr const char* Create =
    "INSERT INTO matches (id, step, open, due, password, summary, state) VALUES ($1, $2, $3, $4, $5, $6, $7)";
constexpr StepSql Steps = {
    .UpdateRoom = "UPDATE matches SET step = $2, open = $3, due = $4, summary = $5 WHERE id = $1 AND step = $2 - 1",
    .UpdateRoomAndSnapshot =
        "UPDATE matches SET step = $2, open = $3, due = $4, summary = $5, state = $6 WHERE id = $1 AND step = $2 - 1",
    .AddStep = "INSERT INTO match_steps (match, number, step) VALUES ($1, $2, $3)",
    .DeleteSteps = "DELETE FROM match_steps WHERE match = $1"};
constexpr const char* Delete = "DELETE FROM matches WHERE id = $1 AND step = $2 - 1";
constexpr const char* DeleteAny = "DELETE FROM matches WHERE id = $1";
constexpr const char* PutAside = "UPDATE matches SET open = 0, due = 0 WHERE id = $1";
constexpr const char* AddSeat = "INSERT INTO match_seats (account, match) VALUES ($1, $2) ON CONFLICT DO NOTHING";
constexpr const char* ForgetSeats = "DELETE FROM match_seats WHERE match = $1";

constexpr const char* Load =
    "SELECT state, NULL FROM matches WHERE id = $1 UNION ALL "
    "SELECT NULL, step FROM (SELECT step FROM match_steps WHERE match = $1 ORDER BY number) AS steps";
constexpr const char* Password = "SELECT password FROM matches WHERE id = $1";
constexpr const char* Due = "SELECT id FROM matches WHERE due > 0 AND due <= $1 LIMIT 100";
constexpr const char* Open = "SELECT summary FROM matches WHERE open = 1 ORDER BY id LIMIT 500";
constexpr const char* OfUser =
    "SELECT summary FROM matches JOIN match_seats ON match = id WHERE account = $1 ORDER BY id LIMIT $2";
constexpr const char* CountSeats = "SELECT count(*) FROM match_seats WHERE account = $1";
/// Reads the matches to which a user is invited, without those in which he already has a seat.
constexpr const char* Invitations =
    "SELECT summary FROM matches JOIN match_invitations ON match = id WHERE account = $1 AND NOT EXISTS "
    "(SELECT 1 FROM match_seats WHERE match_seats.account = $1 AND match_seats.match = id) ORDER BY id LIMIT $2";

constexpr const char* BeginAbsences =
    "INSERT INTO match_absences (account, match, since) SELECT account, match, $1 FROM match_seats WHERE NOT EXISTS "
    "(SELECT 1 FROM presences WHERE subject = 'match/' || match AND presences.account = match_seats.account) "
    "ON CONFLICT DO NOTHING";
constexpr const char* EndAbsence = "DELETE FROM match_absences WHERE account = $1 AND match = $2";
constexpr int64_t LongestAbsence = 2'147'483'647;  // 24.8 days in milliseconds, as in rooms of the first layer
constexpr const char* Deserted =
    "SELECT match, account FROM match_absences JOIN match_seats USING (account, match) "
    "WHERE since < $1 OR NOT EXISTS (SELECT 1 FROM accounts WHERE id = account) LIMIT 100";

constexpr const char* Invite =
    "INSERT INTO match_invitations (account, match, sender) SELECT id, $2, $3 FROM accounts WHERE id = $1 "
    "AND NOT EXISTS (SELECT 1 FROM blocks WHERE account = $1 AND blocked = $3) "
    "ON CONFLICT (account, match) DO UPDATE SET sender = excluded.sender";
constexpr const char* Reject = "DELETE FROM match_invitations WHERE account = $1 AND match = $2";

int64_t isOpen(const Match& match) {
  return match.State.creationType == RoomCreationType::CreatedByUser &&
         match.State.label.lobbyState == RoomLobbyState::Open;
}

/// The part of a match that lists show.
Match summaryOf(const Match& match) {
  Match summary;
  summary.Id = match.Id;
  summary.Step = match.Step;
  summary.State.label = match.State.label;
  summary.State.actorsData = match.State.actorsData;
  summary.State.humanActorsOrder = match.State.humanActorsOrder;
  summary.State.moveLimitTimestamp = match.State.moveLimitTimestamp;
  return summary;
}

void addSeats(std::vector<Statement>& statements, const Match& match) {
  for (const auto& [id, actor] : match.State.actorsData.actors) {
    const bool hasSeenEnd = std::ranges::find(match.LeftAfterEnd, actor.userId) != match.LeftAfterEnd.end();
    if (!actor.userId.empty() && !hasSeenEnd) statements.push_back({AddSeat, {actor.userId, match.Id}});
  }
}

bool saves(const MatchChange& change) {
  return change.Code == RoomOpCode::SAVE_GAME || change.Code == RoomOpCode::START_GAME;
}

}  // namespace

std::vector<Statement> CreateStatements(const Match& match, const std::string& passwordHash) {
  std::vector<Statement> statements = {
      {Create,
       {match.Id, match.Step, isOpen(match), DueAt(match), passwordHash, Packed(summaryOf(match)), Packed(match)}}};
  addSeats(statements, match);
  return statements;
}

std::vector<Statement> StepStatements(const Match& match, const MatchStep& step) {
  if (!IsStillNeeded(match)) return {{Delete, {match.Id, match.Step}, true}, ForgetInvitationsTo(match.Id)};

  auto statements = WriteStep(Steps, {match.Id, match.Step, isOpen(match), DueAt(match), Packed(summaryOf(match))},
                              match, step, std::ranges::any_of(step.Changes, saves));
  // Moves don't change the seats.
  if (step.Changes.size() == 1 && step.Changes[0].Code == RoomOpCode::MOVE_INFO) return statements;
  statements.push_back({ForgetSeats, {match.Id}});
  addSeats(statements, match);
  return statements;
}

std::vector<Statement> DeleteMatch(const std::string& id) {
  return {{DeleteAny, {id}}, ForgetInvitationsTo(id)};
}

Statement PutAsideStatement(const std::string& id) {
  return {PutAside, {id}};
}

Statement LoadMatchStatement(const std::string& id) {
  return {Load, {id}};
}

Match LoadMatch(const Rows& rows) {
  return ReadRoom<Match, MatchStep>(rows);
}

Statement PasswordStatement(const std::string& id) {
  return {Password, {id}};
}

Statement DueStatement(int64_t now) {
  return {Due, {now}};
}

Statement OpenMatchesStatement() {
  return {Open, {}};
}

Statement MatchesOfUserStatement(const std::string& userId, int64_t limit) {
  return {OfUser, {userId, limit}};
}

Statement CountSeatsStatement(const std::string& userId) {
  return {CountSeats, {userId}};
}

Statement InvitationsStatement(const std::string& userId, int64_t limit) {
  return {Invitations, {userId, limit}};
}

std::vector<Match> MatchesOf(const Rows& rows) {
  return UnpackedRows<Match>(rows);
}

Statement BeginAbsencesStatement(int64_t now) {
  return {BeginAbsences, {now}, false, FurtherRows::All};
}

Statement EndAbsenceStatement(const std::string& userId, const std::string& match) {
  return {EndAbsence, {userId, match}};
}

Statement DesertedSeatsStatement(int64_t now) {
  return {Deserted, {now - LongestAbsence}};
}

Statement InviteStatement(const std::string& userId, const std::string& match, const std::string& sender) {
  return {Invite, {userId, match, sender}, true};
}

Statement RejectStatement(const std::string& userId, const std::string& match) {
  return {Reject, {userId, match}};
}

}  // namespace game::online::systems
