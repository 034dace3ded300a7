/*
 * Supplies a small set of rules that drives all the parts of the general model. An answer goes to
 * the system of its kind, which judges it, applies it to the purses and can take it back. The
 * automatic action after it changes the owner and the round, and puts the next expected actions on
 * the timeline, so the game never runs out of them. Whatever changes outside the purses is
 * recorded as a result, through which it is undone.
 */
#pragma once

#include "kit/framework/model/GameModel_core.h"
#include "kit/framework/statistics/Records.h"

// A whole game on the general game model (GameModel_core): two players pass coins to each other. The owner of the turn
// gives some of his coins, or skips. A player without coins is passed over. In every third round both players give at
// the same time.

namespace game {

class CoinPlayer : public RecordOf<CoinPlayer, Player_core> {
public:
  using RecordOf::RecordOf;

  // Contents names the fields by which a record is saved and compared, so a new field has to be
  // added there too.
  int32_t Coins = 10;
  using Contents = FieldsOf<&CoinPlayer::Coins>;
};

/// The condition that a player has coins, which he could give away.
class HasCoins : public RecordOf<HasCoins, ConditionComponent_core> {
public:
  HasCoins() = default;
  explicit HasCoins(int32_t playerId) : PlayerId(playerId) {}

  int32_t PlayerId = 0;
  using Contents = FieldsOf<&HasCoins::PlayerId>;

  // The id is also the index into Players, which holds because InitPlayers() adds 0 and 1 in this
  // order. The cast throws std::bad_cast if the player is no CoinPlayer.
  bool IsConditionFulfilled(const GameModel_core& gameModel) const override {
    return dynamic_cast<const CoinPlayer&>(*gameModel.Players[PlayerId]).Coins > 0;
  }
};

// Each kind of action has a record of what is expected (EAD), a record of the answer (PAD) and a system with its rules.

class GiveCoinsEAD : public RecordOf<GiveCoinsEAD, ExpectedActionData_core> {
public:
  GiveCoinsEAD() = default;
  explicit GiveCoinsEAD(int32_t owner)
      : RecordOf(owner, SkipStateType_core::CanBeSkipped, UndoStateType_core::CanBeUndo, IsExpectedVirtual_core::False,
                 AutomationType_core::Never) {
    // Without this condition a player with no coins would have to skip by hand, because judge()
    // refuses every amount from him.
    Components.push_back(HasCoins(owner));
  }
};

class GiveCoinsPAD : public RecordOf<GiveCoinsPAD, PerformedActionData_core> {
public:
  GiveCoinsPAD() = default;
  GiveCoinsPAD(int32_t owner, int32_t coins) : RecordOf(owner), Coins(coins) {}

  int32_t Coins = 0;
  using Contents = FieldsOf<&GiveCoinsPAD::Coins>;
};

class GiveCoinsSystem : public PerformedActionsSystemOf<GiveCoinsEAD, GiveCoinsPAD> {
public:
  using PerformedActionsSystemOf::PerformedActionsSystemOf;

protected:
  // Accepts 1 up to all that the owner has: with 10 coins, 0 and 11 are refused. This keeps
  // apply() from making a purse negative.
  ActionStatus_core judge(const GiveCoinsPAD& pad) override {
    const bool hasThem = pad.Coins > 0 && pad.Coins <= purseOf(pad.OwnerPlayerId);
    return hasThem ? ActionStatus_core::Ok : ActionStatus_core::UnknownError;
  }
  ActionStatus_core apply(const GiveCoinsPAD& pad) override { return move(pad, pad.Coins); }
  ActionStatus_core takeBack(const GiveCoinsPAD& pad) override { return move(pad, -pad.Coins); }

private:
  int32_t& purseOf(int32_t playerId) { return dynamic_cast<CoinPlayer&>(*gameModel.Players[playerId]).Coins; }
  // 1 - OwnerPlayerId is the other player, which works for the ids 0 and 1 alone. The sum of both
  // purses never changes: 4 coins turn 10 and 10 into 6 and 14, and -4 turns them back.
  ActionStatus_core move(const GiveCoinsPAD& pad, int32_t coins) {
    purseOf(pad.OwnerPlayerId) -= coins;
    purseOf(1 - pad.OwnerPlayerId) += coins;
    return ActionStatus_core::Ok;
  }
};

/// The action that passes the turn on. The game itself performs it.
class NextTurnEAD : public RecordOf<NextTurnEAD, ExpectedActionData_core> {
public:
  // The controller owns the action, so no player is asked for it. StaticAutomatic makes the model
  // get the answer from NextTurnSystem::GetAutomaticAction().
  NextTurnEAD()
      : RecordOf(LogicConsts_core::ControllerActionPlayerID, SkipStateType_core::CanNotBeSkipped,
                 UndoStateType_core::CanBeUndo, IsExpectedVirtual_core::False, AutomationType_core::StaticAutomatic) {}
};

class NextTurnPAD : public RecordOf<NextTurnPAD, PerformedActionData_core> {
public:
  NextTurnPAD() : RecordOf(LogicConsts_core::ControllerActionPlayerID) {}
};

/// The result of passing the turn on (RAD). It holds the previous owner, which the undo needs.
class TurnPassedRAD : public RecordOf<TurnPassedRAD, ResultActionData_core> {
public:
  TurnPassedRAD() = default;
  explicit TurnPassedRAD(int32_t previousOwner) : PreviousOwner(previousOwner) {}

