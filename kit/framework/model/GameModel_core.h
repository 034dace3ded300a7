#pragma once

#include "game/foundation/GameModelBase_core.h"
#include "game/foundation/NewGameData_core.h"
#include "game/foundation/Randomizer_core.h"
#include "kit/framework/model/ActionSystems.h"
#include "kit/framework/pieces/Player_core.h"
#include "kit/framework/timeline/Timeline_core.h"

namespace game {

/// The general game of turns and actions: it expects something of somebody, and goes on when he answers.
/// kit/framework.md says how a game derives from it, and when.
///
/// A derived game calls setUp in its constructors for a new game. A copied or loaded one is ready after
/// InitializeAfterLoadFromSave. What happens in a copy never reaches the original. One thread at a time uses a game,
/// also for questions.
class GameModel_core : public GameModelBase_core {
public:
  int32_t TurnOwnerPlayerId = 0;
  /// The id of each is his place here.
  std::vector<Owned<Player_core>> Players;
  /// Whoever changes it other than through the model calls invalidateCachedExpectedActionList.
  Owned<Timeline_core> Timeline;
  Randomizer_core Randomizer;
  /// A copy has none: it is no tutorial.
  std::optional<TutorialData_core> TutorialData;
  /// What the game was made from. A saved game does not hold it.
  std::unique_ptr<NewGameData_core> GameData;
  /// Whoever switches the checks off vouches for his actions.
  GameModelSafetyLevel_core SafetyLevel = GameModelSafetyLevel_core::Normal;

  virtual int32_t CurrentRoundNumber() const { return currentRoundNumber; }
  virtual void SetCurrentRoundNumber(int32_t value) { currentRoundNumber = value; }

  /// For systems, which record it themselves.
  virtual ActionStatus_core moveTurnOwnerPlayerIdToNextPlayerOnPlayersList();

  /// Makes the systems anew.
  virtual void InitializeAfterLoadFromSave();
  /// The classes that texts of this game may name. A game adds its own to KnownRecords.
  virtual const RecordClasses& Records() const { return KnownRecords(); }
  static const RecordClasses& KnownRecords();

  JsonDictionary toDict() const override;
  void FillSavedGameData(SavedGameData& record) const override;

  // Questions. Where there is no answer, it is null, -1 or Invalid.

  ExpectedActionData_core* GetExpected(int32_t playerId) const;
  TimelineElement_core* GetFirstExpectedTimelineElement() const { return Timeline->GetFirstExpectedTimelineElement(); }
  ExpectedActionData_core* GetFirstExpected() const { return Timeline->GetFirstExpected(); }
  int32_t GetFirstExpectedOwnerId() const;
  game::PlayerType GetPlayerType(int32_t playerId) const;
  bool IsTutorialMode() const { return TutorialData && TutorialData->TutorialMode == TutorialMode::Enabled; }
  bool WasGameSetupAsTutorial() const { return TutorialData.has_value(); }
  /// Exactly one player is a human.
  bool IsGameSinglePlayer() const;
  static int32_t GetSourceTypeId(const ExpectedActionData_core& ead);
  /// The members of an enumeration of bits that the value has. 0 is always one of them.
  template <typename Enum>
  static std::vector<Enum> GetFlags(Enum input) {
    std::vector<Enum> flags;
    for (int32_t bits = 0; bits < std::ssize(NamesOf<Enum>()); ++bits) {
      const bool isMember = !NameOf(static_cast<Enum>(bits)).empty();
      if (isMember && (static_cast<int32_t>(input) & bits) == bits) flags.push_back(static_cast<Enum>(bits));
    }
    return flags;
  }
  /// The newest action of a player with all automatic ones after it, oldest first. Until the next change.
  const Timeline_core::Elements& AllLastDoneTimelineElements() const;

  /// For tutorials: the actions come first, in their order. Does nothing in other games.
  void FeedTimelineWithPreparedTimeline(const std::vector<Owned<ExpectedActionData_core>>& eadList);
  void UpdateTutorialData(int16_t arc, int16_t chapter) { TutorialData = {TutorialMode::Enabled, arc, chapter}; }

