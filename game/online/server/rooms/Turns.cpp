#include "game/online/server/rooms/Turns.h"

#include <algorithm>

#include "game/online/protocol/RoomProperties.h"
#include "game/online/server/notifications/NotificationTable.h"
#include "game/online/server/rooms/RoomTable.h"

namespace game::online {

namespace {

using Keys = TolvarineMultiplayerConsts;

constexpr int64_t Hour = int64_t{60} * 60 * 1000;
constexpr int32_t MostDays = 7;
/// Whoever sleeps or works still reads it in time.
constexpr int64_t WarnedBefore = 12 * Hour;

constexpr const char* SetLimit = "UPDATE rooms SET move_until = $2 WHERE name = $1";
constexpr const char* BeginLimit = "UPDATE rooms SET move_until = $2 WHERE name = $1 AND move_until = 0";
constexpr const char* FindLate = "SELECT name, step FROM rooms WHERE move_until > 0 AND move_until < $1 LIMIT 100";
constexpr const char* FindHurried =
    "SELECT summary FROM rooms WHERE move_until > $1 AND move_until < $1 + $2 AND NOT EXISTS "
    "(SELECT 1 FROM notifications WHERE room = name AND kind = $3 AND time > move_until - $2) LIMIT 100";
/// Whoever has moved isn't called any more.
constexpr const char* ForgetCall = "DELETE FROM notifications WHERE account = $1 AND room = $2 AND kind IN ($3, $4)";

/// Most steps change nothing about whose turn it is.
bool MayPassTurn(const RoomStep& step) {
  return std::ranges::any_of(step.Changes, [](const RoomChange& change) {
    const auto* properties = std::get_if<SetProperties>(&change);
    return properties ? properties->Values.contains(Keys::HumanActorsInOrder) ||
                            properties->Values.contains(Keys::GameEndedKey)
                      : std::holds_alternative<ActorLeft>(change) || std::holds_alternative<ActorRemoved>(change);
  });
}

bool HasMove(const RoomStep& step) {
  return std::ranges::any_of(step.Changes, [](const RoomChange& change) {
    const auto* event = std::get_if<RoomEvent>(&change);
    return event && event->Code == static_cast<uint8_t>(RoomEventCode::MadeActions);
  });
}

bool Contains(const std::vector<int32_t>& actors, int32_t actor) {
  return std::ranges::find(actors, actor) != actors.end();
}

void Tell(std::vector<Statement>& write, const RoomState& room, const Actor& actor, PushNotificationType kind,
          int64_t now) {
  const Value& shown = Find(room.Properties, Keys::RoomOptionsDisplayNameKey);
  write.push_back(AddNotification({.UserId = actor.UserId,
                                   .Room = room.Name,
                                   .Kind = kind,
                                   .Time = now,
                                   .Content = {{std::string(Keys::RoomOptionsDisplayNameKey), shown}}}));
}

}  // namespace

std::vector<Mover> MoversIn(const RoomState& room) {
  std::vector<Mover> movers;
  for (int32_t i = 0; i < Read<int32_t>(room.Properties, Keys::HumanActorsInOrder); ++i) {
    const auto actor = Read<int32_t>(room.Properties, IndexedKey(Keys::ActorNumberTurnKey, i));
    if (!room.FindActor(actor) || room.IsRemoved(actor)) continue;
    movers.push_back({actor, Read<int32_t>(room.Properties, IndexedKey(Keys::HumanActorsInOrder, i)),
                      Read<std::string>(room.Properties, IndexedKey(Keys::ActorNickTurnKey, i))});
  }
  return movers;
}

std::vector<int32_t> AwaitedIn(const RoomState& room) {
  std::vector<int32_t> awaited;
  if (!IsGameRunning(room)) return awaited;
  const auto movers = MoversIn(room);
  const auto first = std::ranges::min_element(movers, {}, &Mover::Group);
  for (const auto& mover : movers) {
    if (mover.Group == first->Group) awaited.push_back(mover.Actor);
  }
  return awaited;
}

TurnNews NewsOfTurn(const RoomState& room, RoomStep step, int64_t now) {
  TurnNews news;
  if (!MayPassTurn(step)) return news;
  auto after = Summary(room);
  step.Number = after.Step + 1;
  Apply(after, step);
  const bool wasRunning = IsGameRunning(room);
  const bool isRunning = IsGameRunning(after);
  const auto before = AwaitedIn(room);
  const auto awaited = AwaitedIn(after);

  // With the last seat the room is gone, too.
  if (!HasSeats(after)) return news;
  for (const auto& change : step.Changes) {
    const auto* removed = std::get_if<ActorRemoved>(&change);
    const auto* actor = removed && wasRunning ? room.FindActor(removed->Actor) : nullptr;
    if (actor) Tell(news.Write, room, *actor, PushNotificationType::TimeOver, now);
  }
  for (const auto number : before) {
    if (Contains(awaited, number) || after.IsRemoved(number)) continue;
    news.Write.push_back({ForgetCall,
                          {room.FindActor(number)->UserId, room.Name, static_cast<int64_t>(PushNotificationType::Turn),
                           static_cast<int64_t>(PushNotificationType::TimeForMoveAllmostOver)}});
  }
  bool isPassedOn = false;
  for (const auto& [number, actor] : after.Actors) {
    const bool isCalled = Contains(awaited, number) && !Contains(before, number);
    isPassedOn |= isCalled;
    if (actor.Active || after.IsRemoved(number)) continue;
    if (isRunning != wasRunning) {
      const auto kind = isRunning ? PushNotificationType::StartGame : PushNotificationType::EndGame;
      Tell(news.Write, room, actor, kind, now);
    } else if (isCalled) {
      Tell(news.Write, room, actor, PushNotificationType::Turn, now);
      news.Called.push_back(actor.UserId);
    }
  }

  const auto days = Read<int32_t>(room.Properties, Keys::RoomOptionsTimeLimitForMoveKey);
  if (days < 1 || days > MostDays) return news;
  // Where all who are left have to move, nobody waits for the others.
  if (awaited.size() == MoversIn(after).size()) {
    news.Write.push_back({SetLimit, {room.Name, int64_t{0}}});
    return news;
  }
  // While several players move at the same time, one who has moved gives the others no more time.
  const bool hasMoved = HasMove(step) && awaited == std::vector{step.Author};
  news.Write.push_back({isPassedOn || hasMoved ? SetLimit : BeginLimit, {room.Name, now + days * 24 * Hour}});
  return news;
}

Statement LateRoomsStatement(int64_t now) {
  return {FindLate, {now}};
}

Statement HurriedRoomsStatement(int64_t now) {
  return {FindHurried, {now, WarnedBefore, static_cast<int64_t>(PushNotificationType::TimeForMoveAllmostOver)}};
}

std::vector<Statement> WarnStatements(const RoomState& room, int64_t now) {
  std::vector<Statement> write;
  for (const auto number : AwaitedIn(room)) {
    const auto* actor = room.FindActor(number);
    if (!actor->Active) Tell(write, room, *actor, PushNotificationType::TimeForMoveAllmostOver, now);
  }
  return write;
}

}  // namespace game::online
