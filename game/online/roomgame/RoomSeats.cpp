#include "game/online/roomgame/RoomSeats.h"

#include <algorithm>
#include <set>

#include "game/foundation/EnumNames.h"
#include "game/foundation/PlayerTypes.h"
#include "game/online/protocol/RoomProperties.h"
#include "game/online/roomgame/SeatColors.h"
#include "game/rules/model/EnumsLogic.h"
#include "game/rules/model/LogicConsts.h"

namespace game {

namespace {

using Keys = TolvarineMultiplayerConsts;
using online::Dictionary;
using online::IndexedKey;
using online::Read;

constexpr TimeLimitForMove TimeLimits[] = {TimeLimitForMove::NoLimit, TimeLimitForMove::OneDay,
                                           TimeLimitForMove::TwoDays, TimeLimitForMove::ThreeDays,
                                           TimeLimitForMove::OneWeek, TimeLimitForMove::LiveGame};

/// The index of the colour or slot that an actor has; -1 if he has none.
int32_t placeOf(const Dictionary& room, std::string_view key, int32_t actor) {
  for (int32_t index = 0; index < LogicConsts::MaxPlayersNumber; ++index) {
    if (Read<int32_t>(room, IndexedKey(key, index)) == actor) return index;
  }
  return -1;
}

void readPlaces(const Dictionary& room, Seat& seat) {
  seat.PlayerColor = static_cast<PlayerColor>(placeOf(room, Keys::PlayerColorKey, seat.ActorID) + 1);
  seat.SlotId = placeOf(room, Keys::PlayerSlotKey, seat.ActorID);
}

Seat seatOf(const online::RoomState& room, const online::Actor& actor, bool isLocal) {
  Seat seat;
  seat.Nickname = actor.Nickname;
  seat.ActorID = actor.Number;
  seat.UserId = actor.UserId;
  seat.PlayerType = PlayerType::Human;
  seat.IsLocal = isLocal;
  seat.IsActive = actor.Active;
  seat.RoomOwner = actor.Number == room.Owner();
  seat.Ready = Read<bool>(room.Properties, IndexedKey(Keys::PlayerReadyKey, actor.Number));
  seat.PlayerInGameID = Read<int32_t>(room.Properties, IndexedKey(Keys::PlayerInGameIDKey, actor.Number), -1);
  readPlaces(room.Properties, seat);
  return seat;
}

Seat aiSeatOf(const Dictionary& room, int32_t shortId, bool isLocal) {
  Seat seat;
  seat.ActorID = Keys::AIPlayerBaseActorID + shortId;
  seat.Nickname = Read<std::string>(room, IndexedKey(Keys::AIPlayerNameKey, shortId));
  seat.PlayerType = Read<PlayerType>(room, IndexedKey(Keys::AIPlayerType, shortId));
  seat.PlayerInGameID = Read<int32_t>(room, IndexedKey(Keys::AIPlayerInGameIDKey, shortId), -1);
  seat.Kicked = Read<bool>(room, IndexedKey(Keys::KickedActorsKey, shortId));
  seat.ActorIDBeforeKick = Read<int32_t>(room, IndexedKey(Keys::AIPlayerActorIDBeforeKickKey, shortId), -1);
  seat.IsLocal = isLocal;
  seat.IsActive = seat.Ready = true;
  readPlaces(room, seat);
  return seat;
}

int32_t shortId(const Seat& seat) {
  return seat.ActorID - Keys::AIPlayerBaseActorID;
}

int32_t aiPlayersIn(const online::RoomState& room) {
  return Read<int32_t>(room.Properties, Keys::AIPlayersCountKey);
}

/// Adds an AI player to the end of the list of AI players.
void addToList(const online::RoomState& room, const Seat& seat, Dictionary& values) {
  const int32_t count = aiPlayersIn(room);
  values[std::string(Keys::AIPlayersCountKey)] = count + 1;
  values[IndexedKey(Keys::AIPlayersActorIDsKey, count)] = shortId(seat);
}

}  // namespace

int32_t PlacesIn(const online::RoomState& room) {
  return PlacesFor(room.MaxPlayers);
}

std::vector<Seat> SeatsOf(const online::RoomState& room, int32_t localActor) {
  std::vector<Seat> seats;
  for (const auto& [number, actor] : room.Actors) seats.push_back(seatOf(room, actor, number == localActor));
  for (const int32_t shortId : online::AIPlayersIn(room)) {
    seats.push_back(aiSeatOf(room.Properties, shortId, room.Master == localActor));
  }
  return seats;
}

int32_t PlayerInGameIdOf(const online::RoomState& room, int32_t actor) {
  const auto own = Read<int32_t>(room.Properties, IndexedKey(Keys::PlayerInGameIDKey, actor), -1);
  if (own >= 0) return own;
  for (const Seat& seat : SeatsOf(room, 0)) {
    if (seat.ActorIDBeforeKick == actor) return seat.PlayerInGameID;
  }
  return -1;
}

RoomSettings SettingsOf(const online::RoomState& room) {
  return {Read<std::string>(room.Properties, Keys::RoomOptionsDisplayNameKey), PlacesIn(room),
          ReadRoomOptions(room.Properties)};
}

std::string WhyNoGameFits(const online::RoomState& room) {
  const auto& [limit, selection, map, hashedRules] = ReadRoomOptions(room.Properties);
  RulesDataContainer rules{};
  rules.SetupFromHashedValue(hashedRules);
  if (!rules.IsValid() || rules.GetHashedValue() != hashedRules) return "there are no such rules";
  if (map == MapName::Invalid || NameOf(map).empty()) return "there is no such board";
  if (NameOf(selection).empty() || std::ranges::find(TimeLimits, limit) == std::end(TimeLimits))
    return "no such choice";
  const int32_t places = PlacesIn(room);
  if (IsTeamPlay(SettingsOf(room)) && (places % 2 != 0 || places < LogicConsts::MinPlayersNumberInTeamPlay))
    return "so many make no teams";
  return room.MaxPlayers != 0 && room.MaxPlayers != places ? "so many can't play" : "";
}

std::string WhatIsWrongWithSeats(const online::RoomState& room) {
  const auto seats = SeatsOf(room);
  if (std::ssize(seats) > PlacesIn(room)) return "there are no more places";
  if (std::ssize(online::AIPlayersIn(room)) != aiPlayersIn(room)) return "some AI players are missing";
  const bool isTeamPlay = IsTeamPlay(SettingsOf(room));
  std::set<int32_t> owners = {0};
  for (const Seat& seat : seats) {
    const bool isAI = seat.ActorID > Keys::AIPlayerBaseActorID;
    if (isAI != IsAI(seat.PlayerType) || ToInt(seat.PlayerType) == 0) return "nobody plays like that";
    if (!owners.insert(seat.ActorID).second) return "somebody sits there twice";
    if (seat.SlotId >= PlacesIn(room)) return "there is no such place";
    const bool hasColor = seat.PlayerColor != PlayerColor::Invalid;
    if (isTeamPlay && hasColor && !IsColorOfOwnTeam(seat, seats)) return "another team has this colour";
  }
  for (const auto key : {Keys::PlayerColorKey, Keys::PlayerSlotKey}) {
    std::set<int32_t> served;
    for (int32_t index = 0; index < LogicConsts::MaxPlayersNumber; ++index) {
      const auto owner = Read<int32_t>(room.Properties, IndexedKey(key, index));
      // The properties may still name people who have left as the owners of colours and slots, but not AI players.
      if (!owners.contains(owner) && owner > Keys::AIPlayerBaseActorID) return "nobody has that place";
      if (owner != 0 && !served.insert(owner).second) return "each has one place, and one colour";
    }
  }
  return {};
}

int32_t NextAIActorID(const online::RoomState& room) {
  const auto taken = online::AIPlayersIn(room);
  const auto isFree = [&taken](int32_t number) { return std::ranges::find(taken, number) == taken.end(); };
  int32_t next = taken.empty() ? 1 : taken.back() + 1;
  if (next >= Keys::AIPlayerBaseActorID || !isFree(next)) next = 1;
  while (!isFree(next)) ++next;
  return Keys::AIPlayerBaseActorID + next;
}

Dictionary PropertiesOfAISeat(const Seat& seat) {
  Dictionary values = {{IndexedKey(Keys::AIPlayerNameKey, shortId(seat)), seat.Nickname},
                       {IndexedKey(Keys::AIPlayerType, shortId(seat)), seat.PlayerType},
                       {IndexedKey(Keys::AIPlayerInGameIDKey, shortId(seat)), seat.PlayerInGameID}};
  if (seat.PlayerColor != PlayerColor::Invalid) {
    values[IndexedKey(Keys::PlayerColorKey, EnumsLogic::ToIndex(seat.PlayerColor))] = seat.ActorID;
  }
  if (seat.SlotId >= 0) values[IndexedKey(Keys::PlayerSlotKey, seat.SlotId)] = seat.ActorID;
  return values;
}

Dictionary PropertiesOfNewAISeat(const online::RoomState& room, const Seat& seat) {
  Dictionary values = PropertiesOfAISeat(seat);
  addToList(room, seat, values);
  return values;
}

Dictionary PropertiesOfDeletedAISeat(const online::RoomState& room, const Seat& seat) {
  Dictionary values;
  for (const auto& [key, value] : PropertiesOfAISeat(seat)) values[key] = {};
  // The AI players that follow in the list move up by one position.
  const int32_t count = aiPlayersIn(room);
  const auto at = [&room](int32_t position) {
    return Read<int32_t>(room.Properties, IndexedKey(Keys::AIPlayersActorIDsKey, position));
  };
  int32_t position = 0;
  while (position < count && at(position) != shortId(seat)) ++position;
  for (; position < count - 1; ++position) values[IndexedKey(Keys::AIPlayersActorIDsKey, position)] = at(position + 1);
  values[IndexedKey(Keys::AIPlayersActorIDsKey, count - 1)] = {};
  values[std::string(Keys::AIPlayersCountKey)] = count - 1;
  return values;
}

Dictionary PropertiesOfConversion(const online::RoomState& room, const Seat& seat) {
  Seat successor = seat;
  successor.ActorID = NextAIActorID(room);
  successor.PlayerType = PlayerType::AIHard;
  Dictionary values = PropertiesOfAISeat(successor);
  addToList(room, successor, values);
  values[IndexedKey(Keys::KickedActorsKey, shortId(successor))] = true;
  values[IndexedKey(Keys::AIPlayerActorIDBeforeKickKey, shortId(successor))] = seat.ActorID;
  values[IndexedKey(Keys::PlayerInGameIDKey, seat.ActorID)] = -1;
  return values;
}

Dictionary PropertiesOfStart(const online::RoomState& room, const std::vector<Seat>& players) {
  Dictionary values;
  for (const Seat& seat : players) {
    if (seat.IsAI()) {
      values[IndexedKey(Keys::AIPlayerNameKey, shortId(seat))] = seat.Nickname;
      values[IndexedKey(Keys::AIPlayerInGameIDKey, shortId(seat))] = seat.PlayerInGameID;
    } else {
      values[IndexedKey(Keys::PlayerInGameIDKey, seat.ActorID)] = seat.PlayerInGameID;
      values[IndexedKey(Keys::ActorRequestedRestart, seat.ActorID)] = false;
      values[IndexedKey(Keys::PlayerReadyKey, seat.ActorID)] = false;
    }
    if (seat.PlayerColor == PlayerColor::Invalid) continue;
    values[IndexedKey(Keys::PlayerColorKey, EnumsLogic::ToIndex(seat.PlayerColor))] = seat.ActorID;
  }
  if (room.Properties.contains(Keys::RestartedGameKey)) values[std::string(Keys::RestartedGameKey)] = false;
  return values;
}

}  // namespace game
