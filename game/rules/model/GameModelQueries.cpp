/*
 * Answers questions about the game by passing them to the system that holds the answer, or by
 * reading components of an action's entity. Queries about actions first find the entity, in the
 * expected or the done list, and then derive its type, status or player from it. They rely on the
 * pointers set by initSystems, and GetLastHumanPlayerId also on the cached current player.
 */
#include <fmt/format.h>

#include <algorithm>
#include <ranges>

#include "game/rules/cards/CardCreatorSystem.h"
#include "game/rules/cards/DiscardedCardsSystem.h"
#include "game/rules/cards/PraefectusMagnusSystem.h"
#include "game/rules/goods/StorehouseSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/CurrentActionSystem.h"
#include "game/rules/model/Expected.h"
#include "game/rules/model/GameDataSystem.h"
#include "game/rules/model/GameModel.h"
#include "game/rules/model/Interfaces.h"
#include "game/rules/model/RuleSystems.h"
#include "game/rules/model/RulesSystem.h"
#include "game/rules/timeline/PlayersSystem.h"
#include "game/rules/timeline/TimelineSystem.h"

namespace game {

bool GameModel::IsGameInitlialized() const {
  return gameDataSystem->IsGameInitialized();
}

void GameModel::SetAsInitialized() {
  gameDataSystem->SetAsInitialized();
}

Entity GameModel::GetExpected(int32_t playerId) const {
  return currentActionSystem->GetCurrentExpected(playerId);
}

engine::ComponentType GameModel::GetExpectedComponentType(Entity expected) const {
  // The first system that recognises the entity decides, and an empty type means that none did.
  // Done actions are looked up this way too.
  for (auto* system : systems->Actions) {
    if (const auto type = system->ContainsThisExpected(expected)) return type;
  }
  return {};
}

engine::ComponentType GameModel::GetCurrentExpectedComponentType(int32_t playerId) const {
  return GetExpectedComponentType(GetExpected(playerId));
}

int32_t GameModel::GetExpectedPlayerId() const {
  // Passing -1 asks for the current action without naming a player. The same number is returned if
  // that action has no PlayerID.
  const Entity expected = GetExpected(-1);
  return world->Has<PlayerID>(expected) ? world->Get<PlayerID>(expected).Value : -1;
}

bool GameModel::CanActionBeSkipped(Entity actionEntity) const {
  // An action can be skipped only if it says so itself. The two checks that follow outrank its
  // setting: a PayCoinsE action marked CanBeSkipped still gives false.
  if (!world->Has<Skippability>(actionEntity)) return false;
  // A skipped payment would give away what it pays for.
  if (world->Has<PayCoinsE>(actionEntity)) return false;
  // Without the Tribune no card ever comes back to hand.
  const auto offered = GetBetterList<SelectPersonalityE>(actionEntity);
  // One Tribune among the offered personalities is enough to forbid skipping.
  if (std::ranges::find(offered, PersonalityType::Tribune, &SelectPersonalityE::PersonalityType) != offered.end()) {
    return false;
  }
  return world->Get<Skippability>(actionEntity).Value == ActionSkippability::CanBeSkipped;
}

bool GameModel::CanCurrentExpectedBeSkipped(int32_t playerId) const {
  return CanActionBeSkipped(GetExpected(playerId));
}

ActionStatus GameModel::getActionStatus(Entity entity) const {
  // An entity without a LegalCheck counts as failed, so a move that no rule has judged is refused
  // and never taken for a legal one.
  return world->Has<LegalCheck>(entity) ? world->Get<LegalCheck>(entity).ActionStatus : ActionStatus::UnkownError;
}

ActionStatus GameModel::GetLastDoneActionStatus(int32_t playerId) const {
  const Entity action = GetLastDoneMoveEntity(playerId);
  return action ? getActionStatus(action) : ActionStatus::ThereIsNoLastAction;
}

engine::ComponentType GameModel::GetLastDoneActionComponentType(int32_t playerId) const {
  return GetExpectedComponentType(GetLastDoneMoveEntity(playerId));
}

int32_t GameModel::GetLastHumanPlayerId() const {
  if (!playersSystem->IsPlayerAI(cachedCurrentPlayerId)) return cachedCurrentPlayerId;
  // Partners take turns at going first, so the order of the seats doesn't tell who acted last.
  const auto done = GetSystem<TimelineSystem>().GetDoneBuffer();
  // Searches from the newest action back for a turn that a human confirmed. If player 0, then
  // player 2, both human, have confirmed and AI player 1 is current, the result is 2. The order of
  // seats is used only if no such action is found.
  for (const auto& [action] : std::ranges::subrange(done.begin(), done.end()) | std::views::reverse) {
    if (!world->Has<ConfirmEndTurnA>(action) || !world->Has<PlayerID>(action)) continue;
    const int32_t player = world->Get<PlayerID>(action).Value;
    if (!playersSystem->IsPlayerAI(player)) return player;
  }
  return playersSystem->GetPreviousHumanPlayerIDBasedOnGivenCurrentPlayerID(cachedCurrentPlayerId);
}

bool GameModel::IsPlayerBigTurnOwner(int32_t playerId) const {
  return playerId == currentActionSystem->GetBigTurnOwnerId();
}

bool GameModel::IsPlayerFirstPlayerToMakeATrueActionInATeam(int32_t playerId) const {
  return currentActionSystem->IsPlayerFirstPlayerToMakeATrueActionInATeam(playerId);
}

Entity GameModel::GetPlayerEntityWithID(int32_t playerId) const {
  return playersSystem->GetPlayerEntityWithID(playerId);
}

Entity GameModel::GetStorehouseEntityWithPlayerID(int32_t playerId) const {
  return GetSystem<StorehouseSystem>().GetStorehouseEntityWithPlayerID(playerId);
}

std::vector<PlayerData> GameModel::GetPlayersData() const {
  return playersSystem->GetPlayersData();
}

std::vector<std::pair<Entity, Entity>> GameModel::GetPlayersWithStorehouses() const {
  std::vector<std::pair<Entity, Entity>> players;
  for (const PlayerData& player : GetPlayersData()) players.emplace_back(player.PlayerEntity, player.StorehouseEntity);
  return players;
}

int32_t GameModel::GetPlayerIdWithPreafectusMagnusTag() const {
  return GetSystem<PraefectusMagnusSystem>().GetPlayerIdWithPreafectusMagnusTag();
}

std::vector<Entity> GameModel::GetAllCards() const {
  return GetSystem<CardCreatorSystem>().GetAllCards();
}

Entity GameModel::GetLastPlayedCard(int32_t playerId) const {
  // The last played card is looked up among the player's discarded cards.
  return GetSystem<DiscardedCardsSystem>().GetPlayerLastDiscardedCard(playerId);
}

TurnType GameModel::GetCurrentTurnType() const {
  return gameDataSystem->GetCurrentTurnType();
}

RulesDataContainer GameModel::GetRules() const {
  // Fetches the system afresh because initSystems and setupWorld call this while the model is
  // still being put together.
  return GetSystem<RulesSystem>().GetRulesDataContainer();
}

MapName GameModel::MapName() const {
  return GetSystem<RulesSystem>().GetMapName();
}

std::string GameModel::GetExpectedDebugString() const {
  return describe(timelineSystem->GetExpectedList());
}

std::string GameModel::GetDoneDebugString() const {
  return describe(timelineSystem->GetDoneList());
}

std::string GameModel::GetLastDoneDebugString(int32_t lastDoneCount) const {
  auto done = timelineSystem->GetDoneList();
  // The number of oldest entries to drop. With 10 done actions and a count of 3, the first 7 go; a
  // count of 12 gives -2 and keeps them all. A negative count is treated as 0 and leaves an empty
  // list.
  const int32_t surplus = static_cast<int32_t>(done.size()) - std::max(lastDoneCount, 0);
  if (surplus > 0) done.erase(done.begin(), done.begin() + surplus);
  return describe(done);
}

std::string GameModel::describe(const std::vector<Entity>& actions) const {
  std::string text;
  for (const Entity action : actions) {
    // Gives text like "Name: 2; " for each action, in list order. The PlayerID is read without a
    // check, so only actions that have one may be passed in.
    text += fmt::format("{}: {}; ", engine::ComponentTypes::Info(GetExpectedComponentType(action)).Name,
                        world->Get<PlayerID>(action).Value);
  }
  return text;
}

}  // namespace game
