#include "game/learning/tutorial/AllowedAnswers.h"

#include <algorithm>
#include <array>

#include "game/rules/model/Answers.h"
#include "game/rules/model/State.h"

namespace game {

namespace {

using enum TutorialStateType;

/// The cards that can be played, each with the step in which that is allowed.
constexpr std::pair<PersonalityType, TutorialStateType> Cards[] = {
    {PersonalityType::Architect, TutorialPlayArchitectState},  {PersonalityType::Prefect, TutorialPlayPrefectState},
    {PersonalityType::Prefect, TutorialRefreshProvincesState}, {PersonalityType::Mercator3, TutorialMercatorState},
    {PersonalityType::Senator, TutorialPlaySenatorState},      {PersonalityType::Tribune, TutorialTribuneState},
};

bool isCardOf(const TutorialTask& task, const ActionInfo& answer, const TutorialHelper& game) {
  const Entity card = answer.ComponentDataList.front().As<SelectCardFromListA>().SelectedCard;
  const auto personalities = game.Model().GetBetterList<Personality>(card);
  return !personalities.empty() &&
         std::ranges::count(Cards, std::pair(personalities.front().PersonalityType, task.Type)) > 0;
}

/// The Prefect collects coins by his second action, in the step that teaches it. In all other steps, the first action
/// of a card is taught.
bool isActionOf(const TutorialTask& task, const ActionInfo& answer, const TutorialHelper&) {
  const int32_t taught = task.Type == TutorialRefreshProvincesState ? 1 : 0;
  return answer.ComponentDataList.front().As<SelectActionA>().SelectedActionID == taught;
}

/// Allows an answer in a single step, unless the player has to take something back first.
template <TutorialStateType Step>
bool isIn(const TutorialTask& task, const ActionInfo&, const TutorialHelper&) {
  return task.Type == Step && !task.IsWrong;
}

/// Moving more colonists is always allowed. Ending their moves is only allowed in the step that teaches it.
bool isEndOfMoves(const TutorialTask& task, const ActionInfo& answer, const TutorialHelper& game) {
  return !answer.Skipped || isIn<TutorialConfirmMoveState>(task, answer, game);
}

bool isProvinceOf(const TutorialTask& task, const ActionInfo& answer, const TutorialHelper& game) {
  const Entity province = answer.ComponentDataList.front().As<TriggerProductionInAProvinceA>().SelectedProvince;
  return task.Type == TutorialConfirmGainFromGalliaState && province == game.Province();
}

struct Lesson {
  engine::ComponentType Answer;
  bool (*IsTaught)(const TutorialTask& task, const ActionInfo& answer, const TutorialHelper& game);
};

const auto& lessons() {
  using engine::ComponentTypes;
  static const std::array table{
      Lesson{ComponentTypes::Of<SelectCardFromListA>(), isCardOf},
      Lesson{ComponentTypes::Of<SelectActionA>(), isActionOf},
      Lesson{ComponentTypes::Of<TriggerMoveColonistsA>(), isEndOfMoves},
      Lesson{ComponentTypes::Of<MoveColonistsA>(), isEndOfMoves},
      Lesson{ComponentTypes::Of<ConfirmColonistsMovementA>(), isIn<TutorialConfirmMoveState>},
      Lesson{ComponentTypes::Of<BuildHousesA>(), isIn<TutorialBuildState>},
      Lesson{ComponentTypes::Of<TriggerProductionInAProvinceA>(), isProvinceOf},
      Lesson{ComponentTypes::Of<ConfirmEndTurnA>(), isIn<TutorialEndTurnState>},
  };
  return table;
}

engine::ComponentType typeOf(const ActionInfo& answer) {
  if (!answer.ComponentDataList.empty()) return answer.ComponentDataList.front().Type();
  const auto& lists = answer.BufferElementDataList;
  return lists.empty() || lists.front().empty() ? engine::ComponentType() : lists.front().front().Type();
}

}  // namespace

bool IsAllowedIn(const TutorialTask& task, const ActionInfo& answer, const TutorialHelper& game) {
  const auto lesson = std::ranges::find(lessons(), typeOf(answer), &Lesson::Answer);
  return lesson == lessons().end() || lesson->IsTaught(task, answer, game);
}

}  // namespace game
