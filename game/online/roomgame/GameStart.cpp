#include "game/online/roomgame/GameStart.h"

#include <algorithm>

#include "game/online/roomgame/SeatColors.h"
#include "game/rules/maps/Board.h"
#include "game/rules/maps/BoardFile.h"
#include "game/rules/model/GameModel.h"
#include "game/rules/model/LogicConsts.h"
#include "game/rules/model/NewGameData.h"
#include "game/rules/timeline/TimelineTruncateSystem.h"

namespace game {

namespace {

RulesDataContainer rulesOf(const RoomSettings& room) {
  RulesDataContainer rules{};
  rules.SetupFromHashedValue(room.Options.Rules);
  return rules;
}

}  // namespace

bool IsTeamPlay(const RoomSettings& room) {
  return rulesOf(room).ruleVariantTeamPlay == RuleVariantTeamPlay::Enabled;
}

bool CanGameStart(std::span<const Seat> seats, const RoomSettings& room) {
  if (std::ssize(seats) < LogicConsts::MinPlayersNumber || std::ssize(seats) > LogicConsts::MaxPlayersNumber)
    return false;
  return std::ranges::all_of(seats, &Seat::Ready) && (!IsTeamPlay(room) || AreTeamsComplete(seats, room.MaxPlayers));
}

void SeatPlayers(std::vector<Seat>& seats, const RoomSettings& room) {
  FillInColors(seats, IsTeamPlay(room), room.MaxPlayers);
  std::ranges::stable_sort(seats, {}, &Seat::SlotId);
  for (size_t i = 0; i < seats.size(); ++i) seats[i].PlayerInGameID = static_cast<int32_t>(i);
}

std::unique_ptr<GameModel> GetNewGameModel(const std::vector<Seat>& seats, const RoomSettings& room, int32_t seed) {
  NewGameData data;
  data.GameNetworkMode = GameNetworkMode::Online;
  data.GameName = room.DisplayRoomName;
  data.MapName = room.Options.MapName;
  data.RulesDataContainer = rulesOf(room);
  for (const Seat& seat : seats) data.PlayersData.push_back({seat.Nickname, seat.PlayerType, seat.PlayerColor});

  auto game = std::make_unique<GameModel>(data, seed);
  game->SetGameModeType(data.GameModeType);
  CreateBoard(*game, ReadBoard(room.Options.MapName), 0);
  game->SetAsInitialized();
  game->GetSystem<TimelineTruncateSystem>().TruncateTimelineIfNeeded();
  return game;
}

}  // namespace game
