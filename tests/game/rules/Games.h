#pragma once

#include "game/rules/maps/Board.h"
#include "game/rules/maps/BoardFile.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Expected.h"
#include "game/rules/model/GameModel.h"
#include "game/rules/timeline/TimelineSystem.h"
#include "tests/game/rules/NewGames.h"

namespace game {

/// Starts a new game with the real board of its map.
inline std::unique_ptr<GameModel> GameOnBoard(const NewGameData& data, int32_t seed = 7) {
  auto model = std::make_unique<GameModel>(data, seed);
  model->SetGameModeType(data.GameModeType);
  CreateBoard(*model, ReadBoard(data.MapName), 0);
  model->SetAsInitialized();
  return model;
}

/// Ends the present turn at once. All actions that are still expected in it are removed.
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

/// Answers the player's present action with a list of goods.
template <typename Answer>
ActionStatus AnswerWithGoods(GameModel& model, int32_t playerId, const std::vector<GoodTypeWithQuantity>& goods) {
  std::vector<Answer> elements;
  for (const auto& good : goods) elements.push_back({good});
  return model.MakeMove(elements, playerId);
}

}  // namespace game
