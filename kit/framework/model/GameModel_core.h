#pragma once

#include "game/foundation/GameModelBase_core.h"
#include "game/foundation/NewGameData_core.h"
#include "game/foundation/Randomizer_core.h"
#include "kit/framework/model/ActionSystems.h"
#include "kit/framework/pieces/Player_core.h"
#include "kit/framework/timeline/Timeline_core.h"

namespace game {

/// The general model of a game with turns and actions: it expects an action of a player, and goes on when he has
/// answered. kit/framework.md explains when and how to derive a game from it. A derived game calls setUp in its
/// constructors for new games. A copied or loaded game is ready after InitializeAfterLoadFromSave. Copies are
/// independent of the original. Only one thread at a time may use a game, even for reading.
class GameModel_core : public GameModelBase_core {
public:
  int32_t TurnOwnerPlayerId = 0;
  /// The players of the game. The id of a player is his index in this list.
  std::vector<Owned<Player_core>> Players;
  /// The expected and the done actions of the game. After changing the timeline directly, call
  /// invalidateCachedExpectedActionList.
  Owned<Timeline_core> Timeline;
  Randomizer_core Randomizer;
  /// The place in the tutorial; only set in tutorials. This value isn't copied, so the copy of a tutorial is an
  /// ordinary game.
  std::optional<TutorialData_core> TutorialData;
  /// The settings with which the game was created. The settings aren't saved.
  std::unique_ptr<NewGameData_core> GameData;
  /// Whether the rules check each answer. Without checks, the caller must make sure that his actions are legal.
  GameModelSafetyLevel_core SafetyLevel = GameModelSafetyLevel_core::Normal;

  virtual int32_t CurrentRoundNumber() const { return currentRoundNumber; }
  virtual void SetCurrentRoundNumber(int32_t value) { currentRoundNumber = value; }

  /// Makes the next player of the list the owner of the turn. To be called by systems, which must record the change as
  /// a result.
  virtual ActionStatus_core moveTurnOwnerPlayerIdToNextPlayerOnPlayersList();

  /// Creates the systems, also those of a copied or loaded game.
  virtual void InitializeAfterLoadFromSave();
  /// The classes that saved games and moves may contain. A derived game adds its own ones to KnownRecords.
  virtual const RecordClasses& Records() const { return KnownRecords(); }
  static const RecordClasses& KnownRecords();

  JsonDictionary toDict() const override;
  void FillSavedGameData(SavedGameData& record) const override;

  // Queries. These functions return null, -1 or Invalid if there is nothing to return.

  ExpectedActionData_core* GetExpected(int32_t playerId) const;
  TimelineElement_core* GetFirstExpectedTimelineElement() const { return Timeline->GetFirstExpectedTimelineElement(); }
  ExpectedActionData_core* GetFirstExpected() const { return Timeline->GetFirstExpected(); }
  int32_t GetFirstExpectedOwnerId() const;
  game::PlayerType GetPlayerType(int32_t playerId) const;
  bool IsTutorialMode() const { return TutorialData && TutorialData->TutorialMode == TutorialMode::Enabled; }
  bool WasGameSetupAsTutorial() const { return TutorialData.has_value(); }
  /// Whether exactly one player is a human.
  bool IsGameSinglePlayer() const;
  static int32_t GetSourceTypeId(const ExpectedActionData_core& ead);
  /// The members of a flags enumeration that `input` contains. A member with the value 0 is always one of them.
  template <typename Enum>
  static std::vector<Enum> GetFlags(Enum input) {
    std::vector<Enum> flags;
    for (int32_t bits = 0; bits < std::ssize(NamesOf<Enum>()); ++bits) {
      const bool isMember = !NameOf(static_cast<Enum>(bits)).empty();
      if (isMember && (static_cast<int32_t>(input) & bits) == bits) flags.push_back(static_cast<Enum>(bits));
    }
    return flags;
  }
  /// The newest action of a player with all automatic ones after it, oldest first. Valid until the game changes.
  const Timeline_core::Elements& AllLastDoneTimelineElements() const;

  /// Adds the actions of a tutorial as the next expected ones, in their order. Does nothing in other games.
  void FeedTimelineWithPreparedTimeline(const std::vector<Owned<ExpectedActionData_core>>& eadList);
  void UpdateTutorialData(int16_t arc, int16_t chapter) { TutorialData = {TutorialMode::Enabled, arc, chapter}; }

  /// Adds components to an answer. If one of them isn't about statistics or achievements, adds none.
  static void AddStatOrAchievementComponentToPAD(PerformedActionData_core& pad,
                                                 const std::vector<Owned<Component_core>>& components);

  // Possible actions.

