#include "tests/game/rules/Games.h"

#include "game/rules/model/Expected.h"

namespace game {

NewGameData NewGame(int seats, MapName map, const RulesDataContainer& variants) {
  NewGameData data;
  data.GameName = "Test";
  data.MapName = map;
  for (int seat = 0; seat < seats; ++seat) {
    data.PlayersData.push_back(
        {"Player", seat == 0 ? PlayerType::Human : PlayerType::AIEasy, static_cast<PlayerColor>(seat + 1)});
  }
  data.RulesDataContainer = variants;
  return data;
}

ActionStatus EndTurn(GameModel& model) {
  return model.MakeMove(ConfirmEndTurnA{}, model.GetCurrentPlayerId());
}

}  // namespace game
