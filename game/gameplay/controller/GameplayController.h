#pragma once

#include <deque>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/scene/Component.h"
#include "game/gameplay/controller/ButtonInteractableResult.h"
#include "game/gameplay/controller/ConfirmButtonType.h"
#include "game/gameplay/controller/InputStates.h"
#include "game/gameplay/controller/board/ICameraLocker_core.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/GameModel.h"

namespace game {

class GameplayControllerState;
class GameplayHelper;
class IAIHelper_core;
class IMultiplayerHelper;
class MenuWindowsGameplayNavigator;
class ViewController;
class ViewControllersManager;
enum class ActionType : int32_t;
enum class Language : int32_t;

/// Runs one game in its scene: lets AI players and others move, gives the local player one decision after the other,
/// and is the only one who changes the game.
///
/// It stands at the root of the scene, beside the ViewControllersManager and the AIHelper.
class GameplayController : public engine::Component, public ICameraLocker_core {
public:
  GameplayController();
  ~GameplayController() override;

  // From the builder of the scene.
  InputStates States;
  engine::Ref<MenuWindowsGameplayNavigator> MenuWindowsNavigator;

  GameModel* gameModel() const { return model; }
  ViewControllersManager& viewControllersManager() const { return *windows; }
  /// None before the first decision.
  GameplayControllerState* currentState() const { return state.get(); }

  // Answers of players, from input states. Whatever is not OK has changed nothing.
  template <typename Answer>
  ActionStatus MakeMove(const Answer& action, int32_t playerId, bool actionSkipped, bool actionAutomatic) {
    return makeMove<Answer, EmptyBufferType>(action, playerId, actionSkipped, {}, actionAutomatic);
  }
  template <typename Element>
  ActionStatus MakeMove(const std::vector<Element>& dataList, int32_t playerId, bool actionSkipped,
                        bool actionAutomatic) {
    return makeMove<EmptyComponentData, Element>({}, playerId, actionSkipped, dataList, actionAutomatic);
  }
  template <typename Answer, typename Element>
  ActionStatus MakeMove(const std::optional<Answer>& action, const std::vector<Element>& dataList, int32_t playerId,
                        bool actionSkipped) {
    return makeMove<Answer, Element>(action, playerId, actionSkipped, dataList, false);
  }

  /// Lets AI players move, answers what needs no choice, or enters the input state for what is expected now.
  void decideCurrentState();
  bool RefreshCurrentState();
  bool ShouldCameraBeLocked() const override;
  /// The one that the current decision needs.
  ViewController* GetCurrentViewController() const;

  // Undo. -1 stands for whoever acted last.
  /// As the player asks for it: the input state first. True where that one dealt with it.
  bool UndoMove(int32_t playerId);
  /// One action. False where it must stay.
  bool UndoMoveInGameModel(int32_t playerId);
  bool CanUndoLastDoneAction(int32_t playerId) const;
  /// For the tutorial.
  void UndoLastTurnsOfAllAIPlayers();

  // Views show what the model says when they are told to.
  void RefreshVisibleViews();
  void RefreshMainButtons();
  void RefreshBackAndConfirmButtonsInteractability();
  void RefreshConfirmButtonIconType();
  void RefreshSkipButtonVisibility();

  // Moves of others, which are also shown again to who comes back to a game.
  bool AIOrNotLocalPlayerProceedingItsTurn() const { return proceedingOpponent; }
  bool ProceedingReplay() const { return proceedingReplay; }
  void PlayReplay();
  void SkipReplay();

  // Buttons of the scene.
  void OnMainHelpButtonClicked();
  void OnSettingsButonClicked();
  void OnStartAgainButtonClicked();
  void OnReplayLastRoundButtonClicked() { PlayReplay(); }
  void ExitToMenu();
  void CloseAllWindows();
  void RefreshForTutorial() { decideCurrentState(); }

protected:
  void OnCreated() override;
  void OnEnabled() override;
  void OnStarted() override;
  void OnUpdate() override;
  void OnDisabled() override;
  void OnDestroyed() override;

private:
  // The start.
  engine::Routine startGame();
  void linkBoard();
  void setupViews();
  void listenToOnlineService();
  void logState() const;

  // The decision.
  bool isAIRequested();
  bool answerAutomatically(int32_t playerId);
  void enterStateForExpected();
  bool setNewState(std::string_view name);
  bool setNewState(std::string_view name, std::function<std::unique_ptr<GameplayControllerState>()> make);
  void setAiOrNotLocalPlayerState();
  void autosaveAtStartOfTurn(engine::ComponentType expected);
  void leaveState();
  void handleEscape();

  // The road of a local move.
  template <typename Answer, typename Element>
  ActionStatus makeMove(const std::optional<Answer>& action, int32_t playerId, bool skipped,
                        const std::optional<std::vector<Element>>& dataList, bool automatic) {
    ActionInfo info(playerId);
    info.Skipped = skipped;
    info.AutomaticAction = automatic;
    if (action) info.ComponentDataList.push_back(engine::Record::Of(*action));
    if (dataList) {
      auto& elements = info.BufferElementDataList.emplace_back();
      for (const Element& element : *dataList) elements.push_back(engine::Record::Of(element));
    }
    return submit(std::move(info), [&](bool isAutomatic, bool blockUndo) {
      return model->MakeMove(action, playerId, skipped, dataList, isAutomatic, blockUndo);
    });
  }
  ActionStatus submit(ActionInfo action, const std::function<ActionStatus(bool automatic, bool blockUndo)>& apply);
  void sendLocalPlayerMovesIfNeeded(const ActionInfo& action, bool canBeUndone);
  void reloadSceneIfNeeded(const std::string& reason);

  // Moves of others.
  void onAIOrNotLocalPlayerHasMadeMove(const MoveInfo& move);
  void startNextOpponentMove();
  engine::Routine makeAIOrNotLocalPlayerMove(MoveInfo move);

  GameModel* model = nullptr;
  ViewControllersManager* windows = nullptr;
  std::unique_ptr<GameplayControllerState> state;
  /// Left, but perhaps still running one of their functions.
  std::vector<std::unique_ptr<GameplayControllerState>> leftStates;

  /// Waiting to be made.
  std::deque<MoveInfo> turnsToProceed;
  bool proceedingOpponent = false;
  bool proceedingReplay = false;
  bool skipReplay = false;
  /// Actions of this device that the online room does not know yet: they can still be taken back.
  MoveInfo localPlayerMoveInfo;
};

}  // namespace game
