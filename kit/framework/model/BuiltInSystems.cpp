/*
 * Supplies the systems for changing the turn type and the type of a player, and those that undo
 * the recorded results. An action first records the old value as a result of the current action
 * and then overwrites it; undoing hands that result to the system for its class, which writes the
 * old value back. All systems work on the same model by reference, so it has to outlive them.
 */
#include "kit/framework/model/FrameworkSystems.h"
#include "kit/framework/model/GameModel_core.h"

namespace game {

namespace {

class ChangeCurrentTurnTypePADSystem_core
    : public PerformedActionsSystemOf<ChangeCurrentTurnTypeEAD_core, ChangeCurrentTurnTypePAD_core> {
public:
  using PerformedActionsSystemOf::PerformedActionsSystemOf;

  Owned<PerformedActionData_core> GetAutomaticAction(const ExpectedActionData_core& ead) override {
    // The answer carries just the player; the new turn type stays in the expected action, where
    // apply reads it.
    return ChangeCurrentTurnTypePAD_core(ead.OwnerPlayerId);
  }

protected:
  ActionStatus_core apply(const ChangeCurrentTurnTypePAD_core&) override {
    auto& timeline = *gameModel.Timeline;
    const auto& expected = dynamic_cast<const ChangeCurrentTurnTypeEAD_core&>(*timeline.CurrentAction->EAD);
    // The result has to be recorded before the assignment, as it takes the old turn type from the
    // timeline. After it, undoing would restore the new type.
    timeline.AddRADToCurrentAction(CurrentTurnTypeChangedRAD_core(timeline.CurrentTurnType));
    timeline.CurrentTurnType = expected.TurnTypeToChangeTo;
    return ActionStatus_core::Ok;
  }
};

/// Allows changing the type of a player whenever no other action waits for an answer.
class ChangePlayerTypeEADSystem_core : public ExpectedActionsSystem_core {
public:
  using ExpectedActionsSystem_core::ExpectedActionsSystem_core;