  int32_t PreviousOwner = 0;
  using Contents = FieldsOf<&TurnPassedRAD::PreviousOwner>;
};

class TurnPassedSystem : public ResultActionsSystemOf<TurnPassedRAD> {
public:
  using ResultActionsSystemOf::ResultActionsSystemOf;

protected:
  // Only the owner is restored here, since the round has a result of its own.
  ActionStatus_core undo(const TurnPassedRAD& result) override {
    gameModel.TurnOwnerPlayerId = result.PreviousOwner;
    return ActionStatus_core::Ok;
  }
};

class NextTurnSystem : public PerformedActionsSystemOf<NextTurnEAD, NextTurnPAD> {
public:
  using PerformedActionsSystemOf::PerformedActionsSystemOf;

  Owned<PerformedActionData_core> GetAutomaticAction(const ExpectedActionData_core&) override { return NextTurnPAD(); }

protected:
  // Needs no takeBack(), because the owner and the round come back through the two results.
  ActionStatus_core apply(const NextTurnPAD&) override {
    auto& timeline = *gameModel.Timeline;
    const int32_t round = gameModel.CurrentRoundNumber();
    // Both results must be recorded before the model changes. Afterwards they would hold the new
    // owner, and an undo would restore nothing.
    timeline.AddRADToCurrentAction(TurnPassedRAD(gameModel.TurnOwnerPlayerId));
    timeline.AddRADToCurrentAction(CurrentRoundNumberChangedRAD_core(round));
    gameModel.moveTurnOwnerPlayerIdToNextPlayerOnPlayersList();
    gameModel.SetCurrentRoundNumber(round + 1);
    // This is still the old number: passing on from round 2 opens round 3, then 5 opens 6, and so
    // on.
    if (round % 3 == 2) {
      constexpr int32_t Controller = LogicConsts_core::ControllerActionPlayerID;
      // The order matters: both gifts lie between the switch to parallel turns and the switch
      // back, and the next turn comes after them.
      timeline.AddListOfEAD({ChangeCurrentTurnTypeEAD_core(Controller, TurnType_core::Parallel), GiveCoinsEAD(0),
                             GiveCoinsEAD(1), ChangeCurrentTurnTypeEAD_core(Controller, TurnType_core::InSeries),
                             NextTurnEAD()});
    } else {
      // The owner has already moved on, so this gift is expected from the new one.
      timeline.AddListOfEAD({GiveCoinsEAD(gameModel.TurnOwnerPlayerId), NextTurnEAD()});
    }
    return ActionStatus_core::Ok;
  }
};

class CoinGame : public GameModel_core {
public:
  // setUp() belongs here and not in the base constructor, where virtual calls would not yet reach
  // the overrides of this class.
  explicit CoinGame(const NewGameData_core& newGameData) : GameModel_core(newGameData) { setUp(); }
  // The records are passed in because Records() can't be reached while the base is under
  // construction. InitializeAfterLoadFromSave() has to follow before the loaded game is used.
  explicit CoinGame(const JsonDictionary& saved) : GameModel_core(saved, ownRecords()) {}

  std::unique_ptr<GameModelBase_core> GetCopy() const override { return std::make_unique<CoinGame>(*this); }
  const RecordClasses& Records() const override { return ownRecords(); }

  int32_t CoinsOf(int32_t playerId) const { return dynamic_cast<const CoinPlayer&>(*Players[playerId]).Coins; }

protected:
  void InitPlayers() override {
    for (const int32_t id : {0, 1}) Players.push_back(CoinPlayer(id, PlayerType::Human, id == 0 ? "Anna" : "Bert"));
  }
  void StartGame() override { Timeline->AddListOfEAD({GiveCoinsEAD(0), NextTurnEAD()}); }

  void initActionSystems() override {
    // The base class brings the systems for the general actions. This call must stay, or actions
    // such as skipping would have none.
    GameModel_core::initActionSystems();
    actionSystems->AddActionsSystems(std::make_unique<SilentExpectedActionsSystem>(*this),
                                     std::make_unique<GiveCoinsSystem>(*this));
    actionSystems->AddActionsSystems(std::make_unique<SilentExpectedActionsSystem>(*this),
                                     std::make_unique<NextTurnSystem>(*this));
    actionSystems->AddResultSystem(std::make_unique<TurnPassedSystem>(*this));
  }

private:
  // Built once, at the first call. A new kind of record has to be added to this list, or saved
  // games and moves that contain it can't be read.
  static const RecordClasses& ownRecords() {
    static const auto classes =
        KnownRecords()
            .With<CoinPlayer, HasCoins, GiveCoinsEAD, GiveCoinsPAD, NextTurnEAD, NextTurnPAD, TurnPassedRAD>();
    return classes;
  }
};

}  // namespace game
