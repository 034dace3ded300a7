/*
 * Finds out whose turn it is and which action is expected next, and puts the first actions of a
 * game on the timeline. The state lies in tags on entities: CurrentActionTag marks actions that
 * can be answered now, and CurrentPlayerTag and BigTurnOwnerTag mark players. New actions are
 * created without CurrentActionTag; AppendFirstAction gives it to the one that finds the timeline
 * without expected actions. OnCreate has to run before the other methods, because they use the
 * systems it looks up.
 */
#include "game/rules/model/CurrentActionSystem.h"

#include "game/rules/cards/SelectCardFromHandSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Expected.h"
#include "game/rules/model/State.h"
#include "game/rules/timeline/ConfirmEndTurnSystem.h"
#include "game/rules/timeline/HintRuleSystem.h"
#include "game/rules/timeline/PlayersSystem.h"
#include "game/rules/timeline/TimelineSystem.h"

namespace game {
namespace {

// Returns -1 if no player has the tag. If several have it, the last one counts.
template <typename Tag>
int32_t playerWith(const engine::World& world) {
  const Entity player = world.Last(engine::With<Tag, PlayerID>());
  return player ? world.Get<PlayerID>(player).Value : -1;
}

}  // namespace

void CurrentActionSystem::OnCreate() {
  auto& world = GetWorld();
  timelineSystem = &world.GetSystem<TimelineSystem>();
  hintRuleSystem = &world.GetSystem<HintRuleSystem>();
  playersSystem = &world.GetSystem<PlayersSystem>();
}

// Creates only the part that all actions share. The component that determines the kind of action
// is left to the caller, and so is CurrentActionTag.
Entity CurrentActionSystem::CreateExpected(int32_t playerId, ActionSkippability skippability) {
  auto& world = GetWorld();
  const Entity expected = world.Create<PlayerID, LegalCheck, ResultEntityID, Skippability>();
  world.Set(expected, PlayerID{playerId});
  world.Set(expected, Skippability{skippability});
  return expected;
}

Entity CurrentActionSystem::GetCurrentExpected(int32_t playerId) const {
  // Here -1 stands for no particular player, so the timeline decides and the tags aren't
  // consulted.
  if (playerId == -1) return timelineSystem->GetFirstExpected();
  auto& world = GetWorld();
  Entity found;
  for (const Entity action : world.Entities(engine::With<CurrentActionTag, PlayerID>())) {
    // There is no early exit, so the last of several matching actions is returned; without a
    // match, it is an empty entity.
    if (world.Get<PlayerID>(action).Value == playerId) found = action;
  }
  return found;
}

bool CurrentActionSystem::CanPlayerDoAnyActionNow(int32_t playerId) const {
  return std::ranges::any_of(GetWorld().Entities(engine::With<CurrentActionTag, PlayerID>()),
                             [&](Entity action) { return GetWorld().Get<PlayerID>(action).Value == playerId; });
}

int32_t CurrentActionSystem::GetCurrentPlayerId() const {
  return playerWith<CurrentPlayerTag>(GetWorld());
}

int32_t CurrentActionSystem::GetBigTurnOwnerId() const {
  return playerWith<BigTurnOwnerTag>(GetWorld());
}

/// Whether the player acts before his partner. Normally, the owner of the team's turn acts first. If he plays the card
/// Zerevod, his partner acts first.
bool CurrentActionSystem::IsPlayerFirstPlayerToMakeATrueActionInATeam(int32_t playerId) const {
  auto& world = GetWorld();
  const int32_t partner = playersSystem->GetPartnersId(playerId);
  bool isFirst = playerId == GetBigTurnOwnerId();
  for (const Entity action : timelineSystem->GetAllDoneEntitiesOfTurn()) {
    if (!world.Has<SelectPersonalityA>(action)) continue;
    const int32_t owner = world.Get<PlayerID>(action).Value;
    const bool suggests = world.Get<SelectPersonalityA>(action).SelectedPersonality == PersonalityType::Zerevod;
    // Each such choice by either partner swaps the order, so two cancel each other out. If player
    // 0 owns the turn with partner 1 and chose Zerevod once, the result turns from true to false
    // for 0 and from false to true for 1.
    if (suggests && (owner == playerId || owner == partner)) isFirst = !isFirst;
  }
  return isFirst;
}

void CurrentActionSystem::InitActionsAtBegginingOfTheGame() {
  auto& world = GetWorld();
  const int32_t player = GetCurrentPlayerId();
  // The order matters: on an empty timeline, the first action appended becomes the current one. A
  // hint, if needed, therefore comes before the choice of a card, and the end of the turn comes
  // last.
  AppendHintIfNeeded(player);
  AppendFirstAction(
      world.GetSystem<SelectCardFromHandSystem>().CreateSelectCardFromHandExpected(player, PersonalityType::NoType));
  AppendFirstAction(world.GetSystem<ConfirmEndTurnSystem>().CreateNewConfirmEndTurnExpected(player));
}

// The last condition prevents a second hint while one is still expected from the same player, so
// repeated calls do no harm.
void CurrentActionSystem::AppendHintIfNeeded(int32_t playerId) {
  // The set-up of forum tiles adds the hints of all players itself.
  if (hintRuleSystem->ShouldShowHintActionBeAdded(playerId) &&
      timelineSystem->GetExpectedEntitiesOfType<TriggerSetupSelectForumTilesE>(-1).empty() &&
      timelineSystem->GetExpectedEntitiesOfType<ShowHintRuleE>(playerId).empty()) {
    AppendFirstAction(hintRuleSystem->CreateShowHintRuleExpected(playerId));
  }
}

void CurrentActionSystem::AppendFirstAction(Entity expected) {
  if (!expected) return;
  // This has to be asked before the insertion below, while the new action isn't on the timeline
  // yet and can't be found as the first expected one itself.
  if (!timelineSystem->GetFirstExpected()) GetWorld().Add<CurrentActionTag>(expected);
  timelineSystem->ModifyExpected({}, expected, TimelineModificationType::Insert, -1, false);
}

}  // namespace game
