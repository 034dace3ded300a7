#include "game/rules/model/ReadableGame.h"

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
#include "game/rules/model/Interfaces.h"
#include "game/rules/model/RuleSystems.h"
#include "game/rules/model/RulesSystem.h"
#include "game/rules/timeline/PlayersSystem.h"
#include "game/rules/timeline/TimelineSystem.h"

namespace game {

ReadableGame::ReadableGame() = default;

ReadableGame::ReadableGame(const NewGameData_core& newGameData, std::unique_ptr<engine::World> world)
    : GameModelBase_core(newGameData), world(std::move(world)) {}

ReadableGame::ReadableGame(const ReadableGame& source)
    : GameModelBase_core(source), gameModeType(source.gameModeType) {}

ReadableGame::~ReadableGame() = default;

bool ReadableGame::IsGameInitlialized() const {
  return gameDataSystem->IsGameInitialized();
}

bool ReadableGame::CanUndo(Entity actionEntity) const {
  return gameModeType == GameModeType::Tutorial || !world->Has<CantUndoTag>(actionEntity);
}

Entity ReadableGame::GetLastDoneMoveEntity(int32_t playerId) const {
  return timelineSystem->GetLastDoneAction(playerId);
}

std::optional<ActionInfo> ReadableGame::GetMoveInfoFromMoveEntity(Entity moveEntity) const {
  if (!world->Exists(moveEntity)) return std::nullopt;
  for (auto* system : systems->Actions) {
    if (!system->ContainsThisExpected(moveEntity)) continue;
    ActionInfo info(world->Get<PlayerID>(moveEntity).Value);
    info.Skipped = world->Has<ActionSkippedTag>(moveEntity);
    info.AutomaticAction = world->Has<AutomaticActionTag>(moveEntity);
    info.CantUndo = world->Has<CantUndoTag>(moveEntity);
    // Skipped actions can have an answer, too: if the player acted without being asked, the action was created for his
    // answer.
    system->MoveEntityToActionInfo(moveEntity, info);
    return info;
  }
  return std::nullopt;
}

Entity ReadableGame::GetExpected(int32_t playerId) const {
  return currentActionSystem->GetCurrentExpected(playerId);
}

engine::ComponentType ReadableGame::GetExpectedComponentType(Entity expected) const {
  for (auto* system : systems->Actions) {
    if (const auto type = system->ContainsThisExpected(expected)) return type;
  }
  return {};
}

engine::ComponentType ReadableGame::GetCurrentExpectedComponentType(int32_t playerId) const {
  return GetExpectedComponentType(GetExpected(playerId));
}

int32_t ReadableGame::GetExpectedPlayerId() const {
  const Entity expected = GetExpected(-1);
  return world->Has<PlayerID>(expected) ? world->Get<PlayerID>(expected).Value : -1;
}

bool ReadableGame::CanActionBeSkipped(Entity actionEntity) const {
  if (!world->Has<Skippability>(actionEntity)) return false;
  // Payments can never be skipped.
  if (world->Has<PayCoinsE>(actionEntity)) return false;
  // The choice of the Tribune can't be skipped: a player without cards in his hand needs it to get his cards back.
  const auto offered = GetBetterList<SelectPersonalityE>(actionEntity);
  if (std::ranges::find(offered, PersonalityType::Tribune, &SelectPersonalityE::PersonalityType) != offered.end()) {
    return false;
  }
  return world->Get<Skippability>(actionEntity).Value == ActionSkippability::CanBeSkipped;
}

bool ReadableGame::CanCurrentExpectedBeSkipped(int32_t playerId) const {
  return CanActionBeSkipped(GetExpected(playerId));
}

ActionStatus ReadableGame::getActionStatus(Entity entity) const {
  return world->Has<LegalCheck>(entity) ? world->Get<LegalCheck>(entity).ActionStatus : ActionStatus::UnkownError;
}

ActionStatus ReadableGame::GetLastDoneActionStatus(int32_t playerId) const {
  const Entity action = GetLastDoneMoveEntity(playerId);
  return action ? getActionStatus(action) : ActionStatus::ThereIsNoLastAction;
}

engine::ComponentType ReadableGame::GetLastDoneActionComponentType(int32_t playerId) const {
  return GetExpectedComponentType(GetLastDoneMoveEntity(playerId));
}

int32_t ReadableGame::GetLastHumanPlayerId() const {
  if (!playersSystem->IsPlayerAI(cachedCurrentPlayerId)) return cachedCurrentPlayerId;
  // In team play, either partner can act first, so the turn order doesn't tell who acted last.
  const auto done = GetSystem<TimelineSystem>().GetDoneBuffer();
  for (const auto& [action] : std::ranges::subrange(done.begin(), done.end()) | std::views::reverse) {
    if (!world->Has<ConfirmEndTurnA>(action) || !world->Has<PlayerID>(action)) continue;
    const int32_t player = world->Get<PlayerID>(action).Value;
    if (!playersSystem->IsPlayerAI(player)) return player;
  }
  return playersSystem->GetPreviousHumanPlayerIDBasedOnGivenCurrentPlayerID(cachedCurrentPlayerId);
}

bool ReadableGame::IsPlayerBigTurnOwner(int32_t playerId) const {
  return playerId == currentActionSystem->GetBigTurnOwnerId();
}

bool ReadableGame::IsPlayerFirstPlayerToMakeATrueActionInATeam(int32_t playerId) const {
  return currentActionSystem->IsPlayerFirstPlayerToMakeATrueActionInATeam(playerId);
}

Entity ReadableGame::GetPlayerEntityWithID(int32_t playerId) const {
  return playersSystem->GetPlayerEntityWithID(playerId);
}

Entity ReadableGame::GetStorehouseEntityWithPlayerID(int32_t playerId) const {
  return GetSystem<StorehouseSystem>().GetStorehouseEntityWithPlayerID(playerId);
}

std::vector<PlayerData> ReadableGame::GetPlayersData() const {
  return playersSystem->GetPlayersData();
}

std::vector<std::pair<Entity, Entity>> ReadableGame::GetPlayersWithStorehouses() const {
  std::vector<std::pair<Entity, Entity>> players;
  for (const PlayerData& player : GetPlayersData()) players.emplace_back(player.PlayerEntity, player.StorehouseEntity);
  return players;
}

int32_t ReadableGame::GetPlayerIdWithPreafectusMagnusTag() const {
  return GetSystem<PraefectusMagnusSystem>().GetPlayerIdWithPreafectusMagnusTag();
}

std::vector<Entity> ReadableGame::GetAllCards() const {
  return GetSystem<CardCreatorSystem>().GetAllCards();
}

Entity ReadableGame::GetLastPlayedCard(int32_t playerId) const {
  return GetSystem<DiscardedCardsSystem>().GetPlayerLastDiscardedCard(playerId);
}

TurnType ReadableGame::GetCurrentTurnType() const {
  return gameDataSystem->GetCurrentTurnType();
}

RulesDataContainer ReadableGame::GetRules() const {
  return GetSystem<RulesSystem>().GetRulesDataContainer();
}

MapName ReadableGame::MapName() const {
  return GetSystem<RulesSystem>().GetMapName();
}

std::string ReadableGame::GetExpectedDebugString() const {
  return describe(timelineSystem->GetExpectedList());
}

std::string ReadableGame::GetDoneDebugString() const {
  return describe(timelineSystem->GetDoneList());
}

std::string ReadableGame::GetLastDoneDebugString(int32_t lastDoneCount) const {
  auto done = timelineSystem->GetDoneList();
  const int32_t surplus = static_cast<int32_t>(done.size()) - std::max(lastDoneCount, 0);
  if (surplus > 0) done.erase(done.begin(), done.begin() + surplus);
  return describe(done);
}

std::string ReadableGame::describe(const std::vector<Entity>& actions) const {
  std::string text;
  for (const Entity action : actions) {
    text += fmt::format("{}: {}; ", engine::ComponentTypes::Info(GetExpectedComponentType(action)).Name,
                        world->Get<PlayerID>(action).Value);
  }
  return text;
}

}  // namespace game
