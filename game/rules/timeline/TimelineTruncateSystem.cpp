/*
 * Keeps the counts of done actions, ended turns and Architects in world data apart from the done
 * list, so that they survive the deletion of old actions. The first TruncateTimelineIfNeeded
 * derives them from the list; afterwards they are changed step by step as actions are done and
 * undone. Functions that read or change the done count or a player's turn count therefore call it
 * first. Deletion shortens the list but leaves the counts alone.
 */
#include "game/rules/timeline/TimelineTruncateSystem.h"

#include <fmt/format.h>

#include <ranges>

#include "game/foundation/DebugLogger_core.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/LogicConsts.h"
#include "game/rules/model/Results.h"
#include "game/rules/timeline/CurrentRoundSystem.h"
#include "game/rules/timeline/PlayersSystem.h"
#include "game/rules/timeline/TimelineSystem.h"

namespace game {
namespace {

// Reuses an entity that the world already holds, so existing counts aren't replaced by empty ones.
template <typename T>
Entity findOrCreate(engine::World& world) {
  const Entity found = world.Last(engine::With<T>());
  return found ? found : world.Create<T>();
}

/// The entity with the list of counters T, which has one element for each possible player. Creates the entity if it is
/// missing.
template <typename T>
Entity findOrCreateCounters(engine::World& world) {
  const Entity counters = findOrCreate<T>(world);
  while (world.GetBuffer<T>(counters).Length() < LogicConsts::MaxPlayersNumber) world.GetBuffer<T>(counters).Add({});
  return counters;
}

}  // namespace

void TimelineTruncateSystem::OnCreate() {
  auto& world = GetWorld();
  truncateDataEntity = findOrCreate<TimelineTruncateData>(world);
  playersTurnCountDataEntity = findOrCreateCounters<PlayersTurnCountData>(world);
  architectsPlayedTillLastTribune = findOrCreateCounters<PlayedArchitectsTillLastTribuneCounter>(world);
  timelineSystem = &world.GetSystem<TimelineSystem>();
  playersSystem = &world.GetSystem<PlayersSystem>();
  currentRoundSystem = &world.GetSystem<CurrentRoundSystem>();
}

void TimelineTruncateSystem::TruncateTimelineIfNeeded() {
  auto& data = GetWorld().Edit<TimelineTruncateData>(truncateDataEntity);
  if (data.TimelineAlreadyTruncated) return;
  data.TimelineAlreadyTruncated = true;
  // Must precede the deletion, or the deleted actions and turns would be missing from the counts.
  // The flag set above is part of the world's data and prevents a later recount from a shortened
  // list.
  countTimeline();
  // One turn more than necessary is deleted, which leaves room for the turn in progress.
  if (canTruncate() && surplusTurns() > 0) destroyOldestTurns(surplusTurns() + 1);
}

void TimelineTruncateSystem::countTimeline() {
  auto& world = GetWorld();
  world.Edit<TimelineTruncateData>(truncateDataEntity).DoneCount = timelineSystem->GetDoneBuffer().Length();
  for (const PlayerData& player : playersSystem->GetPlayersData()) {
    // A turn counts once its ConfirmEndTurnA is done, so the turn in progress isn't included.
    world.GetBuffer<PlayersTurnCountData>(playersTurnCountDataEntity)[player.PlayerId].TurnsCount =
        timelineSystem->GetDoneCountOfType<ConfirmEndTurnA>(player.PlayerId);
    SetArchitectsPlayedTillLastTribune(player.PlayerId, countArchitectsPlayedTillTribune(player.PlayerId));
  }
}

// Walks back from the newest choice to the last Tribune. For Architect, Tribune, Architect,
// Architect, oldest first, the result is 2. If the player never chose a Tribune, all his
// Architects count.
int32_t TimelineTruncateSystem::countArchitectsPlayedTillTribune(int32_t playerId) const {
  int32_t count = 0;
  const auto choices = timelineSystem->GetDoneActionsOfType<SelectPersonalityA>(playerId);
  for (const SelectPersonalityA& choice : choices | std::views::reverse) {
    if (choice.SelectedPersonality == PersonalityType::Tribune) break;
    if (choice.SelectedPersonality == PersonalityType::Architect) ++count;
  }
  return count;
}

/// The number of turns by which the done list exceeds its limit; negative below the limit.
int32_t TimelineTruncateSystem::surplusTurns() const {
  // The id -1 counts the ended turns of all players. With two players the limit is 2 * 6 = 12, so
  // 15 ended turns give 3. The first truncation then deletes 4 and leaves 11.
  return timelineSystem->GetDoneCountOfType<ConfirmEndTurnA>(-1) - playersSystem->GetPlayersCount() * MaxTurnsPerPlayer;
}

// Only an action that ends a turn can raise the surplus, and only by one, so deleting a single
// turn is enough to return to the limit.
void TimelineTruncateSystem::DestroyOldSavedTurnIfNeeded(Entity doneAction) {
  if (canTruncate() && GetWorld().Has<ConfirmEndTurnA>(doneAction) && surplusTurns() > 0) destroyOldestTurns(1);
}

// Deletes from the front up to and including the count-th ConfirmEndTurnA, or the whole list if it
// has fewer. The loop runs over a copy; the buffer still names the destroyed entities until
// RemoveFront drops them all at once.
void TimelineTruncateSystem::destroyOldestTurns(int32_t count) {
  int32_t actions = 0;
  for (const Entity action : timelineSystem->GetDoneList()) {
    if (count == 0) break;
    // Has to be checked while the entity still exists.
    if (GetWorld().Has<ConfirmEndTurnA>(action)) --count;
    destroyActionEntity(action);
    ++actions;
  }
  const auto done = timelineSystem->GetDoneBuffer();
  DebugLogger_core::Log(fmt::format("current done buffer size: {} deleting: {}", done.Length(), actions),
                        DebugLogType::Model);
  done.RemoveFront(actions);
}

void TimelineTruncateSystem::destroyActionEntity(Entity action) {
  auto& world = GetWorld();
  if (world.Has<ResultEntityID>(action)) {
    // The list of results is stored on the action, so they must be destroyed before it; afterwards
    // they couldn't be found.
    for (const ResultEntityID result : world.GetBuffer<ResultEntityID>(action)) world.Destroy(result.Entity);
  }
  world.Destroy(action);
}

int32_t TimelineTruncateSystem::GetDoneCount() {
  TruncateTimelineIfNeeded();
  return GetWorld().Get<TimelineTruncateData>(truncateDataEntity).DoneCount;
}

void TimelineTruncateSystem::changeDoneCount(int32_t change) {
  // Makes sure that the change is applied to a counted value. Otherwise the first count would come
  // later and overwrite it.
  TruncateTimelineIfNeeded();
  GetWorld().Edit<TimelineTruncateData>(truncateDataEntity).DoneCount += change;
}

int32_t TimelineTruncateSystem::GetRoundNumber() {
  const int32_t round = currentRoundSystem->GetCurrentRoundNumber();
  // Without a round number (-1), the round follows from the turns of player 0: after three ended
  // turns he is in round 4.
  return round == -1 ? GetPlayerTurnNumber(0) + 1 : round;
}

// Ids outside the list, such as -1, give 0, not a sum over all players.
int32_t TimelineTruncateSystem::GetPlayerTurnNumber(int32_t playerId) {
  TruncateTimelineIfNeeded();
  const auto turns = GetWorld().GetBuffer<PlayersTurnCountData>(playersTurnCountDataEntity);
  return playerId >= 0 && playerId < turns.Length() ? turns[playerId].TurnsCount : 0;
}

// Adds up the counters as they stand; unlike GetPlayerTurnNumber, it doesn't set off the first
// count.
int32_t TimelineTruncateSystem::GetTotalTurnsCount() const {
  int32_t total = 0;
  for (const auto& [turns] : GetWorld().GetBuffer<PlayersTurnCountData>(playersTurnCountDataEntity)) total += turns;
  return total;
}

// The id is used as an index without a check, so it must belong to a real player; -1 isn't allowed
// here.
void TimelineTruncateSystem::changeTurnNumber(int32_t playerId, int32_t change) {
  TruncateTimelineIfNeeded();
  GetWorld().GetBuffer<PlayersTurnCountData>(playersTurnCountDataEntity)[playerId].TurnsCount += change;
}

int32_t TimelineTruncateSystem::GetArchitectsPlayedTillLastTribune(int32_t playerId) const {
  const auto counts = GetWorld().GetBuffer<PlayedArchitectsTillLastTribuneCounter>(architectsPlayedTillLastTribune);
  return playerId >= 0 && playerId < counts.Length() ? counts[playerId].Count : 0;
}

// Needs a valid player id as well, although the getter accepts any. Increase and Decrease pass
// their id through to this function.
void TimelineTruncateSystem::SetArchitectsPlayedTillLastTribune(int32_t playerId, int32_t count) {
  GetWorld().GetBuffer<PlayedArchitectsTillLastTribuneCounter>(architectsPlayedTillLastTribune)[playerId].Count = count;
}

void TimelineTruncateSystem::IncreaseArchitectsPlayedTillLastTribune(int32_t playerId) {
  SetArchitectsPlayedTillLastTribune(playerId, GetArchitectsPlayedTillLastTribune(playerId) + 1);
}

void TimelineTruncateSystem::DecreaseArchitectsPlayedTillLastTribune(int32_t playerId) {
  SetArchitectsPlayedTillLastTribune(playerId, GetArchitectsPlayedTillLastTribune(playerId) - 1);
}

// Only a reset of the Architect counter leaves a record that is handled here. It carries the
// previous value because a reset, unlike a step of one, can't be reversed by calculation.
void TimelineTruncateSystem::UndoResult(Entity entity) {
  auto& world = GetWorld();
  if (!world.Has<ArchitectsPlayerdTillTribuneResetResult>(entity)) return;
  const auto reset = world.Get<ArchitectsPlayerdTillTribuneResetResult>(entity);
  SetArchitectsPlayedTillLastTribune(reset.PlayerID, reset.PrevValue);
}

}  // namespace game
