#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "engine/world/World.h"
#include "game/foundation/GameModelBase_core.h"
#include "game/foundation/RulesDataContainer.h"
#include "game/rules/model/ActionInfo.h"
#include "game/rules/model/ActionStatus.h"
#include "game/rules/model/GameTypes.h"

namespace game {

class CurrentActionSystem;
class ForumTilesSystem;
class GameDataSystem;
class PlayersSystem;
class TimelineSystem;
enum class MapName : int32_t;
struct PlayerData;
struct RuleSystems;

template <typename... Types>
bool IsOneOf(engine::ComponentType type) {
  return ((type == engine::ComponentTypes::Of<Types>()) || ...);
}

/// All queries about a game. Through a const reference nothing can be changed; GameModel adds the moves.
class ReadableGame : public GameModelBase_core {
public:
  ~ReadableGame() override;

  const engine::World& World() const { return *world; }
  engine::World& World() { return *world; }
  template <typename T>
  const T& GetSystem() const {
    return World().GetSystem<T>();
  }
  template <typename T>
  T& GetSystem() {
    return World().GetSystem<T>();
  }
  /// The rules of forum tiles; null in a game without forum tiles.
  const game::ForumTilesSystem* ForumTilesSystem() const { return forumTilesSystem; }

  game::GameModeType GameModeType() const { return gameModeType; }
  /// Whether the board has been created.
  bool IsGameInitlialized() const;  // Misspelt: IsGameInitialized.

  // Done moves.
  bool CanUndo(Entity actionEntity) const;
  Entity GetLastDoneMoveEntity(int32_t playerId) const;
  /// The answer of a done action, so that it can be repeated.
  std::optional<ActionInfo> GetMoveInfoFromMoveEntity(Entity moveEntity) const;

  // Components.
  template <typename T>
  T GetComponentData(Entity entity) const {
    return world->Get<T>(entity);
  }
  /// Whether the entity has this component or buffer (a list of records).
  template <typename T>
  bool HasComponent(Entity entity) const {
    return world->Has<T>(entity);
  }
  /// The elements of a buffer (a list of records) as a vector; empty if the entity has no such buffer.
  template <typename T>
  std::vector<T> GetBetterList(Entity entity) const {
    if (!world->Has<T>(entity)) return {};
    const auto buffer = world->GetBuffer<T>(entity);
    return {buffer.begin(), buffer.end()};
  }
  bool Exists(Entity entity) const { return world->Exists(entity); }

  // Expected and done actions.
  Entity GetExpected(int32_t playerId) const;
  engine::ComponentType GetExpectedComponentType(Entity expected) const;
  engine::ComponentType GetCurrentExpectedComponentType(int32_t playerId) const;
  /// Whether the player's current action is of one of these kinds.
  template <typename... Expected>
  bool Expects(int32_t playerId) const {
    return IsOneOf<Expected...>(GetCurrentExpectedComponentType(playerId));
  }
  int32_t GetExpectedPlayerId() const;
  bool CanActionBeSkipped(Entity actionEntity) const;
  bool CanCurrentExpectedBeSkipped(int32_t playerId) const;
  ActionStatus GetLastDoneActionStatus(int32_t playerId) const;
  engine::ComponentType GetLastDoneActionComponentType(int32_t playerId) const;

  // The current player. These values are cached, since views read them in every frame, and updated after each move and
  // undo.
  int32_t GetCurrentPlayerId() const { return cachedCurrentPlayerId; }
  Entity CurrentPlayerEntity() const { return cachedCurrentPlayerEntity; }
  int32_t CachedPrevoiusHumanPlayerId() const { return cachedPrevoiusHumanPlayerId; }  // Misspelt: Previous.
  int32_t GetLastHumanPlayerId() const;
  bool IsPlayerBigTurnOwner(int32_t playerId) const;
  bool IsPlayerFirstPlayerToMakeATrueActionInATeam(int32_t playerId) const;
  Entity GetPlayerEntityWithID(int32_t playerId) const;
  Entity GetStorehouseEntityWithPlayerID(int32_t playerId) const;
  std::vector<PlayerData> GetPlayersData() const;
  /// Pairs of a player and his storehouse.
  std::vector<std::pair<Entity, Entity>> GetPlayersWithStorehouses() const;
  int32_t GetPlayerIdWithPreafectusMagnusTag() const;  // Misspelt: GetPlayerIdWithPraefectusMagnusTag.

  std::vector<Entity> GetAllCards() const;
  Entity GetLastPlayedCard(int32_t playerId) const;

  TurnType GetCurrentTurnType() const;
  RulesDataContainer GetRules() const;
  game::MapName MapName() const;

  std::string GetExpectedDebugString() const;
  std::string GetDoneDebugString() const;
  std::string GetLastDoneDebugString(int32_t lastDoneCount) const;

protected:
  ReadableGame();
  explicit ReadableGame(const NewGameData_core& newGameData, std::unique_ptr<engine::World> world);
  /// Copies everything except the world.
  ReadableGame(const ReadableGame& source);

  ActionStatus getActionStatus(Entity entity) const;

  std::unique_ptr<engine::World> world;
  game::GameModeType gameModeType = game::GameModeType::Invalid;

  CurrentActionSystem* currentActionSystem = nullptr;
  game::ForumTilesSystem* forumTilesSystem = nullptr;
  GameDataSystem* gameDataSystem = nullptr;
  PlayersSystem* playersSystem = nullptr;
  TimelineSystem* timelineSystem = nullptr;
  std::unique_ptr<RuleSystems> systems;

  int32_t cachedCurrentPlayerId = -1;
  Entity cachedCurrentPlayerEntity;
  int32_t cachedPrevoiusHumanPlayerId = -1;

private:
  std::string describe(const std::vector<Entity>& actions) const;
};

}  // namespace game
