#include <charconv>

#include "game/online/server/rooms/RoomTable.h"
#include "game/online/server/rooms/Rooms.h"
#include "game/online/server/rooms/Turns.h"

namespace game::online {

namespace {

using Keys = TolvarineMultiplayerConsts;

/// Who ask for one list at the same time. Others get their turn before the next ones.
constexpr size_t MostTogether = 4;

/// Whose turn it is, and who comes next.
Dictionary Order(const RoomState& room) {
  const auto movers = MoversIn(room);
  Dictionary order = {{std::string(Keys::HumanActorsInOrder), static_cast<int32_t>(movers.size())}};
  for (size_t i = 0; i < movers.size(); ++i) {
    const auto index = static_cast<int32_t>(i);
    order[IndexedKey("o", index)] = movers[i].Group;
    order[IndexedKey("t", index)] = movers[i].Actor;
    order[IndexedKey("tn", index)] = movers[i].Nickname;
  }
  return order;
}

Dictionary ListEntry(const RoomState& room) {
  Dictionary entry;
  const auto set = [&entry](std::string_view key, Value value) { entry[std::string(key)] = std::move(value); };
  for (const auto& property : RoomProperties()) {
    if (auto value = ShownInLists(room, property.Key); property.Listed && !value.IsNull()) {
      set(property.Key, std::move(value));
    }
  }
  set("ac", static_cast<int32_t>(room.Actors.size()));
  set(Keys::RoomOptionsMaxPlayersNumberKey, room.MaxPlayers);
  // Only a game that has started has a turn.
  if (!Read<bool>(room.Properties, Keys::GameStartedKey)) return entry;
  set(Keys::ActorNumberTurnKey, Read<int32_t>(room.Properties, Keys::ActorNumberTurnKey));
  set(Keys::ActorNickTurnKey, Read<std::string>(room.Properties, Keys::ActorNickTurnKey));
  set(Keys::HumanActorsInOrder, Order(room));
  return entry;
}

/// People and AI players, without the one who asks.
Array Others(const RoomState& room, int32_t asking) {
  Array others;
  const auto add = [&](int32_t actor, std::string name) {
    others.push_back(Dictionary{{std::string(Keys::ActorNickTurnKey), std::move(name)},
                                {std::string(Keys::PlayerColorKey), ColorOf(room, actor)}});
  };
  for (const auto& [number, actor] : room.Actors) {
    if (number != asking && !room.IsRemoved(number)) add(number, actor.Nickname);
  }
  for (const int32_t shortId : AIPlayersIn(room)) {
    add(Keys::AIPlayerBaseActorID + shortId,
        Read<std::string>(room.Properties, IndexedKey(Keys::AIPlayerNameKey, shortId)));
  }
  return others;
}

Dictionary ListOf(const Rows& rows, std::string_view userId) {
  Dictionary answer;
  for (const auto& room : Summaries(rows)) {
    auto entry = ListEntry(room);
    if (const auto* actor = userId.empty() ? nullptr : room.FindUser(userId)) {
      entry["ActorNr"] = actor->Number;
      entry[std::string(Keys::OthersKey)] = Others(room, actor->Number);
      entry[std::string(Keys::PlayerColorKey)] = ColorOf(room, actor->Number) > 0;
      entry[std::string(Keys::ActorRequestedRestart)] =
          Read<bool>(room.Properties, IndexedKey(Keys::ActorRequestedRestart, actor->Number));
    }
    answer[room.Name] = std::move(entry);
  }
  return answer;
}

}  // namespace

void Rooms::addWebCalls() {
  office.WebCalls["GetGameList"] = [this](Caller& caller, const Dictionary&, Reply<Dictionary> reply) {
    office.Storage.Read(SeatsStatement(caller.UserId),
                        [reply, user = caller.UserId](const Rows& rows) { reply(ListOf(rows, user)); });
  };
  office.WebCalls["GetOpenGameList"] = [this](Caller&, const Dictionary&, Reply<Dictionary> reply) {
    auto asking = askingForOpen.lock();
    if (!asking || asking->size() >= MostTogether) {
      askingForOpen = asking = std::make_shared<std::vector<Reply<Dictionary>>>();
      office.Storage.Read(JoinableStatement(), [asking](const Rows& rows) {
        const auto list = ListOf(rows, {});
        for (const auto& each : *asking) each(list);
      });
    }
    asking->push_back(std::move(reply));
  };
  office.WebCalls["GetKickedActorsInGame"] = [this](Caller&, const Dictionary& request, Reply<Dictionary> reply) {
    with(Read<std::string>(request, "GameId"), [reply](LiveRoom* room) {
      Dictionary answer;
      for (const auto actor : room ? room->State.Removed : std::vector<int32_t>()) {
        answer[IndexedKey({}, actor)] = actor;
      }
      reply(answer);
    });
  };
  office.WebCalls["RemovePlayerFromGame"] = [this](Caller& caller, const Dictionary& request, Reply<Dictionary> reply) {
    removePlayer(caller.Connection, request, reply);
  };
  // Nobody needs to see a game to leave it.
  office.WebCalls["AbandonGame"] = [this](Caller& caller, const Dictionary& request, Reply<Dictionary> reply) {
    leave(presenceOf(caller), Read<std::string>(request, "GameId"), false, [reply] { reply(); });
  };
}

void Rooms::removePlayer(ConnectionId connection, const Dictionary& request, const Reply<Dictionary>& reply) {
  const auto* caller = office.Callers.Find(connection);
  if (!caller) return;
  with(caller->Room, [=, this, actor = caller->Actor](LiveRoom* room) {
    // Who is away in a running game loses his seat when his time has run out.
    if (!room || actor != room->State.Owner() || Read<bool>(room->State.Properties, Keys::GameStartedKey)) {
      return reply.Refuse(1, "Seats are the owner's, until the game starts");
    }
    const auto* removed = room->State.FindUser(Read<std::string>(request, "PlayfabId"));
    if (!removed || removed->Active) return reply.Refuse(1, "Nobody is away by that name");
    decide(*room, {.Changes = {ActorRemoved{removed->Number}}},
           {.Again = [=, this] { removePlayer(connection, request, reply); },
            .OnWritten = [reply](LiveRoom&, const RoomStep&) { reply(); }});
  });
}

}  // namespace game::online
