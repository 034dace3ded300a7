#pragma once

#include <cstdint>
#include <memory>
#include <stdexcept>
#include <string>
#include <utility>
#include <vector>

#include "game/rules/model/ReadableGame.h"

namespace game {

class AddAndRemoveComponentsSystem;
class JsonDictionary;
class NewGameData;
class TimelineTruncateSystem;

/// Thrown for new-game options or a saved game from which no game can be made.
struct GameModelError : std::runtime_error {
  using std::runtime_error::runtime_error;
};

/// A game with its rules. All changes go through MakeMove and the undo functions. A model may be used by one thread at
/// a time; copies are independent, and may be used by other threads.
class GameModel : public ReadableGame {
public:
  static constexpr int32_t TutorialSeed = 18070064;

  /// A new game with players, cards and the first expected actions, but without a board (see CreateBoard).
  explicit GameModel(const NewGameData& newGameData);
  /// A new game with a given random seed.
  GameModel(const NewGameData& newGameData, int32_t seed);
  /// Loads a game from the result of toDict. Throws if the dictionary holds none.
  explicit GameModel(const JsonDictionary& dict);
  ~GameModel() override;

  static GameModel* Instance() { return static_cast<GameModel*>(GameModelBase_core::Instance()); }

  std::unique_ptr<GameModelBase_core> GetCopy() const override;
  JsonDictionary toDict() const override;
  std::string_view Fault() const override;
  void FillSavedGameData(SavedGameData& record) const override;
  std::string GetWorldFormattedString() const;

  void SetGameModeType(game::GameModeType type) { gameModeType = type; }
  void SetAsInitialized();

  // Moves. A refused move changes nothing.
  ActionStatus MakeMove(const ActionInfo& actionInfo);
  ActionStatus MakeMove(const TypedAnswer& answer, int32_t playerId, const AnswerMarks& marks = {});
  template <typename Answer>
  ActionStatus MakeMove(const Answer& action, int32_t playerId, const AnswerMarks& marks = {}) {
    return MakeMove(TypedAnswer{engine::Record::Of(action), {}, {}}, playerId, marks);
  }
  template <typename Element>
  ActionStatus MakeMove(const std::vector<Element>& elements, int32_t playerId, const AnswerMarks& marks = {}) {
    return MakeMove(TypedAnswer::Of({}, elements), playerId, marks);
  }
  /// Undoes the player's last action, if that is allowed and no other player has acted since. Returns whether it was
  /// undone.
  bool Undo(int32_t playerId);
  /// Undoes the player's last action like Undo, but even if it is marked as final.
  bool Revert(int32_t playerId);
  /// Undoes everything since the player's previous turn. `undoneMoves` receives the answers, oldest first, so that they
  /// can be repeated.
  bool RevertToPlayersLastTurn(int32_t playerId, std::vector<ActionInfo>& undoneMoves);
  void RevealSecretCardsAndMarkLastPotentiallyCantUndoActionAsCantUndo();

private:
  GameModel(const GameModel& source);

  // Construction.
  void setupWorld(const NewGameData& newGameData);
  void setupGame(const RulesDataContainer& rules);
  void loadWorld(std::unique_ptr<engine::World> loaded);
  void initSystems();
  void cacheFrequentlyUsedVariables();

  // The steps of a move.
  template <typename Attach>
  ActionStatus makeMove(const engine::Record& firstAnswer, int32_t playerId, const AnswerMarks& marks, Attach attach);
  Entity triggerNewExpectedIfNeeded(const engine::Record& action, int32_t playerId);
  ActionStatus canPlayerDoAnyActionOrSkipActionNow(int32_t playerId, bool actionSkipped) const;
  ActionStatus addComponentsToAction(const ActionInfo& actionInfo, Entity actionEntity);
  bool holdsForeignAnswer(Entity actionEntity) const;
  ActionStatus proceedMakeMoveOrSkip(const AnswerMarks& marks, Entity actionEntity);
  bool undoLastDone(int32_t playerId, bool forceUndo);
  void undo(Entity actionToUndo);

  AddAndRemoveComponentsSystem* componentSystem = nullptr;
  TimelineTruncateSystem* timelineTruncateSystem = nullptr;
};

}  // namespace game
