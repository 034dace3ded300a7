#include "game/online/systems/tolvarine/RoomSeats.h"

#include <algorithm>

#include "game/foundation/PlayerTypes.h"
#include "game/online/systems/tolvarine/GameRecords.h"

namespace game::online::systems {

std::vector<Seat> SeatsOf(const Match& match, const std::string& localUserId) {
  std::vector<Seat> seats;
  for (const auto& [actorId, actor] : match.State.actorsData.actors) {
    const bool isLeaving = std::ranges::find(match.ActorsToConvert, actorId) != match.ActorsToConvert.end();
    Seat seat;
    seat.Nickname = actor.actorName;
    seat.ActorID = actorId;
    seat.PlayerInGameID = actor.actorInGameID;
    seat.PlayerType = isLeaving ? PlayerType::AIHard : actor.playerType;
    seat.PlayerColor = ReadSeatData(actor.actorCustomData).color;
    seat.SlotId = static_cast<int32_t>(seats.size());
    seat.UserId = actor.userId;
    seat.IsLocal = !actor.userId.empty() && actor.userId == localUserId;
    seat.IsActive = seat.IsAI() || match.State.presences.contains(actor.userId);
    seat.Ready = seat.PlayerColor != PlayerColor::Invalid;
    seat.RoomOwner = !actor.userId.empty() && actor.userId == match.State.roomOwner;
    seat.Kicked = !actor.kickedUserId.empty();
    seat.ActorIDBeforeKick = seat.Kicked ? actorId : -1;
    seats.push_back(std::move(seat));
  }
  return seats;
}

RoomSettings SettingsOf(const Match& match) {
  const auto game = ReadGameData(match.State.label.customData);
  return {match.State.label.name, game.map, game.rules, match.State.label.maxPlayers};
}

}  // namespace game::online::systems
