#include "game/online/server/developers/Developers.h"

#include "game/online/protocol/Packing.h"
#include "game/online/protocol/RoomCopies.h"
#include "game/online/records/Json.h"
#include "game/online/records/ServerConsts.h"
#include "game/online/server/accounts/AccountRules.h"
#include "game/online/server/accounts/AccountTable.h"
#include "game/online/server/accounts/Accounts.h"
#include "game/online/server/matches/MatchTable.h"
#include "game/online/server/ranking/Seasons.h"
#include "game/online/server/rooms/RoomTable.h"

namespace game::online {

namespace {

using Keys = MultiplayerConsts_core;
using systems::Match;
using systems::ServerConsts;
using systems::ServerMethodsNames;

constexpr const char* Appoint =
    "INSERT INTO developers (account) SELECT id FROM accounts WHERE username = $1 OR email = $2 "
    "ON CONFLICT (account) DO UPDATE SET account = excluded.account";
constexpr const char* Dismiss =
    "DELETE FROM developers WHERE account IN (SELECT id FROM accounts WHERE username = $1 OR email = $2)";
constexpr const char* IsOne = "SELECT 1 FROM developers WHERE account = $1";

constexpr const char* CreateRanking = "INSERT INTO test_rankings (board) VALUES ($1) ON CONFLICT (board) DO NOTHING";
constexpr const char* SetScore =
    "INSERT INTO rankings (board, account, score, updates, details) SELECT board, id, CAST($3 AS BIGINT), 1, '' "
    "FROM test_rankings, accounts WHERE board = $1 AND id = $2 "
    "ON CONFLICT (board, account) DO UPDATE SET score = excluded.score, updates = rankings.updates + 1";

/// What a developer does with the rooms of one layer.
struct RoomKind {
  const RoomCopyCalls& Calls;
  Statement (*FindOf)(const std::string& userId);
  std::vector<PlayedGame> (*Played)(const Rows& rows);
  Statement (*Load)(const std::string& id);
  std::string (*Packed)(const Rows& rows);
  /// Throws BytesError where it is no room.
  std::vector<Statement> (*Create)(const std::string& packed, const std::string& id, int64_t now);
  const char* Delete;
};

std::vector<PlayedGame> PlayedRooms(const Rows& rows) {
  std::vector<PlayedGame> games;
  for (const auto& room : Summaries(rows)) {
    const auto& values = room.Properties;
    if (!Read<bool>(values, Keys::GameStartedKey) || Read<bool>(values, Keys::GameEndedKey)) continue;
    games.push_back({room.Name, Read<int64_t>(values, Keys::GameLastMoveTimestampKey)});
  }
  return games;
}

std::vector<Statement> CreateRoomCopy(const std::string& packed, const std::string& id, int64_t now) {
  auto room = Unpack<RoomState>(packed);
  room.Name = id;
  room.Master = 0;
  for (auto& [number, actor] : room.Actors) actor.Active = false;
  return CreateStatements(room, now);
}

std::vector<PlayedGame> PlayedMatches(const Rows& rows) {
  std::vector<PlayedGame> games;
  for (const auto& match : systems::MatchesOf(rows)) {
    if (match.IsStarted() && !match.IsEnded()) games.push_back({match.Id, match.State.moveLimitTimestamp});
  }
  return games;
}

std::vector<Statement> CreateMatchCopy(const std::string& packed, const std::string& id, int64_t now) {
  auto match = Unpack<Match>(packed);
  match.Id = id;
  match.State.masterClient.clear();
  match.State.presences.clear();
  // Nobody is late there.
  match.State.moveLimitTimestamp = now;
  return systems::CreateStatements(match, {});
}

const RoomKind RoomKinds[] = {
    {LiveRoomCopies, SeatsStatement, PlayedRooms, LoadStatement, [](const Rows& rows) { return Pack(LoadRoom(rows)); },
     CreateRoomCopy, "DELETE FROM rooms WHERE name = $1"},
    {MatchCopies, [](const std::string& userId) { return systems::MatchesOfUserStatement(userId, 100); }, PlayedMatches,
     systems::LoadMatchStatement, [](const Rows& rows) { return Pack(systems::LoadMatch(rows)); }, CreateMatchCopy,
     "DELETE FROM matches WHERE id = $1"},
};

}  // namespace

Statement AppointDeveloper(const std::string& name) {
  return {Appoint, {name, Lower(name)}, true};
}

Statement DismissDeveloper(const std::string& name) {
  return {Dismiss, {name, Lower(name)}, true};
}

Developers::Developers(Office office) : office(office) {
  addRoomCopies();
  addTestRankings();
}

void Developers::addRoomCopies() {
  for (const auto& kind : RoomKinds) {
    add(kind.Calls.GamesOfUser, [this, &kind](const std::string& userId, const Reply<std::string>& reply) {
      this->office.Storage.Read(kind.FindOf(userId), [=](const Rows& rows) { reply(Pack(kind.Played(rows))); });
    });
    add(kind.Calls.Read, [this, &kind](const std::string& id, const Reply<std::string>& reply) {
      this->office.Storage.Read(kind.Load(id), [=](const Rows& rows) {
        rows.empty() ? reply.Refuse(1, "No such room") : reply(kind.Packed(rows));
      });
    });
    add(kind.Calls.Create, [this, &kind](const std::string& packed, const Reply<std::string>& reply) {
      auto& surroundings = this->office.Surroundings;
      const auto id = NewId(surroundings.RandomBytes(16));
      this->office.Storage.Write(kind.Create(packed, id, surroundings.Now()), [=](WriteResult result) {
        result == WriteResult::Written ? reply(id) : reply.Refuse(Unavailable());
      });
    });
    add(kind.Calls.Delete, [this, &kind](const std::string& id, const Reply<std::string>& reply) {
      this->office.Storage.Write({{kind.Delete, {id}}}, [=](WriteResult result) {
        result == WriteResult::Written ? reply() : reply.Refuse(Unavailable());
      });
    });
  }
}

void Developers::addTestRankings() {
  add(ServerMethodsNames::CreateTestLeaderboard, [this](const std::string& payload, const Reply<std::string>& reply) {
    const auto request = systems::FromJson<systems::CreateLeaderboardData>(payload);
    if (!request || request->leaderboardId.empty()) return reply.Refuse(1, "Which leaderboard?");
    const auto& board = request->leaderboardId;
    if (board == ServerConsts::LifeBestRankedStatisticsLeaderboardId || systems::FindSeason(board)) {
      return reply.Refuse(1, "People play for this one");
    }
    office.Storage.Write({{CreateRanking, {board}}}, [=](WriteResult result) {
      result == WriteResult::Written ? reply(board) : reply.Refuse(Unavailable());
    });
  });
  add(ServerMethodsNames::SubmitTestScore, [this](const std::string& payload, const Reply<std::string>& reply) {
    const auto request = systems::FromJson<systems::SetScoreData>(payload);
    if (!request) return reply.Refuse(1, "Which score?");
    const std::vector<Cell> values = {request->leaderboardId, request->userId, int64_t{request->score}};
    office.Storage.Write({{SetScore, values, true}}, [reply](WriteResult result) {
      if (result == WriteResult::Written) return reply();
      if (result == WriteResult::Refused) return reply.Refuse(1, "No such test leaderboard, or no such user");
      reply.Refuse(Unavailable());
    });
  });
}

void Developers::add(std::string_view name, Procedure procedure) {
  office.Procedures[std::string(name)] = [this, procedure = std::move(procedure)](
                                             Caller& caller, const std::string& payload, Reply<std::string> reply) {
    office.Storage.Read({IsOne, {caller.UserId}}, [=](const Rows& rows) {
      if (rows.empty()) return reply.Refuse(1, "Only for developers");
      try {
        procedure(payload, reply);
      } catch (const BytesError& error) {
        reply.Refuse(1, error.what());
      }
    });
  };
}

}  // namespace game::online
