/*
 * Translates a match's state into the seats and settings that the game's own room code uses.
 * SeatsOf works in two passes: it first copies the actors with the slots they asked for, then
 * fills the gaps with freeSlotOf. The result is built anew for each call and doesn't change the
 * match.
 */
#include "kit/online/systems/tolvarine/RoomSeats.h"

#include <algorithm>

#include "game/foundation/PlayerTypes.h"
#include "game/online/roomgame/SeatColors.h"
#include "game/rules/model/LogicConsts.h"
#include "kit/online/systems/tolvarine/GameRecords.h"

namespace game::online::systems {

namespace {

// Returns the lowest slot from 0 up that no seat has; seats still at -1 don't get in the way.
int32_t freeSlotOf(const std::vector<Seat>& seats) {
  int32_t slot = 0;
  while (std::ranges::find(seats, slot, &Seat::SlotId) != seats.end()) ++slot;
  return slot;
}

}  // namespace

std::vector<Seat> SeatsOf(const Match& match, const std::string& localUserId) {
  std::vector<Seat> seats;
  for (const auto& [actorId, actor] : match.State.actorsData.actors) {
    const bool isLeaving = std::ranges::find(match.ActorsToConvert, actorId) != match.ActorsToConvert.end();
    Seat seat;
    seat.Nickname = actor.actorName;
    seat.ActorID = actorId;
    seat.PlayerInGameID = actor.actorInGameID;
    seat.PlayerType = isLeaving ? PlayerType::AIHard : actor.playerType;
    const auto data = ReadSeatData(actor.actorCustomData);
    seat.PlayerColor = data.color;
    // A slot beyond the game's limit is treated as not chosen.
    seat.SlotId = data.slot < LogicConsts::MaxPlayersNumber ? data.slot : -1;
    seat.UserId = actor.userId;
    seat.IsLocal = !actor.userId.empty() && actor.userId == localUserId;
    seat.IsActive = seat.IsAI() || match.State.presences.contains(actor.userId);
    seat.Ready = seat.PlayerColor != PlayerColor::Invalid;
    seat.RoomOwner = !actor.userId.empty() && actor.userId == match.State.roomOwner;
    seat.Kicked = !actor.kickedUserId.empty();
    seat.ActorIDBeforeKick = seat.Kicked ? actorId : -1;
    seats.push_back(std::move(seat));
  }
  for (auto& seat : seats) {
    // This waits until the chosen slots are all known, so nobody is given a slot that a later
    // actor asked for. Slots -1, 0, -1 become 1, 0, 2.
    if (seat.SlotId < 0) seat.SlotId = freeSlotOf(seats);
  }
  return seats;
}

RoomSettings SettingsOf(const Match& match) {
  const auto& label = match.State.label;
  return {label.name, label.maxPlayers, ReadRoomOptions(label.customData)};
}

}  // namespace game::online::systems
