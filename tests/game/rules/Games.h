#pragma once

#include "game/foundation/EnumNames.h"
#include "game/rules/maps/Board.h"
#include "game/rules/maps/BoardFile.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Expected.h"
#include "game/rules/model/GameModel.h"
#include "game/rules/model/NewGameData.h"
#include "game/rules/timeline/TimelineSystem.h"

namespace game {

inline void PrintTo(ActionStatus status, std::ostream* out) {
  *out << NameOf(status);
}

/// Every rule variant off.
inline RulesDataContainer PlainRules() {
  RulesDataContainer rules;
  rules.SetupFromHashedValue(RulesDataContainer::DefaultHashedValue);
  return rules;
}

/// The data of a game with so many seats, the first for a human and the others for the AI.
inline NewGameData NewGame(int seats, MapName map = MapName::Italy, const RulesDataContainer& rules = PlainRules()) {
  NewGameData data;
  data.GameName = "Test";
  data.MapName = map;
  for (int seat = 0; seat < seats; ++seat) {
    const PlayerType type = seat == 0 ? PlayerType::Human : PlayerType::AIEasy;
    data.PlayersData.push_back({"Player", type, static_cast<PlayerColor>(seat + 1)});
  }
  data.RulesDataContainer = rules;
  return data;
}

/// A new game on the board of its map.
inline std::unique_ptr<GameModel> GameOnBoard(const NewGameData& data, int32_t seed = 7) {
  auto model = std::make_unique<GameModel>(data, seed);
  model->SetGameModeType(data.GameModeType);
  CreateBoard(*model, ReadBoard(data.MapName), 0);
  model->SetAsInitialized();
  return model;
}

/// Ends the turn at once and leaves out whatever it would have brought.
inline ActionStatus EndTurn(GameModel& model) {
  auto& timeline = model.GetSystem<TimelineSystem>();
  while (!model.HasComponent<ConfirmEndTurnE>(timeline.GetFirstExpected())) {
    const Entity leftOut = timeline.GetFirstExpected();
    timeline.RemoveSpecificExpected(leftOut);
    model.World().Destroy(leftOut);
  }
  model.World().Add<CurrentActionTag>(timeline.GetFirstExpected());
  return model.MakeMove(ConfirmEndTurnA{}, model.GetExpectedPlayerId());
}

}  // namespace game
