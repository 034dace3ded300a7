#include "game/online/roomgame/SeatColors.h"

#include <algorithm>

#include "game/rules/model/EnumsLogic.h"
#include "game/rules/model/LogicConsts.h"

namespace game {

namespace {

/// Returns the index of the team to which a slot belongs. A player without a slot counts as a member of the first team.
size_t teamOf(int32_t slot, int32_t places) {
  const int32_t teams = places / 2;
  return static_cast<size_t>(slot / 2 * 2 * teams / places);
}

PlayerColor colorInTeam(const Seat& seat, std::span<const Seat> seats, int32_t maxPlayers) {
  const auto teams = GetTeamData(seats, maxPlayers);
  const size_t index = teamOf(seat.SlotId, PlacesFor(maxPlayers));
  if (index >= teams.size()) return PlayerColor::Invalid;
  const auto& used = teams[index].UsedColors;
  for (const auto color : EnumsLogic::ToPlayerColors(teams[index].GroupColor)) {
    if (std::ranges::find(used, color) == used.end()) return color;
  }
  return PlayerColor::Invalid;
}

}  // namespace

int32_t PlacesFor(int32_t maxPlayers) {
  return maxPlayers >= LogicConsts::MinPlayersNumber && maxPlayers <= LogicConsts::MaxPlayersNumber
             ? maxPlayers
             : LogicConsts::MaxPlayersNumber;
}

std::array<bool, LogicConsts::MaxPlayersNumber> GetAvailablePlayerColorsFlagsArray(std::span<const Seat> seats) {
  std::array<bool, LogicConsts::MaxPlayersNumber> available;
  available.fill(true);
  for (const Seat& seat : seats) {
    if (seat.PlayerColor != PlayerColor::Invalid) available.at(EnumsLogic::ToIndex(seat.PlayerColor)) = false;
  }
  return available;
}

std::vector<PlayerColor> GetUntakenPlayerColorsList(std::span<const Seat> seats) {
  std::vector<PlayerColor> colors;
  const auto available = GetAvailablePlayerColorsFlagsArray(seats);
  for (int32_t i = 0; i < LogicConsts::MaxPlayersNumber; ++i) {
    if (available.at(i)) colors.push_back(EnumsLogic::ToPlayerColor(i));
  }
  return colors;
}

std::vector<TeamData> GetTeamData(std::span<const Seat> seats, int32_t maxPlayers) {
  std::vector<Seat> placed;
  std::ranges::copy_if(seats, std::back_inserter(placed), [](const Seat& seat) { return seat.SlotId >= 0; });
  std::ranges::stable_sort(placed, {}, &Seat::SlotId);

  const int32_t places = PlacesFor(maxPlayers);
  std::vector<TeamData> teams(places / 2);
  for (const Seat& seat : placed) {
    const size_t index = teamOf(seat.SlotId, places);
    if (index >= teams.size()) continue;
    if (seat.PlayerColor != PlayerColor::Invalid) teams[index].UsedColors.push_back(seat.PlayerColor);
    teams[index].UsedSlotIds.push_back(seat.SlotId);
  }

  std::vector<GroupColor> free = {GroupColor::Red, GroupColor::Green, GroupColor::Blue};
  for (TeamData& team : teams) {
    if (team.UsedColors.empty()) continue;
    team.GroupColor = EnumsLogic::ToGroupColor(team.UsedColors.front());
    std::erase(free, team.GroupColor);
  }
  for (size_t i = 0; i < teams.size(); ++i) {
    teams[i].TeamId = static_cast<int32_t>(i);
    if (teams[i].GroupColor != GroupColor::Invalid || free.empty()) continue;
    teams[i].GroupColor = free.front();
    free.erase(free.begin());
  }
  return teams;
}

bool IsColorOfOwnTeam(const Seat& seat, std::span<const Seat> seats) {
  const auto group = EnumsLogic::ToGroupColor(seat.PlayerColor);
  return seat.SlotId >= 0 && std::ranges::all_of(seats, [&](const Seat& other) {
           const bool isPartner = other.SlotId / 2 == seat.SlotId / 2;
           return other.PlayerColor == PlayerColor::Invalid ||
                  isPartner == (EnumsLogic::ToGroupColor(other.PlayerColor) == group);
         });
}

bool AreTeamsComplete(std::span<const Seat> seats, int32_t maxPlayers) {
  if (std::ssize(seats) < LogicConsts::MinPlayersNumberInTeamPlay || seats.size() % 2 != 0) return false;
  if (std::ranges::any_of(seats, [](const Seat& seat) { return seat.SlotId < 0; })) return false;
  return std::ranges::all_of(GetTeamData(seats, maxPlayers), [](const TeamData& team) {
    return team.UsedSlotIds.empty() || team.UsedSlotIds.size() == 2;
  });
}

void FillInColors(std::vector<Seat>& seats, bool teamPlay, int32_t maxPlayers) {
  for (Seat& seat : seats) {
    if (seat.PlayerColor != PlayerColor::Invalid) continue;
    if (teamPlay) {
      seat.PlayerColor = colorInTeam(seat, seats, maxPlayers);
    } else if (const auto free = GetUntakenPlayerColorsList(seats); !free.empty()) {
      seat.PlayerColor = free.front();
    }
  }
}

}  // namespace game
