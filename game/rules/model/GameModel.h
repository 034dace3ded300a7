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

/// New-game data or a saved game that no game can be made from.
struct GameModelError : std::runtime_error {
  using std::runtime_error::runtime_error;
};

/// The rules of one game: a world of entities, the systems that know the rules, and the one road that every move takes
/// through them. One thread at a time uses a model; a copy is independent and may go to another thread.
class GameModel : public ReadableGame {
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

  void SetGameModeType(game::GameModeType type) { gameModeType = type; }
  void SetAsInitialized();

  // Moves. Whatever is refused leaves the world as it was.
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
  /// Takes back the player's last done action if it may be undone. An action that another one followed stays.
  bool Undo(int32_t playerId);
  /// The same without asking whether it may be undone.
  bool Revert(int32_t playerId);
  /// Takes back everything since the player's previous turn; undoneMoves gets it, oldest first, to be made again.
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

  // The road of a move.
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
