#include "game/learning/tutorial/AllowedAnswers.h"

#include <algorithm>
#include <array>

#include "game/rules/cards/PersonalitiesSystem.h"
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

bool isCardOf(TutorialStateType step, const ActionInfo& answer, const TutorialHelper& game) {
  const Entity card = answer.ComponentDataList.front().As<SelectCardFromListA>().SelectedCard;
  const auto personality = game.Model().GetSystem<PersonalitiesSystem>().GetFirstPersonality(card);
  return std::ranges::count(Cards, std::pair(personality, step)) > 0;
}

/// Only the Prefect offers two actions: production, and the coins of the provinces. Each has a step that teaches it.
bool isActionOf(TutorialStateType step, const ActionInfo& answer, const TutorialHelper&) {
  const bool isSecond = answer.ComponentDataList.front().As<SelectActionA>().SelectedActionID != 0;
  return isSecond == (step == TutorialRefreshProvincesState);
}

template <TutorialStateType Step>
bool isIn(TutorialStateType step, const ActionInfo&, const TutorialHelper&) {
  return step == Step;
}

/// Moving colonists is always allowed. Ending their moves is only allowed in the step that teaches it, with the
/// colonists on their target lines.
bool mayMove(TutorialStateType step, const ActionInfo& answer, const TutorialHelper& game) {
  return !answer.Skipped || (step == TutorialConfirmMoveState &&
                             game.ValidateTargetLines() == TutorialHelper::ValidateTargetLineResult::OK);
}

bool isHouseOf(TutorialStateType step, const ActionInfo& answer, const TutorialHelper& game) {
  return step == TutorialBuildState &&
         std::ranges::all_of(answer.BufferElementDataList.front(), [&](const engine::Record& house) {
           return game.IsNamed(house.As<BuildHousesA>().ChosenPlace, TutorialHelper::CityToBuildName);
         });
}

struct Lesson {
  engine::ComponentType Answer;
  bool (*IsTaught)(TutorialStateType step, const ActionInfo& answer, const TutorialHelper& game);
};

const auto& lessons() {
  using engine::ComponentTypes;
  static const std::array table{
      Lesson{ComponentTypes::Of<SelectCardFromListA>(), isCardOf},
      Lesson{ComponentTypes::Of<SelectActionA>(), isActionOf},
      Lesson{ComponentTypes::Of<TriggerMoveColonistsA>(), mayMove},
      Lesson{ComponentTypes::Of<MoveColonistsA>(), mayMove},
      Lesson{ComponentTypes::Of<ConfirmColonistsMovementA>(), isIn<TutorialConfirmMoveState>},
      Lesson{ComponentTypes::Of<BuildHousesA>(), isHouseOf},
      Lesson{ComponentTypes::Of<TriggerProductionInAProvinceA>(), isIn<TutorialConfirmGainFromGalliaState>},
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

bool IsAllowedIn(TutorialStateType step, const ActionInfo& answer, const TutorialHelper& game) {
  const auto lesson = std::ranges::find(lessons(), typeOf(answer), &Lesson::Answer);
  return lesson == lessons().end() || lesson->IsTaught(step, answer, game);
}

}  // namespace game
