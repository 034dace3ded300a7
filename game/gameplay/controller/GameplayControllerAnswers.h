#pragma once

#include <utility>

#include "game/gameplay/controller/GameplayController.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/GameModel.h"

// For whoever gives answers: the way of each one through GameplayController::MakeMove.

namespace game {

template <typename Answer>
ActionStatus GameplayController::MakeMove(const Answer& action, int32_t playerId, bool actionSkipped,
                                          bool actionAutomatic) {
  return makeMove<Answer, EmptyBufferType>(action, playerId, actionSkipped, {}, actionAutomatic);
}

template <typename Element>
ActionStatus GameplayController::MakeMove(const std::vector<Element>& dataList, int32_t playerId, bool actionSkipped,
                                          bool actionAutomatic) {
  return makeMove<EmptyComponentData, Element>({}, playerId, actionSkipped, dataList, actionAutomatic);
}

template <typename Answer, typename Element>
ActionStatus GameplayController::MakeMove(const std::optional<Answer>& action, const std::vector<Element>& dataList,
                                          int32_t playerId, bool actionSkipped) {
  return makeMove<Answer, Element>(action, playerId, actionSkipped, dataList, false);
}

template <typename Answer, typename Element>
ActionStatus GameplayController::makeMove(const std::optional<Answer>& action, int32_t playerId, bool skipped,
                                          const std::optional<std::vector<Element>>& dataList, bool automatic) {
  ActionInfo info(playerId);
  info.Skipped = skipped;
  info.AutomaticAction = automatic;
  if (action) info.ComponentDataList.push_back(engine::Record::Of(*action));
  if (dataList) {
    auto& elements = info.BufferElementDataList.emplace_back();
    for (const Element& element : *dataList) elements.push_back(engine::Record::Of(element));
  }
  return submit(std::move(info), [&](bool isAutomatic, bool blockUndo) {
    return model->MakeMove(action, playerId, skipped, dataList, isAutomatic, blockUndo);
  });
}

}  // namespace game