  ExpectedActionsList GenerateExpectedActionsList(int32_t playerId) const;
  void invalidateCachedExpectedActionList() const;
  ActionStatus_core IsActionExpected(const PerformedActionData_core& pad) const;
  /// Returns Ok if `pad` answers an expected action, which is then stored in `expected`.
  virtual ActionStatus_core IsActionExpected(const PerformedActionData_core& pad,
                                             std::shared_ptr<ExpectedActionData_core>& expected) const;
  ActionStatus_core IsActionLegal(const PerformedActionData_core& pad);
  ActionStatus_core IsCurrentActionSkippable(int32_t playerId) const;
  ActionStatus_core IsCurrentActionSkippable() const { return IsCurrentActionSkippable(TurnOwnerPlayerId); }
  /// Returns Ok if the conditions of the player's expected action aren't fulfilled.
  ActionStatus_core IsCurrentActionConditionNotFullfilled(int32_t playerId) const;  // Misspelt: Fulfilled.

  // Performing actions. A refused action changes nothing. The timeline stores a copy of the answer.

  /// Performs the action of a player, and all automatic ones that follow.
  ActionStatus_core PerformAction(const PerformedActionData_core& pad);
  /// Performs only this action, and none of the automatic ones that follow. Then passes over expected actions that were
  /// cancelled or whose conditions aren't fulfilled.
  virtual ActionStatus_core PerformAction(const PerformedActionData_core& pad, PerformType_Core performType);

  // Undo. The functions with Force don't check whether the rules allow the undo. A refused undo changes nothing.

  ActionStatus_core CanActionBeUndo(const PerformedActionData_core& pad) const;
  ActionStatus_core CanActionBeUndo(const TimelineElement_core& element) const;
  virtual ActionStatus_core CanUndoLastDoneAction(int32_t playerId, bool includeControllerActions) const;
  /// Undoes the newest action of this player or of the controller.
  ActionStatus_core UndoAction(int32_t playerId) { return undoAction(playerId, false); }
  ActionStatus_core ForceUndoAction(int32_t playerId) { return undoAction(playerId, true); }
  /// Undoes the newest action that any player did himself, with all automatic ones after it.
  ActionStatus_core UndoAllLastDoneActions() { return undoAllLastDoneActions(false); }
  ActionStatus_core ForceUndoAllLastDoneActions() { return undoAllLastDoneActions(true); }

protected:
  GameModel_core();
  explicit GameModel_core(const NewGameData_core& newGameData);
  /// Reads a game that toDict has written. Throws for any other data. A derived game with further state adds entries in
  /// its toDict, and reads them in its own constructor.
  GameModel_core(const JsonDictionary& dictionary, const RecordClasses& records);
  GameModel_core(const GameModel_core& original);

  /// Sets up a new game by the virtual functions below.
  void setUp();
  virtual void initTimeline() { Timeline = std::make_unique<Timeline_core>(); }
  /// Creates the randomizer, which is seeded by the clock.
  virtual void initRandomizer() { Randomizer = Randomizer_core(); }
  virtual void createNewIActionSystemObject();
  /// Adds the systems of the framework. A derived game also adds its own ones.
  virtual void initActionSystems();
  /// Fills Players.
  virtual void InitPlayers() = 0;
  /// Adds the first expected actions to the timeline.
  virtual void StartGame() {}

  /// Returns the actions that the owner of `ead` may do now. If `ead` is null, these are only actions that systems add.
  virtual ExpectedActionsList generateNewExpectedActionsListForExpected(
      std::shared_ptr<ExpectedActionData_core> ead) const;
  virtual void onPADPerformed(PerformedActionsSystem_core& /*system*/, const PerformedActionData_core& /*pad*/,
                              ActionStatus_core /*status*/) {}
  /// Passes over the next expected actions if they were cancelled or their conditions aren't fulfilled.
  virtual ActionStatus_core performAutomaticAction();
  std::unique_ptr<IActionSystems_core> actionSystems;

private:
  ExpectedActionsList getExpectedActionsListFor(const TimelineElement_core* element) const;
  template <typename Tag>
  ActionStatus_core areCurrentExpecteds(int32_t playerId) const;
  ActionStatus_core judge(const PerformedActionData_core& pad);
  void addConcreteComponentIfVirtual(const PerformedActionData_core& pad, const ExpectedActionData_core& concrete);
  ActionStatus_core makeAutomaticActions(const ExpectedActionsList& list, bool& anyAutomaticActionDone);
  ActionStatus_core makeNextAutomaticAction(bool& anyAutomaticActionDone);

  static bool isPadSpecialEmptyAction(const PerformedActionData_core& pad);
  ActionStatus_core judgeUndo(const TimelineElement_core& element, bool forceUndo) const;
  ActionStatus_core undoAction(int32_t playerId, bool forceUndo);
  ActionStatus_core undoAllLastDoneActions(bool forceUndo);
  ActionStatus_core undoElement(TimelineElement_core& element);
  void forgetLists() const;

  int32_t currentRoundNumber = 0;
  /// The expected actions of the player with this id, cached until the next change.
  mutable int32_t cachedExpectedActionListOwner = LogicConsts_core::InvalidId;
  mutable ExpectedActionsList cachedExpectedActionsList;
  mutable std::optional<Timeline_core::Elements> lastDoneTimelineListElementCached;
};

}  // namespace game
