#include "game/online/server/developers/Developers.h"

#include "game/online/server/accounts/Accounts.h"
#include "game/online/server/rooms/RoomTable.h"

namespace game::online {

namespace {

using Keys = MultiplayerConsts_core;

constexpr const char* Appoint = "INSERT INTO developers (account) VALUES ($1) ON CONFLICT DO NOTHING";
constexpr const char* Dismiss = "DELETE FROM developers WHERE account = $1";
constexpr const char* IsOne = "SELECT 1 FROM developers WHERE account = $1";

std::vector<PlayedGame> playedRooms(const Rows& rows) {
  std::vector<PlayedGame> games;
  for (const auto& room : Summaries(rows)) {
    const auto& values = room.Properties;
    if (!Read<bool>(values, Keys::GameStartedKey) || Read<bool>(values, Keys::GameEndedKey)) continue;
    games.push_back({room.Name, Read<int64_t>(values, Keys::GameLastMoveTimestampKey)});
  }
  return games;
}

std::vector<Statement> createRoomCopy(const std::string& packed, const std::string& id, int64_t now) {
  auto room = Unpack<RoomState>(packed);
  room.Name = id;
  room.Master = 0;
  for (auto& [number, actor] : room.Actors) actor.Active = false;
  return CreateStatements(room, now);
}

}  // namespace

const CopiedRooms LiveRoomCopying = {
    LiveRoomCopies, SeatsStatement,  playedRooms, LoadStatement, [](const Rows& rows) { return Pack(LoadRoom(rows)); },
    createRoomCopy, DeleteStatements};

Statement AppointDeveloper(const std::string& userId) {
  return {Appoint, {userId}};
}

Statement DismissDeveloper(const std::string& userId) {
  return {Dismiss, {userId}};
}

void AddRoomCopies(Office office, const CopiedRooms& rooms) {
  const auto add = [office](std::string_view name, DeveloperProcedure procedure) {
    AddDeveloperProcedure(office, name, std::move(procedure));
  };
  add(rooms.Calls.GamesOfUser, [=](const std::string& userId, const Reply<std::string>& reply) {
    office.Storage.Read(rooms.FindOf(userId), [=](const Rows& found) { reply(Pack(rooms.Played(found))); });
  });
  add(rooms.Calls.Read, [=](const std::string& id, const Reply<std::string>& reply) {
    office.Storage.Read(rooms.Load(id), [=](const Rows& found) {
      if (found.empty()) {
        reply.Refuse(1, "No such room");
      } else {
        reply(rooms.Packed(found));
      }
    });
  });
  add(rooms.Calls.Create, [=](const std::string& packed, const Reply<std::string>& reply) {
    const auto id = NewId(office.Surroundings.RandomBytes(16));
    office.Storage.Write(rooms.Create(packed, id, office.Surroundings.Now()), [=](WriteResult result) {
      if (result == WriteResult::Written) {
        reply(id);
      } else {
        reply.Refuse(Unavailable());
      }
    });
  });
  add(rooms.Calls.Delete, [=](const std::string& id, const Reply<std::string>& reply) {
    office.Storage.Write(rooms.Delete(id), [=](WriteResult result) {
      if (result == WriteResult::Written) {
        reply();
      } else {
        reply.Refuse(Unavailable());
      }
    });
  });
}

void AddDeveloperProcedure(Office office, std::string_view name, DeveloperProcedure procedure) {
  office.Procedures[std::string(name)] = [office, procedure = std::move(procedure)](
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
