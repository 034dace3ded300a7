#pragma once

#include <optional>
#include <vector>

#include "engine/scene/Component.h"
#include "game/gameplay/controller/services/ITutorialController.h"
#include "game/learning/tutorial/TutorialScreen.h"
#include "game/learning/tutorial/TutorialSteps.h"
#include "game/windows/input/SelectableComponent.h"

namespace game {

class EndTutorialController;
class GameplayController;
class TutorialPanelWindow;

/// Leads through the steps of the tutorial, forwards and back. In other games it does nothing.
///
/// It stands at the root of the scene, beside the GameplayController.
class TutorialController : public engine::Component, public ITutorialController {
public:
  engine::Ref<TutorialPanelWindow> TutorialPanel;
  engine::Ref<EndTutorialController> EndWindow;
  engine::Ref<Spotlights> Lights;

  /// The index of the present step in TutorialSteps(). -1 outside of the tutorial.
  int ActualStateIndex() const { return actualStateIndex; }
  /// Goes back to the previous page, with the game as it was there.
  void UndoState();

  bool Allows(const ActionInfo& answer) const override;
  bool OwnsButtons() const override { return actualStateIndex >= 0 && IsNextButtonAvailable(); }
  void OnUndo() override;
  void GoOn() override;
  void Remind() override;

  /// The task that the player may carry out now. During a step that is only read, this is the task of the next step.
  TutorialStateType CurrentTask() const;
  bool IsNextButtonAvailable() const;

protected:
  void OnStarted() override;
  void OnLateUpdate() override;

private:
  const TutorialStep& step() const { return TutorialSteps()[static_cast<size_t>(actualStateIndex)]; }
  /// The index of the step to which the back button leads, if there is one.
  std::optional<int> previousState() const;
  int32_t doneCount() const;
  void setup();
  bool isReading() const { return !step().IsDone; }
  /// Whether the player is still reading the first text. The opponent may make his first moves meanwhile.
  bool isWelcoming() const { return actualStateIndex == 0 && !wasWelcomeRead; }
  bool isDone() const;
  void enterState(int index, int32_t actionsBefore);
  void showText();
  void proceedNextState();
  bool isWrong() const;
  /// The node that has to be pressed next. Null while the player waits.
  engine::Node* nextControl(const TutorialScreen::Lights& lights) const;
  void bringIntoView(const TutorialScreen::Lights& lights);
  TutorialScreen::Lights withoutCovered(TutorialScreen::Lights lights) const;
  static bool hasGamepad();
  void select(engine::Node* target);
  void leadToMap(const engine::Node& place);
  static bool isOnBoard(const engine::Node* target);
  void onButtonDown(ActionType action);

  GameplayController* gameplay = nullptr;
  std::optional<TutorialHelper> helper;
  std::optional<TutorialScreen> screen;
  int actualStateIndex = -1;
  bool wasWelcomeRead = false;
  /// The targets on the board, and how often the camera has moved to show them.
  std::vector<engine::Node*> shownPlaces;
  int cameraMoves = 0;
  /// The node that has to be pressed next, the component by which keyboard and gamepad select it, and the time in
  /// seconds at which the tutorial began to select it.
  engine::Ref<engine::Node> wanted;
  engine::Ref<SelectableComponent> selection;
  double wantedSince = 0;
  /// How many actions the game had when each step began.
  std::vector<int32_t> doneBefore;
};

}  // namespace game
