#pragma once

#include <glm/vec3.hpp>
#include <list>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "engine/events/Listener.h"
#include "engine/scene/Routine.h"
#include "game/gameplay/controller/ButtonInteractableResult.h"
#include "game/gameplay/controller/ConfirmButtonType.h"
#include "game/gameplay/controller/GameplayControllerAnswers.h"
#include "game/gameplay/controller/ViewControllersManager.h"
#include "game/gameplay/controller/windows/IChoiceWindow.h"
#include "game/rules/model/ReadableGame.h"

namespace game {

/// An input state: handles one kind of decision of the local player. The rules ask for a decision by an expected
/// action. The input state opens the windows for it, keeps what the player has chosen so far, and gives the answer by
/// makeMove. The controller creates a new input state when the kind of decision changes, and otherwise only calls
/// RefreshState.
class GameplayControllerState {
public:
  virtual ~GameplayControllerState();
  GameplayControllerState(const GameplayControllerState&) = delete;
  GameplayControllerState& operator=(const GameplayControllerState&) = delete;

  // Functions that only the controller calls.
  void SetReferences(GameplayController& owner, ViewControllersManager& windows, const ReadableGame& model);
  void Enter() { onEnter(); }
  void Exit();
  /// Ends the state when the scene is destroyed. Doesn't call onExit, because the views are being destroyed, too.
  void CleanUpOnDestroy();

  virtual void OnUpdate() {}
  /// Updates what the state shows. Called when the same kind of decision is expected again, or when the views have to
  /// be refreshed.
  virtual bool RefreshState() { return true; }

  // The main buttons. OnConfirmButtonClicked is also called while Confirm looks disabled, so each state has to check
  // what it needs.
  virtual ButtonInteractableResult ShouldConfirmButtonBeInteractable() { return {}; }
  virtual ButtonInteractableResult ShouldBackButtonBeInteractable() { return {}; }
  virtual ButtonInteractableResult ShouldSkipButtonBeVisible() { return {}; }
  virtual ConfirmButtonType WhatIconTypeShouldConfirmButtonShow() { return {}; }
  virtual std::string WhatTooltipTextShouldConfirmButtonShow() { return confirmTooltipText; }
  virtual void OnConfirmButtonClicked() {}
  virtual void OnSkipButtonClicked() {}
  /// Undoes a choice that isn't made in the game yet. Returns true if there was such a choice, or if nothing may be
  /// undone now. Otherwise the controller undoes the last choice in the game.
  virtual bool Undo();

  /// The window in which the player makes this decision, or null. While it is closed or minimised, Confirm opens it
  /// again.
  virtual ViewController* WhichViewControllerShouldBeActiveNow() { return nullptr; }
  virtual bool ShouldCameraBeLocked() { return false; }

  // What the player has chosen and not yet confirmed. After the game was loaded anew, the language has changed or the
  // last moves were shown, the controller lets him choose it again. States whose window holds the choice needn't
  // override these functions.
  virtual UnconfirmedChoice GetChoice();
  virtual void ChooseAgain(const UnconfirmedChoice& choice);

  // Properties of a state, which only few states change.
  /// Whether the game is over, so that forum tiles can't be played.
  virtual bool IsEndOfGame() const { return false; }
  /// Whether the player chooses in this state what a played card does.
  virtual bool AsksWhatCardIsPlayedFor() const { return false; }
  /// Undoes all choices that the player has made in this state. Called before a forum tile is played that doesn't go
  /// with these choices.
  virtual void HardUndoUntilBegineOfState() {}

protected:
  GameplayControllerState();

  virtual void onEnter() = 0;
  /// Ends what the state has begun. Called when the state is left, after its subscriptions and routines have ended.
  virtual void onExit() {}

  /// Sets the text that tells the player what to do, for the hint bar and the tooltip of Confirm. Doesn't show the hint
  /// bar. `helpKey` is the text key of the title of a rulebook page; empty for none.
  void setupHint(std::string localizedMessage, const std::string& helpKey);
  /// Answers a press that can't be used now, such as a click on a wrong city. `reason` is translated. It can stay empty
  /// where the hint says what to do.
  void refusePress(const std::string& reason = {}) { parent().RefusePress(reason); }
  /// Moves the camera so that all `places` are visible. Returns their positions in the world.
  std::vector<glm::vec3> lookAt(const std::vector<Entity>& places);
  /// Moves the camera in the same way, and lets arrows point to those places that aren't seen. Call it when the hint
  /// bar is shown, because the bar may cover a place.
  void leadTo(const std::vector<Entity>& places);

  const ReadableGame& gameModel() const { return *model; }
  /// Whether the current player has to make one of these decisions.
  template <typename... Expected>
  bool isExpected() const {
    return model->Expects<Expected...>(model->GetCurrentPlayerId());
  }
  GameplayController& parent() const { return *owner; }
  GameplayHelper& helper() const;
  ViewControllersManager& viewControllersManager() const { return *windows; }

  /// Subscribes to events until the state is left.
  engine::Listener listen;
  /// Starts a routine, which runs at once up to its first wait. It is stopped when the state is left.
  void startRoutine(engine::Routine routine);

  /// Lets the controller choose the next decision. This may end the current state, so return directly after the call.
  void decideNextState() { parent().decideCurrentState(); }
  void refreshVisibleViews() { parent().RefreshVisibleViews(); }
  void refreshMainButtons() { parent().RefreshMainButtons(); }
  void refreshBackAndConfirmButtonsInteractability() { parent().RefreshBackAndConfirmButtonsInteractability(); }
  void refreshConfirmButtonIconType() { parent().RefreshConfirmButtonIconType(); }
  bool undoMoveInGameModel(int32_t playerId) { return parent().UndoMoveInGameModel(playerId); }
  /// Undoes the whole play of a card: all actions of the current player since he could choose a card, or could begin to
  /// carry out his partner's card. Returns false if nothing was undone.
  bool undoPlayedCard();
  void closeCurrentltyOpenedWidnowIfNeeded();

  /// Marks a choice that the player can't undo alone: Undo also takes back the action before it.
  static constexpr AnswerMarks UndoneWithPrevious{.Automatic = true};
  // Makes a move: gives the player's answer to the expected action. If the result isn't OK, the game is unchanged.
  template <typename Answer>
  ActionStatus makeMove(const Answer& action, int32_t playerId, const AnswerMarks& marks = {}) {
    return parent().MakeMove(action, playerId, marks);
  }
  template <typename Answer, typename Element>
  ActionStatus makeMove(const std::optional<Answer>& action, const std::vector<Element>& dataList, int32_t playerId,
                        const AnswerMarks& marks = {}) {
    return parent().MakeMove(action, dataList, playerId, marks);
  }

  std::string confirmTooltipText;

private:
  GameplayController* owner = nullptr;
  ViewControllersManager* windows = nullptr;
  const ReadableGame* model = nullptr;
  std::list<engine::RoutineHandle> routines;
};

}  // namespace game
