#include "tests/game/rules/Games.h"

#include "game/rules/model/Expected.h"
#include "game/rules/timeline/TimelineSystem.h"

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

void Ask(GameModel& model, Entity action) {
  auto& timeline = model.GetSystem<TimelineSystem>();
  model.World().Remove<CurrentActionTag>(timeline.GetFirstExpected());
  model.World().Add<CurrentActionTag>(action);
  timeline.ModifyExpected({}, action, TimelineModificationType::Insert, 0, false);
}

}  // namespace game
