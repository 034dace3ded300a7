#pragma once

#include <deque>
#include <functional>
#include <memory>
#include <optional>
#include <set>
#include <string>
#include <vector>

#include "engine/scene/Component.h"
#include "game/foundation/Enums.h"
#include "game/gameplay/controller/InputStates.h"
#include "game/gameplay/controller/board/ICameraLocker_core.h"
#include "game/rules/model/ActionInfo.h"
#include "game/rules/model/ActionStatus.h"
#include "game/rules/model/GoodType.h"

namespace game {

class GameplayControllerState;
class GameModel;
class GameplayHelper;
class IAIHelper_core;
class MenuWindowsGameplayNavigator;
class ViewController;
class ViewControllersManager;
enum class ActionType : int32_t;
enum class ConfirmButtonType : int32_t;
enum class WindowToLoad : int32_t;

/// Trades of the tile Sextus that are still to be made.
struct SextusActionData {
  int32_t ActionsRequested = 0;
  GoodType LastUsedGoodTypeInSextusAction = GoodType::NONE;
};

/// Houses that a player has chosen together, and the action that they answered.
struct BuiltHouses {
  Entity Action;
  std::vector<Entity> Cities;
};

/// Runs one game in its scene: lets AI players and others move, and gives the local player one decision after the
/// other. Nobody else changes the game, but for the tutorial, which gives what its lessons need.
///
/// It stands at the root of the scene, beside the ViewControllersManager and the AIHelper.
class GameplayController : public engine::Component, public ICameraLocker_core {
public:
  GameplayController();
  ~GameplayController() override;

  // From the builder of the scene.
  InputStates States;
  engine::Ref<MenuWindowsGameplayNavigator> MenuWindowsNavigator;

  /// None before the scene has started.
  GameModel* gameModel() const { return model; }
  /// None before the first decision.
  GameplayControllerState* currentState() const { return state.get(); }

  // Answers of players. Whatever is not OK has changed nothing. Who gives them includes GameplayControllerAnswers.h.
  template <typename Answer>
  ActionStatus MakeMove(const Answer& action, int32_t playerId, const AnswerMarks& marks = {});
  template <typename Element>
  ActionStatus MakeMove(const std::vector<Element>& dataList, int32_t playerId, const AnswerMarks& marks = {});
  template <typename Answer, typename Element>
  ActionStatus MakeMove(const std::optional<Answer>& action, const std::vector<Element>& dataList, int32_t playerId,
                        const AnswerMarks& marks = {});

  /// Lets AI players move, answers what needs no choice, and enters the input state for what is expected then. Asked
  /// for during a decision, it follows that one, and only if the game has changed.
  void decideCurrentState();
  bool RefreshCurrentState();
  bool ShouldCameraBeLocked() const override;
  /// The one that the current decision needs.
  ViewController* GetCurrentViewController() const;

  // Undo. -1 stands for whoever acted last.
  /// As the player asks for it: the input state first. True where that one dealt with it.
  bool UndoMove(int32_t playerId);
  /// The player's last choice, and what the game has answered by itself after it.
  void UndoLastChoice(int32_t playerId);
  /// One action. False where it must stay.
  bool UndoMoveInGameModel(int32_t playerId);
  bool CanUndoLastDoneAction(int32_t playerId) const;
  /// The game as it was after so many actions, whoever made them, and the decision that it asked for. For the tutorial.
  void GoBackTo(int32_t doneCount);

  // Views show what the model says when they are told to.
  void RefreshVisibleViews();
  void RefreshMainButtons();
  void RefreshBackAndConfirmButtonsInteractability();
  void RefreshConfirmButtonIconType();
  void RefreshSkipButtonVisibility();
  /// What happens now is the answer to one of them, and not to a click on the board or in a window.
  bool IsMainButtonPressed() const { return isMainButtonPressed; }

  // Moves of others, which are also shown again to who comes back to a game.
  bool AIOrNotLocalPlayerProceedingItsTurn() const { return proceedingOpponent; }
  bool ProceedingReplay() const { return proceedingReplay; }
  /// What is being shown of them, or is about to be. A short answer in the local player's own turn is none.
  bool CanSkipMovesOfOthers() const;
  /// Everything since the local player's last turn. Nothing while others move. Meanwhile the game is not saved.
  void PlayReplay();
  /// All of them at once, up to the next decision of a player at this device.
  void SkipMovesOfOthers();
  /// One of them was applied.
  engine::Event<void(const ActionInfo& action)> OnOpponentActionMade;

  // What input states leave for the ones after them.
  int32_t LastSelectedFishMarketActionIndex = -1;
  std::optional<SextusActionData> CachedSextusActionData;
  /// Built last. Who takes them back does so one by one.
  BuiltHouses LastBuiltHouses;
  /// Players who know that the last round has begun. They may begin their last turn again.
  std::set<int32_t> ToldOfLastRound;

