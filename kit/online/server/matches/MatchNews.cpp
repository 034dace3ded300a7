/*
 * Turns what happens in matches into SQL statements for notifications and statistics, and leaves
 * running them to the caller. For a step, each change is compared with the few codes worth a
 * notification, and a Telling collects one statement for each user concerned who isn't in the
 * room. Statistics take a separate path: values are checked, summed and scaled before they become
 * statements.
 */
#include "kit/online/server/matches/MatchNews.h"

#include <algorithm>
#include <cmath>
#include <numeric>

#include "game/online/protocol/MultiplayerConsts_core.h"
#include "game/online/server/notifications/NotificationTable.h"
#include "kit/online/records/Json.h"
#include "kit/online/server/matches/MatchRules.h"

namespace game::online::systems {

namespace {

using Kind = game::PushNotificationType;

/// Adds to a statistic of a user: `times` counts the values, and `total` is their sum in thousandths, which stops far
/// below the largest number of the column. An account has at most 500 statistics, so that nobody fills the disk.
constexpr const char* Count =
    "INSERT INTO play_statistics (account, name, times, total) SELECT $1, $2, $3, $4 "
    "WHERE (SELECT count(*) FROM play_statistics WHERE account = $1 AND name <> $2) < 500 "
    "ON CONFLICT (account, name) DO UPDATE "
    "SET times = play_statistics.times + excluded.times, total = play_statistics.total + excluded.total "
    "WHERE abs(play_statistics.total) < 1000000000000000000";
constexpr const char* SetSeen = "UPDATE notifications SET seen = 1 WHERE account = $1 AND room = $2";
constexpr size_t MostAtOnce = 500;

// Collects the notifications of one step. It keeps a reference to the match, so it must not
// outlive it.
class Telling {
public:
  Telling(const Match& match, int64_t now) : match(match), now(now) {}

  void Tell(const ActorData& actor, Kind kind) {
    // AI players have no user id, and users who are in the room need no notification.
    if (actor.userId.empty() || match.State.presences.contains(actor.userId)) return;
    Statements.push_back(AddNotification(
        {.UserId = actor.userId,
         .Room = match.Id,
         .Kind = kind,
         .Time = now,
         .Content = {{std::string(MultiplayerConsts_core::RoomOptionsDisplayNameKey), match.State.label.name}}}));
  }

  void TellAll(Kind kind) {
    for (const auto& [id, actor] : match.State.actorsData.actors) Tell(actor, kind);
  }

  void Tell(const std::vector<int32_t>& actorIds, Kind kind) {
    for (const auto actorId : actorIds) {
      if (const auto* actor = match.FindActor(actorId)) Tell(*actor, kind);
    }
  }

  /// Notifies players whose turn has just come. Those whose turn it was before aren't notified again.
  void TellWhoseTurnItIs(const std::vector<ActorInGameOrder>& order) {
    const auto& before = match.State.humanActorsOrder;
    for (const auto& next : order) {
      // The search is for the whole entry, not for the actor alone: an actor who goes from order 1
      // to order 0 counts as new, and one who stays at order 0 doesn't.
      const bool isNew = std::ranges::find(before, next) == before.end();
      if (next.order == 0 && isNew) Tell({next.actorId}, Kind::Turn);
    }
  }

  std::vector<Statement> Statements;

private:
  const Match& match;
  int64_t now;
};

}  // namespace

std::vector<Statement> NotificationStatements(const Match& match, const MatchStep& step, int64_t now) {
  Telling telling(match, now);
  for (const auto& [code, state] : step.Changes) {
    if (code == RoomOpCode::START_GAME) {
      telling.TellAll(Kind::StartGame);
    } else if (code == RoomOpCode::END_GAME) {
      telling.TellAll(Kind::EndGame);
    } else if (code == RoomOpCode::UPDATE_ACTORS_IN_GAME_ORDER) {
      telling.TellWhoseTurnItIs(FromJson<UpdateActorsInGameOrderOpData_Response>(state)->humanActorsOrder);
    } else if (code == RoomOpCode::TIME_LIMIT_WARNING) {
      telling.Tell(FromJson<TimeLimitWarningOpData>(state)->actorIds, Kind::TimeForMoveAllmostOver);
    } else if (code == RoomOpCode::ACTOR_KICKED) {
      telling.Tell(FromJson<ActorKickedOpData_Response>(state)->actorIds, Kind::TimeOver);
    }
  }
  // `Statements` is a member, so without std::move the whole list would be copied.
  return std::move(telling.Statements);
}

Statement MarkNewsAsSeen(const std::string& userId, const std::string& match) {
  return {SetSeen, {userId, match}};
}

std::vector<Statement> AddStatistics(const std::string& userId, const StatisticChanges& changes) {
  std::vector<Statement> statements;
  for (const auto& [name, values] : changes) {
    // Names that are too long, and whatever follows the 500th statement, are dropped without an
    // error; the other values still count.
    if (name.size() > LongestName || statements.size() == MostAtOnce) continue;
    const double sum = std::accumulate(values.begin(), values.end(), 0.0);
    // NaN and infinity must go before llround, which has no defined result for them. The bound
    // keeps one addition at 10^15 thousandths or less, so a total just below the limit in `Count`
    // can't overflow 64 bits.
    if (!std::isfinite(sum) || std::abs(sum) > 1e12) continue;
    // The values 1.5 and 2 become `times` 2 and `total` 3500.
    statements.push_back({Count, {userId, name, std::ssize(values), std::llround(sum * 1000)}});
  }
  return statements;
}

}  // namespace game::online::systems