  // Offers the change if each entry in the list carries AlwaysLegalTag_core, which is also the
  // case for an empty list. One entry without the tag is enough to hold it back, and in tutorial
  // mode it is never offered.
  Boolean_core UpdateExpectedActionsList(ExpectedActionsList& eadList) override {
    const auto isOffered = [](const auto& ead) {
      return dynamic_cast<ChangePlayerTypeEAD_core*>(ead.get()) != nullptr;
    };
    const auto isAlwaysLegal = [](const auto& ead) { return ead->template HasComponentOfType<AlwaysLegalTag_core>(); };
    // The check for an entry that is already offered ends the repetition: returning True makes all
    // systems run again, and without it each run would add another one.
    if (gameModel.IsTutorialMode() || std::ranges::any_of(eadList, isOffered) ||
        !std::ranges::all_of(eadList, isAlwaysLegal)) {
      return Boolean_core::False;
    }
    eadList.push_back(std::make_shared<ChangePlayerTypeEAD_core>());
    return Boolean_core::True;
  }
};

class ChangePlayerTypePADSystem_core
    : public PerformedActionsSystemOf<ChangePlayerTypeEAD_core, ChangePlayerTypePAD_core> {
public:
  using PerformedActionsSystemOf::PerformedActionsSystemOf;

protected:
  ActionStatus_core judge(const ChangePlayerTypePAD_core& pad) override {
    // A change to the same type is refused, so an allowed one leaves a difference that can be
    // undone; PlayerTypeChangedRADSystem_core reports an error if there is none.
    if (gameModel.GetPlayerType(pad.PlayerIDToChange) == pad.TypeToChangeTo) {
      return ActionStatus_core::PlayerIsAlreadyOfType;
    }
    // Ids are indices into Players: with four players, 0 to 3 are valid.
    const bool isPlayer = pad.PlayerIDToChange >= 0 && pad.PlayerIDToChange < std::ssize(gameModel.Players);
    return isPlayer ? ActionStatus_core::Ok : ActionStatus_core::InvalidPlayerID;
  }

  /// Changes the type of the player. The timeline has stored this answer with another expected action, so that action
  /// is added again and can still be answered.
  ActionStatus_core apply(const ChangePlayerTypePAD_core& pad) override {
    auto& timeline = *gameModel.Timeline;
    // The expected action is kept before the timeline is changed, since it is needed again at the
    // end.
    const auto displaced = timeline.CurrentAction->EAD;
    auto& player = *gameModel.Players.at(pad.PlayerIDToChange);
    // The old type is recorded first, together with the id, because the undo has nothing else to
    // tell it which player to reset.
    timeline.AddRADToCurrentAction(PlayerTypeChangedRAD_core(player.PlayerType, pad.PlayerIDToChange));
    player.PlayerType = pad.TypeToChangeTo;
    timeline.AddEAD(*displaced);
    return ActionStatus_core::Ok;
  }
};

class ActionInsertedToTimelineRADSystem_core : public ResultActionsSystemOf<ActionInsertedToTimelineRAD_core> {
public:
  using ResultActionsSystemOf::ResultActionsSystemOf;

protected:
  ActionStatus_core undo(const ActionInsertedToTimelineRAD_core& result) override {
    // The element is found by its id, and the status of the timeline is passed on, so a failure
    // there reaches the caller.
    return gameModel.Timeline->UndoAddEAD(result.ElementId);
  }
};

class CurrentTurnTypeChangedRADSystem_core : public ResultActionsSystemOf<CurrentTurnTypeChangedRAD_core> {
public:
  using ResultActionsSystemOf::ResultActionsSystemOf;

protected:
  ActionStatus_core undo(const CurrentTurnTypeChangedRAD_core& result) override {
    gameModel.Timeline->CurrentTurnType = result.PreviousTurnType;
    return ActionStatus_core::Ok;
  }
};

class PlayerTypeChangedRADSystem_core : public ResultActionsSystemOf<PlayerTypeChangedRAD_core> {
public:
  using ResultActionsSystemOf::ResultActionsSystemOf;

protected:
  ActionStatus_core undo(const PlayerTypeChangedRAD_core& result) override {
    auto& players = gameModel.Players;
    if (result.ChangePlayerID < 0 || result.ChangePlayerID >= std::ssize(players)) {
      return ActionStatus_core::InvalidPlayerID;
    }
    auto& type = players[result.ChangePlayerID]->PlayerType;
    // A player who already has the earlier type shows that the state doesn't match the record, so
    // this is reported instead of being counted as undone.
    if (type == result.PreviousPlayerType) return ActionStatus_core::PlayerIsAlreadyOfType;
    type = result.PreviousPlayerType;
    return ActionStatus_core::Ok;
  }
};

class CurrentRoundNumberChangedRADSystem_core : public ResultActionsSystemOf<CurrentRoundNumberChangedRAD_core> {
public:
  using ResultActionsSystemOf::ResultActionsSystemOf;

protected:
  ActionStatus_core undo(const CurrentRoundNumberChangedRAD_core& result) override {
    gameModel.SetCurrentRoundNumber(result.PreviousRoundNumber);
    return ActionStatus_core::Ok;
  }
};

}  // namespace

// Registers each pair for an action and each system for a result. The change of the turn type gets
// a silent partner, as it is never added to the lists by a system. With
// DictionaryBasedActionSystems_core, a second call for the same object throws, because each class
// may have one system.
void AddBuiltInSystems(IActionSystems_core& systems, GameModel_core& gameModel) {
  systems.AddActionsSystems(std::make_unique<SilentExpectedActionsSystem>(gameModel),
                            std::make_unique<ChangeCurrentTurnTypePADSystem_core>(gameModel));
  systems.AddActionsSystems(std::make_unique<ChangePlayerTypeEADSystem_core>(gameModel),
                            std::make_unique<ChangePlayerTypePADSystem_core>(gameModel));
  systems.AddResultSystem(std::make_unique<ActionInsertedToTimelineRADSystem_core>(gameModel));
  systems.AddResultSystem(std::make_unique<CurrentTurnTypeChangedRADSystem_core>(gameModel));
  systems.AddResultSystem(std::make_unique<PlayerTypeChangedRADSystem_core>(gameModel));
  systems.AddResultSystem(std::make_unique<CurrentRoundNumberChangedRADSystem_core>(gameModel));
}

}  // namespace game
