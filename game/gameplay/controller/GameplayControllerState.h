#pragma once

#include <glm/vec3.hpp>
#include <list>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "engine/events/Event.h"
#include "engine/scene/Routine.h"
#include "game/gameplay/controller/ButtonInteractableResult.h"
#include "game/gameplay/controller/ConfirmButtonType.h"
#include "game/gameplay/controller/GameplayControllerAnswers.h"
#include "game/gameplay/controller/ViewControllersManager.h"
#include "game/rules/model/ReadableGame.h"

namespace game {

/// One kind of decision of a player: it opens what he needs for it, keeps what he has chosen so far, and answers the
/// rules with makeMove. The controller makes a new one at every entry, and only refreshes the one that is there when
/// the next decision is of the same kind.
class GameplayControllerState {
public:
  virtual ~GameplayControllerState();
  GameplayControllerState(const GameplayControllerState&) = delete;
  GameplayControllerState& operator=(const GameplayControllerState&) = delete;

  // For the controller.
  void SetReferences(GameplayController& owner, ViewControllersManager& windows, const ReadableGame& model);
  void Enter() { onEnter(); }
  void Exit();
  /// The scene is torn down: what the state showed goes with it.
  void CleanUpOnDestroy();

  virtual void OnUpdate() {}
  /// The same kind of decision is expected again, or what the views show has changed.
  virtual bool RefreshState() { return true; }

  // The buttons. Confirm is clicked also when it looks as if it could not be: each state checks what it needs.
  virtual ButtonInteractableResult ShouldConfirmButtonBeInteractable() { return {}; }
  virtual ButtonInteractableResult ShouldBackButtonBeInteractable() { return {}; }
  virtual ButtonInteractableResult ShouldSkipButtonBeVisible() { return {}; }
  virtual ConfirmButtonType WhatIconTypeShouldConfirmButtonShow() { return {}; }
  virtual std::string WhatTooltipTextShouldConfirmButtonShow() { return confirmTooltipText; }
  virtual void OnConfirmButtonClicked() {}
  virtual void OnSkipButtonClicked() {}
  /// True where it took back a choice of its own, or where nothing may be taken back: then the game stays as it is.
  virtual bool Undo();

  /// The window that belongs to the decision, by Find of the manager. While it is away, Confirm brings it back.
  virtual ViewController* WhichViewControllerShouldBeActiveNow() { return nullptr; }
  virtual bool ShouldCameraBeLocked() { return false; }

  // What the controller must know of some.
  /// The game is over: no forum tile takes over the buttons.
  virtual bool IsEndOfGame() const { return false; }
  /// The player may choose here for what he plays a card.
  virtual bool AsksWhatCardIsPlayedFor() const { return false; }
  /// A forum tile is about to be played, which decides nothing that is still open here.
  virtual void LeaveChoiceOpen() {}
  /// A forum tile is about to be played that goes with none of the choices made here.
  virtual void HardUndoUntilBegineOfState() {}

protected:
  GameplayControllerState();

  virtual void onEnter() = 0;
  /// What the state listened to and its routines have ended by then.
  virtual void onExit() {}

  /// Tells the player what to do, in the hint bar and over Confirm. The key is that of the place in the rulebook. The
  /// bar is still to be shown.
  void setupHint(std::string localizedMessage, const std::string& helpKey);
  /// Moves the camera so that all these cities and lines are seen, and of the others as many as there is room for, the
  /// first ones first. Answers where the former stand.
  std::vector<glm::vec3> lookAt(const std::vector<Entity>& places, const std::vector<Entity>& others = {});

  const ReadableGame& gameModel() const { return *model; }
  /// Whether the current player decides about one of these.
  template <typename... Expected>
  bool isExpected() const {
    return model->Expects<Expected...>(model->GetCurrentPlayerId());
  }
  GameplayController& parent() const { return *owner; }
  GameplayHelper& helper() const;
  ViewControllersManager& viewControllersManager() const { return *windows; }

  /// Until the state is left.
  template <typename Signature, typename Handler>
  void listen(engine::Event<Signature>& event, Handler handler) {
    subscriptions.push_back(event.Subscribe(std::move(handler)));
  }
  /// Runs at once up to its first wait, and ends when the state is left.
  void startRoutine(engine::Routine routine);

  /// Lets the controller choose what comes next, which may well be another state: nothing follows this call.
  void decideNextState() { parent().decideCurrentState(); }
  void refreshVisibleViews() { parent().RefreshVisibleViews(); }
  void refreshMainButtons() { parent().RefreshMainButtons(); }
  void refreshBackAndConfirmButtonsInteractability() { parent().RefreshBackAndConfirmButtonsInteractability(); }
  void refreshConfirmButtonIconType() { parent().RefreshConfirmButtonIconType(); }
  bool undoMoveInGameModel(int32_t playerId) { return parent().UndoMoveInGameModel(playerId); }
  void closeCurrentltyOpenedWidnowIfNeeded();

  // Answers. Whatever is not OK has changed nothing.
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
  std::vector<engine::Subscription> subscriptions;
  std::list<engine::RoutineHandle> routines;
};

}  // namespace game
