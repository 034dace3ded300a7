#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <stdexcept>
#include <string>
#include <utility>
#include <vector>

#include "engine/world/World.h"
#include "game/foundation/GameModelBase_core.h"
#include "game/foundation/RulesDataContainer.h"
#include "game/rules/model/ActionInfo.h"
#include "game/rules/model/ActionStatus.h"
#include "game/rules/model/Enumerations.h"

namespace game {

class AddAndRemoveComponentsSystem;
class CurrentActionSystem;
class ForumTilesSystem;
class GameDataSystem;
class JsonDictionary;
class NewGameData;
class PlayersSystem;
class TimelineSystem;
class TimelineTruncateSystem;
enum class MapName : int32_t;
struct PlayerData;
struct RuleSystems;

/// New-game data or a saved game that no game can be made from.
struct GameModelError : std::runtime_error {
  using std::runtime_error::runtime_error;
};

/// The rules of one game: a world of entities, the systems that know the rules, and the one road that every move takes
/// through them. One thread at a time uses a model; a copy is independent and may go to another thread.
class GameModel : public GameModelBase_core {
public:
  static constexpr int32_t TutorialSeed = 18070064;

  /// A new game, with its players, cards and first expected actions, on a board that is still to be built.
  explicit GameModel(const NewGameData& newGameData);
  /// The same with fixed draws.
  GameModel(const NewGameData& newGameData, int32_t seed);
  /// The game that a dictionary of toDict holds, after its way through text. Throws where it holds none.
  explicit GameModel(const JsonDictionary& dict);
  ~GameModel() override;

  static GameModel* Instance() { return static_cast<GameModel*>(GameModelBase_core::Instance()); }

  std::unique_ptr<GameModelBase_core> GetCopy() const override;
  JsonDictionary toDict() const override;
  std::string_view Fault() const override;
  void FillSavedGameData(SavedGameData& record) const override;
  std::string GetWorldFormattedString() const;

  engine::World& World() const { return *world; }
  template <typename T>
  T& GetSystem() const {
    return world->GetSystem<T>();
  }
  /// Null in a game without the forum.
  game::ForumTilesSystem* ForumTilesSystem() const { return forumTilesSystem; }

  game::GameModeType GameModeType() const { return gameModeType; }
  void SetGameModeType(game::GameModeType type) { gameModeType = type; }
  /// False until the board stands.
  bool IsGameInitlialized() const;
  void SetAsInitialized();

  // Moves. Whatever is refused leaves the world as it was.
  ActionStatus MakeMove(const ActionInfo& actionInfo);
  /// One answer given as it is: a component, a buffer, or both. Unlike an action record it may hold an empty buffer.
  template <typename T, typename V>
  ActionStatus MakeMove(const std::optional<T>& action, int32_t playerId, bool actionSkipped,
                        const std::optional<std::vector<V>>& dataList, bool automaticAction, bool blockUndo) {
    TypedAnswer answer;
    if (action) answer.Component = engine::Record::Of(*action);
    if (dataList) {
      answer.BufferType = engine::ComponentTypes::Of<V>();
      for (const V& element : *dataList) answer.Elements.push_back(engine::Record::Of(element));
    }
    return makeTypedMove(answer, {playerId, actionSkipped, automaticAction, blockUndo});
  }
  template <typename T>
  ActionStatus MakeMove(const T& action, int32_t playerId, bool automaticAction = false, bool blockUndo = false) {
    return makeTypedMove({engine::Record::Of(action), {}, {}}, {playerId, false, automaticAction, blockUndo});
  }
  /// Takes back the player's last done action if it may be undone. An action that another one followed stays.
  bool Undo(int32_t playerId);
  /// The same without asking whether it may be undone.
  bool Revert(int32_t playerId);
  bool CanUndo(Entity actionEntity) const;
  /// Takes back everything since the player's previous turn; undoneMoves gets it, oldest first, to be made again.
  bool RevertToPlayersLastTurn(int32_t playerId, std::vector<ActionInfo>& undoneMoves);
  Entity GetLastDoneMoveEntity(int32_t playerId) const;
  /// What a player answered to a done action, to be made again.
  std::optional<ActionInfo> GetMoveInfoFromMoveEntity(Entity moveEntity) const;
  void RevealSecretCardsAndMarkLastPotentiallyCantUndoActionAsCantUndo();

  // Components.
  template <typename T>
  T GetComponentData(Entity entity) const {
    return world->Get<T>(entity);
  }
  /// A component or a buffer.
  template <typename T>
  bool HasComponent(Entity entity) const {
    return world->Has<T>(entity);
  }
  /// The elements of a buffer; none where the entity has no such buffer.
  template <typename T>
  std::vector<T> GetBetterList(Entity entity) const {
    if (!world->Has<T>(entity)) return {};
    const auto buffer = world->GetBuffer<T>(entity);
    return {buffer.begin(), buffer.end()};
  }
  bool Exists(Entity entity) const { return world->Exists(entity); }