  // Buttons of the scene.
  void OnMainHelpButtonClicked();
  void OnSettingsButonClicked();
  void ExitToMenu();
  /// Asks first whoever would give up his seat, or has begun his turn.
  void AskBeforeLeaving(std::function<void()> leave);
  /// Nothing that others did is shown or made any more: the scene is about to be left.
  void AbortGame() { prepareToAbortGame = skipsOthers = true; }
  void OnSurrenderButtonClicked();
  void CloseAllWindows();

protected:
  void OnCreated() override;
  void OnStarted() override;
  void OnUpdate() override;
  void OnDestroyed() override;
  /// A program in the background may be ended without a word.
  void OnPaused(bool paused) override;
  void OnQuit() override;

private:
  struct OpponentMove {
    MoveInfo Move;
    /// The room has judged it already.
    bool IsFromRoom;
  };
  /// How far the game is: two decisions at the same place would be the same.
  struct Progress {
    int32_t DoneCount = 0;
    Entity LastDone;
    Entity Expected;
    bool operator==(const Progress&) const = default;
  };

  GameplayHelper& helper() const;
  bool isOnline() const;

  // The start.
  void listenToViews();
  engine::Routine startGame();
  void setupBoard();
  void joinRoom();
  void setupCardPanelForCurrentPlayer();

  // The decision.
  Progress progress() const;
  void decide();
  bool answerAutomatically(int32_t playerId);
  void enterStateForExpected(int32_t playerId);
  const InputStates::Kind* stateFor(engine::ComponentType expected) const;
  /// For others.
  bool isWaiting() const;
  void finishHalfPlayedCard();
  void autosaveOnceAtStartOfTurn();
  void setNewState(const InputStates::Kind& kind);
  void setAiOrNotLocalPlayerState();
  void handleEscape();

  // The road of a local move.
  ActionStatus submit(const TypedAnswer& answer, int32_t playerId, const AnswerMarks& marks);
  void sendLocalPlayerMovesIfNeeded(const ActionInfo& action, bool mayWait);
  void reloadSceneIfNeeded(const std::string& reason);
  bool loadTestRoomScene(bool errorOccured, const std::string& message);

  // Undo.
  bool canPlayerUndoMoveInGameModel(int32_t playerId) const;
  /// In a room, the others have seen what was sent.
  bool isLastActionSent() const;

  // Moves of others.
  bool requestAiMovesIfAvailable();
  void takeAIMove(int32_t playerId, const MoveInfo& move);
  void leaveDeadEnd();
  void takeOpponentMove(OpponentMove move);
  void startNextOpponentMove();
  engine::Routine makeAIOrNotLocalPlayerMove(OpponentMove opponent);
  ActionStatus makeOpponentAction(ActionInfo action);
  void finishOpponentMove(ActionStatus status);
  void sendAiMoveIfNeeded(const OpponentMove& opponent);
  void abortAllAnimations();

  // The main buttons.
  bool canPlayForumTile(int32_t playerId, Entity tile) const;
  ConfirmButtonType confirmButtonType() const;
  std::optional<ConfirmButtonType> waitingButtonType() const;
  bool doesTutorialOwnButtons() const;
  void press(void (GameplayController::*button)());
  void onConfirmButtonClicked();
  void onSkipClicked();
  void onBackButtonClicked();
  void onControllerButtonDown(ActionType actionType, int controllerId);
  void explainWhyNothingIsUndone();
  bool bringWindowBack();
  void playSelectedForumTile();
  void showTilePopup(std::string_view messageKey, ForumTileType type, std::function<void(bool)> answered);
  void playForumTile(bool confirmed);

  // Windows.
  void onViewControllerOpened(const ViewController& window);
  void onViewControllerClosed(const ViewController& window);
  void onMenuClosed();
  /// What he has done in it is known here alone.
  bool isTurnUnfinished() const;
  bool askBeforeClosing();
  void exitToMenu();
  void openTutorial();

  GameModel* model = nullptr;
  ViewControllersManager* windows = nullptr;
  IAIHelper_core* aiHelper = nullptr;

  std::unique_ptr<GameplayControllerState> state;
  const InputStates::Kind* stateKind = nullptr;
  /// Left, but perhaps still running one of their functions.
  std::vector<std::unique_ptr<GameplayControllerState>> leftStates;
  bool deciding = false;
  bool decideAgain = false;
  bool savedAtStartOfTurn = false;
  bool isMainButtonPressed = false;

  /// What the AI player who thinks is to answer.
  Entity thoughtAbout;
  /// Waiting to be made.
  std::deque<OpponentMove> turnsToProceed;
  bool proceedingOpponent = false;
  /// The move answers something in the turn of a player at this device, who doesn't wait for its animation.
  bool isAnswerInOwnTurn = false;
  bool proceedingReplay = false;
  bool skipsOthers = false;
  bool prepareToAbortGame = false;

  /// Actions of this device that the online room does not know yet, since they can still be taken back; each with the
  /// count of all that were done with it, which stays the same when they are shown again.
  MoveInfo localPlayerMoveInfo;
  std::vector<int32_t> localPlayerActions;
  bool isAskedToLeave = false;
  /// In the chat, until this frame.
  bool isTyping = false;

  Language cachedLanguage{};
  /// Tells the next scene that this one was left because of an error: it repeats no moves.
  static inline bool reloadedWithError = false;
};

}  // namespace game