  /// Adds all of them or, where one says nothing of statistics or achievements, none.
  static void AddStatOrAchievementComponentToPAD(PerformedActionData_core& pad,
                                                 const std::vector<Owned<Component_core>>& components);

  // What may be done.

  ExpectedActionsList GenerateExpectedActionsList(int32_t playerId) const;
  void invalidateCachedExpectedActionList() const;
  ActionStatus_core IsActionExpected(const PerformedActionData_core& pad) const;
  /// Also answers what the action is an answer to.
  virtual ActionStatus_core IsActionExpected(const PerformedActionData_core& pad,
                                             std::shared_ptr<ExpectedActionData_core>& expected) const;
  ActionStatus_core IsActionLegal(const PerformedActionData_core& pad);
  ActionStatus_core IsCurrentActionSkippable(int32_t playerId) const;
  ActionStatus_core IsCurrentActionSkippable() const { return IsCurrentActionSkippable(TurnOwnerPlayerId); }
  /// Ok for an action that can't be done now.
  ActionStatus_core IsCurrentActionConditionNotFullfilled(int32_t playerId) const;

  // Doing it. A refused action leaves no trace. The timeline keeps a copy of the answer.

  /// What a player does, and all that follows by itself.
  ActionStatus_core PerformAction(const PerformedActionData_core& pad);
  /// This one action alone.
  virtual ActionStatus_core PerformAction(const PerformedActionData_core& pad, PerformType_Core performType);

  // Taking it back. Force asks no rule. A refused undo changes nothing.

  ActionStatus_core CanActionBeUndo(const PerformedActionData_core& pad) const;
  ActionStatus_core CanActionBeUndo(const TimelineElement_core& element) const;
  virtual ActionStatus_core CanUndoLastDoneAction(int32_t playerId, bool includeControllerActions) const;
  /// The newest action of this player or of the controller.
  ActionStatus_core UndoAction(int32_t playerId) { return undoAction(playerId, false); }
  ActionStatus_core ForceUndoAction(int32_t playerId) { return undoAction(playerId, true); }
  /// The newest action that a player did himself, whoever he is, and all that followed from it.
  ActionStatus_core UndoAllLastDoneActions() { return undoAllLastDoneActions(false); }
  ActionStatus_core ForceUndoAllLastDoneActions() { return undoAllLastDoneActions(true); }

protected:
  GameModel_core();
  explicit GameModel_core(const NewGameData_core& newGameData);
  /// Reads what toDict wrote, and throws for anything else. A game with more to say than its players and its timeline
  /// adds entries there, and reads them here.
  GameModel_core(const JsonDictionary& dictionary, const RecordClasses& records);
  GameModel_core(const GameModel_core& original);

  /// All that a new game needs, in this order.
  void setUp();
  virtual void initTimeline() { Timeline = std::make_unique<Timeline_core>(); }
  /// A new one is seeded by the clock.
  virtual void initRandomizer() { Randomizer = Randomizer_core(); }
  virtual void createNewIActionSystemObject();
  /// Adds those of the framework. A game adds its own.
  virtual void initActionSystems();
  /// Fills Players.
  virtual void InitPlayers() = 0;
  /// Says what is expected first.
  virtual void StartGame() {}

  /// Of the owner of this action, if there is one.
  virtual ExpectedActionsList generateNewExpectedActionsListForExpected(
      std::shared_ptr<ExpectedActionData_core> ead) const;
  virtual void onPADPerformed(PerformedActionsSystem_core& /*system*/, const PerformedActionData_core& /*pad*/,
                              ActionStatus_core /*status*/) {}
  /// Passes over what was cancelled or can't be done.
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
  /// What the player with this id may do. Until the next change.
  mutable int32_t cachedExpectedActionListOwner = LogicConsts_core::InvalidId;
  mutable ExpectedActionsList cachedExpectedActionsList;
  mutable std::optional<Timeline_core::Elements> lastDoneTimelineListElementCached;
};

}  // namespace game
