#include "game/rules/board/TriggerSetupColonistInTeamPlaySystem.h"

#include <algorithm>

#include "game/rules/board/CitiesSystem.h"
#include "game/rules/board/SelectStartingPlaceForColonistsSystem.h"
#include "game/rules/model/CurrentActionSystem.h"
#include "game/rules/model/LogicConsts.h"
#include "game/rules/timeline/HintRuleSystem.h"
#include "game/rules/timeline/PlayersOrderSystem.h"
#include "game/rules/timeline/PlayersSystem.h"
#include "game/rules/timeline/TimelineSystem.h"

namespace game {

Entity TriggerSetupColonistInTeamPlaySystem::CreateTriggerSetupColonistInTeamPlayExpected() {
  auto& world = GetWorld();
  const Entity expected = world.GetSystem<CurrentActionSystem>().CreateExpected(
      LogicConsts::ControllerActionPlayerID, ActionSkippability::CantBeSkipped, TriggerSetupColonistInTeamPlayE{});
  world.Add<CantUndoTag>(expected);
  return expected;
}

void TriggerSetupColonistInTeamPlaySystem::apply(Entity action) {
  auto& world = GetWorld();
  auto& choices = world.GetSystem<SelectStartingPlaceForColonistsSystem>();
  auto& hints = world.GetSystem<HintRuleSystem>();
  const auto& players = world.GetSystem<PlayersSystem>();

  // Only cities that take at least one colonist are offered.
  auto offer = world.GetSystem<CitiesSystem>().GetAllCitiesExceptStartingOnesAndAdjecentToIt();
  std::erase_if(offer, [&](Entity city) {
    const auto [land, sea] = choices.HowManyColonistsCanBePlaced(city);
    return land + sea == 0;
  });

  auto next = world.GetSystem<TimelineSystem>().After(action);
  bool isFirst = true;
  for (const int32_t player : players.GetPlayersIdsInOrder()) {
    if (!players.IsPlayerWithIdASecondTeammate(player)) continue;
    if (hints.ShouldShowHintActionBeAdded(player)) next.Add(hints.CreateShowHintRuleExpected(player));
    next.Add(choices.CreateSelectStartingPlaceForColonistsExpected(player, offer));
    if (isFirst) world.GetSystem<PlayersOrderSystem>().PassCurentPlayerTag(action, player);
    isFirst = false;
  }
}

}  // namespace game