  // What is expected, and what was done.
  Entity GetExpected(int32_t playerId) const;
  engine::ComponentType GetExpectedComponentType(Entity expected) const;
  engine::ComponentType GetCurrentExpectedComponentType(int32_t playerId) const;
  int32_t GetExpectedPlayerId() const;
  bool CanActionBeSkipped(Entity actionEntity) const;
  bool CanCurrentExpectedBeSkipped(int32_t playerId) const;
  ActionStatus GetLastDoneActionStatus(int32_t playerId) const;
  engine::ComponentType GetLastDoneActionComponentType(int32_t playerId) const;

  // Players, kept at hand because views ask in every frame; they follow every move and every undo.
  int32_t GetCurrentPlayerId() const { return cachedCurrentPlayerId; }
  Entity CurrentPlayerEntity() const { return cachedCurrentPlayerEntity; }
  int32_t CachedPrevoiusHumanPlayerId() const { return cachedPrevoiusHumanPlayerId; }
  int32_t GetLastHumanPlayerId() const;
  bool IsPlayerBigTurnOwner(int32_t playerId) const;
  bool IsPlayerFirstPlayerToMakeATrueActionInATeam(int32_t playerId) const;
  Entity GetPlayerEntityWithID(int32_t playerId) const;
  Entity GetStorehouseEntityWithPlayerID(int32_t playerId) const;
  std::vector<PlayerData> GetPlayersData() const;
  /// Each player with his storehouse.
  std::vector<std::pair<Entity, Entity>> GetPlayersWithStorehouses() const;
  int32_t GetPlayerIdWithPreafectusMagnusTag() const;

  std::vector<Entity> GetAllCards() const;
  Entity GetLastPlayedCard(int32_t playerId) const;

  TurnType GetCurrentTurnType() const;
  RulesDataContainer GetRules() const;
  game::MapName MapName() const;

  std::string GetExpectedDebugString() const;
  std::string GetDoneDebugString() const;
  std::string GetLastDoneDebugString(int32_t lastDoneCount) const;

private:
  GameModel(const GameModel& source);

  // Construction.
  void setupWorld(const NewGameData& newGameData);
  void setupGame(const RulesDataContainer& rules);
  void loadWorld(std::unique_ptr<engine::World> loaded);
  void initSystems();
  void cacheFrequentlyUsedVariables();

  // The road of a move.
  struct MoveMarks {
    int32_t PlayerId;
    bool Skipped, Automatic, CantUndo;
  };
  struct TypedAnswer {
    engine::Record Component;
    engine::ComponentType BufferType;
    std::vector<engine::Record> Elements;
  };
  ActionStatus makeTypedMove(const TypedAnswer& answer, const MoveMarks& marks);
  template <typename Attach>
  ActionStatus makeMove(const engine::Record& firstAnswer, const MoveMarks& marks, Attach attach);
  Entity triggerNewExpectedIfNeeded(const engine::Record& action, int32_t playerId);
  ActionStatus canPlayerDoAnyActionOrSkipActionNow(int32_t playerId, bool actionSkipped) const;
  ActionStatus addComponentsToAction(const ActionInfo& actionInfo, Entity actionEntity);
  bool holdsForeignAnswer(Entity actionEntity) const;
  ActionStatus proceedMakeMoveOrSkip(const MoveMarks& marks, Entity actionEntity);
  ActionStatus getActionStatus(Entity entity) const;
  bool undoLastDone(int32_t playerId, bool forceUndo);
  void undo(Entity actionToUndo);
  std::string describe(const std::vector<Entity>& actions) const;

  std::unique_ptr<engine::World> world;
  game::GameModeType gameModeType = game::GameModeType::Invalid;

  AddAndRemoveComponentsSystem* componentSystem = nullptr;
  CurrentActionSystem* currentActionSystem = nullptr;
  game::ForumTilesSystem* forumTilesSystem = nullptr;
  GameDataSystem* gameDataSystem = nullptr;
  PlayersSystem* playersSystem = nullptr;
  TimelineSystem* timelineSystem = nullptr;
  TimelineTruncateSystem* timelineTruncateSystem = nullptr;

  std::unique_ptr<RuleSystems> systems;

  int32_t cachedCurrentPlayerId = -1;
  Entity cachedCurrentPlayerEntity;
  int32_t cachedPrevoiusHumanPlayerId = -1;
};

}  // namespace game
