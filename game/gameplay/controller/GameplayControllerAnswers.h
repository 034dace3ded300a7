#pragma once

#include <utility>

#include "game/gameplay/controller/GameplayController.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/GameModel.h"

// For whoever gives answers: the way of each one through GameplayController::MakeMove.

namespace game {

template <typename Answer>
ActionStatus GameplayController::MakeMove(const Answer& action, int32_t playerId, const AnswerMarks& marks) {
  return makeMove<Answer, EmptyBufferType>(action, {}, playerId, marks);
}

template <typename Element>
ActionStatus GameplayController::MakeMove(const std::vector<Element>& dataList, int32_t playerId,
                                          const AnswerMarks& marks) {
  return makeMove<EmptyComponentData, Element>({}, dataList, playerId, marks);
}

template <typename Answer, typename Element>
ActionStatus GameplayController::MakeMove(const std::optional<Answer>& action, const std::vector<Element>& dataList,
                                          int32_t playerId, const AnswerMarks& marks) {
  return makeMove<Answer, Element>(action, dataList, playerId, marks);
}

template <typename Answer, typename Element>
ActionStatus GameplayController::makeMove(const std::optional<Answer>& action,
                                          const std::optional<std::vector<Element>>& dataList, int32_t playerId,
                                          const AnswerMarks& marks) {
  ActionInfo info(playerId);
  info.Skipped = marks.Skipped;
  info.AutomaticAction = marks.Automatic;
  if (action) info.ComponentDataList.push_back(engine::Record::Of(*action));
  if (dataList) {
    auto& elements = info.BufferElementDataList.emplace_back();
    for (const Element& element : *dataList) elements.push_back(engine::Record::Of(element));
  }
  return submit(std::move(info), [&](bool isAutomatic, bool blockUndo) {
    return model->MakeMove(action, playerId, marks.Skipped, dataList, isAutomatic, blockUndo);
  });
}

}  // namespace game
