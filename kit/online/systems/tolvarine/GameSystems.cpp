/*
 * Fits the general room systems to this game by deriving seats, colours and readiness from the
 * socket's current match. An actor's custom data holds his colour, and having one is what makes
 * him ready; GameRoom then checks that the room is full and ready before a start. RoomGameplay
 * builds the model from the same seats, which it also lends to its RoomModelManager.
 */
#include "kit/online/systems/tolvarine/GameSystems.h"

#include <algorithm>

#include "game/foundation/Randomizer_core.h"
#include "game/online/roomgame/SeatColors.h"
#include "game/rules/model/EnumsLogic.h"
#include "game/rules/model/GameModel.h"
#include "kit/online/systems/tolvarine/GameRecords.h"
#include "kit/online/systems/tolvarine/RoomSeats.h"

namespace game::online::systems {

bool RoomActors::IsPlayerReady(int32_t actorID) const {
  const auto actor = actors().find(actorID);
  return actor != actors().end() && ReadSeatData(actor->second.actorCustomData).color != PlayerColor::Invalid;
}

// The lambda reads the seats at the time of each call, so the manager sees players who came or
// left later. It holds `this`, so the object must stay at its address.
RoomGameplay::RoomGameplay(const GameServer& server)
    : GameplaySystem_core(server), models([this] { return seats(); }) {}

std::vector<Seat> RoomGameplay::seats() const {
  const auto* match = socket.CurrentMatch();
  // With an empty user id no seat counts as local, so the list doesn't depend on whose device
  // builds it.
  return match ? SeatsOf(*match, "") : std::vector<Seat>();
}

std::unique_ptr<GameModelBase_core> RoomGameplay::createNewGameModel() {
  // A match must exist here, unlike in seats(), which returns an empty list without one.
  const auto& match = *socket.CurrentMatch();
  const auto settings = SettingsOf(match);
  auto players = seats();
  SeatPlayers(players, settings);
  // The seed comes from the server's time. OnlineRehearsal controls that time, and so gets the same game again.
  const int64_t created = match.State.moveLimitTimestamp / 1'000;
  return GetNewGameModel(players, settings, Randomizer_core::GetNewTimeSeed(created));
}

std::map<int32_t, int32_t> RoomGameplay::getActorsInGameIdsDictionary() const {
  std::map<int32_t, int32_t> ids;
  const auto* match = socket.CurrentMatch();
  if (!match) return ids;
  auto players = seats();
  // Before the start the match doesn't hold the final numbers yet, so they are worked out with the
  // same SeatPlayers call as in createNewGameModel. Afterwards the numbers stored in the match
  // count.
  if (!match->IsStarted()) SeatPlayers(players, SettingsOf(*match));
  for (const auto& seat : players) ids[seat.ActorID] = seat.PlayerInGameID;
  return ids;
}

bool RoomGameplay::isAlreadyOnScreen(const std::any& moveInfo) const {
  const auto* move = std::any_cast<MoveInfo>(&moveInfo);
  return move && !move->Actions.empty();
}

bool GameRoom::CanGameBeStarted() const {
  if (!RoomSystem_core::CanGameBeStarted() || !State()) return false;
  const bool isFull = GetNumberOfPlayersInRoom() == GetMaxNumberOfPlayersInRoom();
  const auto decision = GetCurrentDecisionData();
  // In a matchmaker's room with 4 expected actors, 3 votes aren't enough, even if the room is
  // full.
  const bool isWanted = GetRoomCreationType() != RoomCreationType::Automatchmaking ||
                        (decision && decision->votes.size() == State()->expectedActors.size());
  return isFull && isWanted && Systems().Actors.AreAllPlayersReadyToPlay();
}

bool GameRoom::CheckIfActorCustomDataIsLegalToJoin(const ActorCustomData_Core& actorCustomData) const {
  const auto color = ReadSeatData(actorCustomData).color;
  const auto* match = socket.CurrentMatch();
  if (!match || color == PlayerColor::Invalid) return false;
  const auto seats = SeatsOf(*match, "");
  return std::ranges::find(seats, color, &Seat::PlayerColor) == seats.end();
}

std::map<int32_t, int32_t> GameRoom::GetUniqueValuesDict(const ActorCustomData_Core& actorCustomData) const {
  constexpr int32_t Color = 1;
  constexpr int32_t Slot = 2;
  const auto data = ReadSeatData(actorCustomData);
  std::map<int32_t, int32_t> uniques = {{Color, static_cast<int32_t>(data.color)}};
  // The keys tell the two kinds of value apart: colour value 2 with slot 3 gives {1: 2, 2: 3}. An
  // unset slot is left out, or two players without a slot would seem to clash.
  if (data.slot >= 0) uniques.emplace(Slot, data.slot);
  return uniques;
}

ActorCustomData_Core GameActorData::GetRandomActorCustomData(game::PlayerType /*playerType*/) const {
  const auto* match = socket.CurrentMatch();
  if (!match) return {};
  const auto& expected = match->State.expectedActors;
  if (const auto own = expected.find(LocalUserId); own != expected.end()) {
    // The third expected user gets place 2 and the colour for it, without having to know what the
    // others take.
    const auto place = static_cast<int32_t>(std::distance(expected.begin(), own));
    return ToCustomData(SeatData{EnumsLogic::ToPlayerColor(place)});
  }
  const auto free = GetUntakenPlayerColorsList(SeatsOf(*match, LocalUserId));
  return free.empty() ? ActorCustomData_Core() : ToCustomData(SeatData{free.front()});
}

}  // namespace game::online::systems
