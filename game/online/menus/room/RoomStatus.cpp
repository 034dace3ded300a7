#include "game/online/menus/room/RoomStatus.h"

#include <algorithm>

#include "game/online/roomgame/SeatColors.h"
#include "game/rules/model/LogicConsts.h"
#include "game/services/texts/FillText.h"
#include "game/services/texts/JoinTexts.h"

namespace game {

namespace {

constexpr std::string_view TeamsIncomplete = "LKey_Start_Requirement";
constexpr std::string_view SeatsFree = "LKey_Online_StartsWhenFull";

bool isOwnedHere(const std::vector<Seat>& seats) {
  return std::ranges::any_of(seats, [](const Seat& seat) { return seat.RoomOwner && seat.IsLocal; });
}

bool mustFill(const RoomEntry& room, const std::vector<Seat>& seats, const OnlineKind& kind) {
  return kind.StartsWhenFull && std::ssize(seats) < room.MaxPlayers;
}

/// Whether the player is ready, or will be in a moment because he has a colour.
bool hasChosen(const Seat& seat) {
  return seat.Ready || seat.PlayerColor != PlayerColor::Invalid;
}

bool areTeamsReady(const RoomEntry& room, const std::vector<Seat>& seats) {
  return !room.IsTeamPlay() || AreTeamsComplete(seats, room.MaxPlayers);
}

}  // namespace

std::string_view GetRoomStatusKey(const IRooms& rooms, const RoomEntry& room, const std::vector<Seat>& seats,
                                  const OnlineKind& kind) {
  if (rooms.CanGameBeStarted()) return isOwnedHere(seats) ? "LKey_StartGameWhenYouAreReady" : "LKey_NotStartedGameKey";
  if (rooms.IsOnlyOneHumanInClosedRoom()) return "LKey_allYourFriendsHaveLeftYou";
  if (mustFill(room, seats, kind)) return SeatsFree;
  if (std::ssize(seats) < LogicConsts::MinPlayersNumber) return "LKey_MinimumNumberOfPlayersIsNeeded";
  if (!std::ranges::all_of(seats, hasChosen)) return "LKey_AllPlayersMustBeReady";
  // With an odd number of players, somebody has no partner.
  return areTeamsReady(room, seats) || seats.size() % 2 == 0 ? "LKey_NotStartedGameKey" : TeamsIncomplete;
}

std::string ExplainRefusedStart(const RoomEntry& room, const std::vector<Seat>& seats, const OnlineKind& kind) {
  std::vector<std::string> reasons;
  if (mustFill(room, seats, kind)) {
    reasons.push_back(Translate(SeatsFree));
  } else if (std::ssize(seats) < LogicConsts::MinPlayersNumber) {
    reasons.push_back(Translate("LKey_CantStartGame", {std::to_string(LogicConsts::MinPlayersNumber)}));
  } else if (!areTeamsReady(room, seats)) {
    reasons.push_back(Translate(TeamsIncomplete));
  }
  std::vector<std::string> considering;
  for (const Seat& seat : seats) {
    if (!seat.Ready) considering.push_back(seat.Nickname);
  }
  if (!considering.empty()) {
    if (room.IsTeamPlay()) reasons.push_back(Translate("LKey_Ready_Status_Requirement"));
    reasons.push_back(Translate("LKey_Players_Consider_Joining", {Enumerate(considering)}));
  }
  std::string text;
  for (const auto& reason : reasons) text += (text.empty() ? "" : "\n") + reason;
  return text;
}

}  // namespace game
