#pragma once

#include <glm/vec2.hpp>
#include <optional>
#include <vector>

#include "engine/events/Event.h"
#include "engine/scene/Object.h"
#include "game/windows/input/ActionType.h"
#include "game/windows/input/GamepadMapCursorController_core.h"

namespace engine {
class Actions;
struct Binding;
class Input;
class Node;
class Scene;
class TextField;
}  // namespace engine

namespace game {

class SelectableComponent;
struct WindowCover;

/// What the interface hears of keyboard and gamepads: named actions, directions, and which device is in use. There is
/// one for each scene, from the first request on.
class PadlinkDozezInputManager {
public:
  /// Goes with what the keyboard does, in place of a gamepad's id.
  static constexpr int NoController = -1;

  static PadlinkDozezInputManager& Instance();
  explicit PadlinkDozezInputManager(engine::Scene& scene);

  ControllType CurrentControllType() const { return controllType; }
  engine::Event<void(ControllType)> OnControllTypeChanged;
  bool ShouldGamepadIconsBeVisible() const { return controllType == ControllType::CONTROLLER; }
  /// The keyboard then never counts as the device in use.
  bool GamepadIconsAlwaysVisible = false;
  static bool CursorCanBeVisible();
  /// What a gamepad points at the board with. It enters itself.
  engine::Ref<GamepadMapCursorController_core> GamepadMapCursorController;

  // Actions. The controllerId is that of the gamepad in use, or NoController. With a current controller set, the other
  // gamepads raise the NotCurrent events.
  using ButtonEvent = engine::Event<void(ActionType, int controllerId)>;
  ButtonEvent OnButtonDown;
  ButtonEvent OnNotCurrentControllerButtonDown;
  /// In every frame while it is held. These are silent too while nobody listens to OnButtonDown.
  ButtonEvent OnButtonPressed;
  ButtonEvent OnNotCurrentControllerButtonPressed;
  ButtonEvent OnButtonUp;
  ButtonEvent OnNotCurrentControllerButtonUp;
  void ForceButtonDown(ActionType action) { OnButtonDown(action, CurrentControllerId); }

  /// Whether a window may act on a gamepad's or the keyboard's buttons: nothing stands over it, and no list is open.
  bool CanControllerButtonsBeProceededInWindows() const;
  /// Whether a list of options was open when the frame began: the keys of this frame belong to it.
  bool WasListOpen() const { return wasListOpen; }
  /// Whether the selection may not move now, because everything waits.
  bool IsNavigationStopped() const;
  /// Whether Escape went down in this frame, or the key that the user has chosen for the same.
  bool DidBackKeyGoDown() const;
  /// Whether Escape has closed something beside the windows. Otherwise it is theirs.
  bool CloseCoverByEscape();
  void AddCover(const engine::Ref<WindowCover>& cover);

  // Directions. A stick or key that is held repeats itself, faster and faster.
  engine::Event<void(NavigationDirection)> OnDirectionSelected;
  engine::Event<void(NavigationDirection, int controllerId)> OnDirectionSelectedWithControllerId;
  /// Whether the direction that is told now repeats itself.
  bool IsDirectionRepeated() const { return isRepeated; }
  /// In every frame while the right stick points there.
  engine::Event<void(NavigationDirection)> OnRightStickDirectionSelected;
  /// Whether the four navigation actions give directions everywhere, and not only in pop-ups and lists.
  bool DPadIsDirectionalInput = false;
  /// The same in a window over a game, where the right stick goes on moving the map.
  bool IsDPadInWindow = false;
  const glm::vec2& LeftStick() const { return leftStick; }
  const glm::vec2& RightStick() const { return rightStick; }
  /// The left stick, with the navigation actions.
  const glm::vec2& NavigationDirectionVector() const { return navigation; }
  float LeftTrigger() const { return leftTrigger; }
  float RightTrigger() const { return rightTrigger; }
  float TriggersAsAxis() const { return rightTrigger - leftTrigger; }

  // The selection.
  SelectableComponent* CurrentSelectedComponent() const { return selected.Get(); }
  /// The old one is left first. A pop-up that has the selection keeps it until it closes.
  void SetCurrentSelected(SelectableComponent* selectableComponent);
  bool DoesCoverKeepSelectionFrom(SelectableComponent* wanted) const;
  engine::Event<void()> OnCurrentSelectableComponentChanged;
  /// Whether the selected component is highlighted. The mouse hides the selection; the first key or button that would
  /// move or use it brings it back, and does no more than that.
  bool ShouldShowSelection() const { return showsSelection; }
  void ShowSelection(bool visible);
  engine::Event<void(bool visible)> OnSelectionVisibilityChanged;
  /// Whether the direction that is told now has moved the selection already.
  bool HasSelectionMoved() const { return hasMoved; }

  /// The user wants to see the tooltips of everything that he selects.
  bool TooltipsAlwaysVisible() const { return showsTooltips; }
  engine::Event<void(bool visible)> OnTooltipsToggleValueChanged;
  /// The tooltip of that node is to be seen, or none.
  engine::Event<void(engine::Node* owner)> OnTooltipRequested;

  // The keyboard map.
  bool CustomKeyboardMapIsBeingUsed() const { return hasCustomMap; }
  std::vector<engine::Binding> GetCurrentKeyboardMap() const;
  void SetNewKeyboardMap(const std::vector<engine::Binding>& newMap);
  void SaveCurrentKeyboardMap() const;
  void SetDefaultMaps();

  // Gamepads.
  std::vector<int> GetConnectedControllers() const;
  /// The one under which users know it, from 1 on. It comes back to whoever is plugged in again.
  int NumberOfController(int controllerId) const;
  engine::Event<void(int controllerId)> OnControllerConnected;
  engine::Event<void(int controllerId)> OnControllerDisconnected;
  engine::Event<void()> OnFirstControllerConnected;
  engine::Event<void()> OnLastControllerDisconnected;
  /// The first gamepad that was used.
  int MasterControllerId() const { return master; }
  /// The one that may do everything; NoController for any.
  int CurrentControllerId = NoController;
  /// Directions come from every gamepad, also while there is a current one.
  bool ManyControllersAllowed = false;
  void SetControllByMasterController();
  // Several players at one screen, each with a gamepad.
  void SetControllerToPlayer(int playerId, int controllerId) { players.push_back({playerId, controllerId}); }
  void SetNavigationByPlayer(int playerId);
  void SetNavigationByController(int controllerId);

  /// The force is from 0 to 1. NoController means all gamepads.
  void Vibrate(float force, double seconds, int controllerId);
  void VibrateDefault(int controllerId) { Vibrate(0.25f, 0.25, controllerId); }
  void VibrateAllDefault() { VibrateDefault(NoController); }
  void VibrateCurrentDefault() { VibrateDefault(CurrentControllerId); }

private:
  struct PlayerWithController {
    int PlayerId;
    int ControllerId;
  };

  void loadKeyboardMap();
  void runFrame();
  void runInputSteps();
  void readSticks();
  bool isCrossDirectional() const;
  void repeatDirection();
  void raiseDirection(NavigationDirection direction);
  void leaveText();
  void raiseButtons();
  bool revealSelection();
  void watchSelection();
  void updateControllType();
  ControllType controllTypeNow() const;
  void setTooltips(bool visible);
  engine::TextField* editedText() const;
  bool isListOpen() const;
  int controllerInUse() const;
  void noteMaster(int controllerId);
  bool hasPlayerWith(int controllerId) const;
  void controllerConnected(int controllerId);
  void controllerDisconnected(int controllerId);

  engine::Scene& scene;
  engine::Input& input;
  engine::Actions& actions;
  std::vector<engine::Subscription> subscriptions;
  std::vector<engine::Ref<WindowCover>> covers;

  ControllType controllType = ControllType::MOUSE_OR_TOUCH;
  glm::vec2 knownMousePosition{0};
  /// At the beginning of the frame: the keys of this frame belong to the text.
  bool wasTextEdited = false;
  bool wasListOpen = false;

  glm::vec2 leftStick{0};
  glm::vec2 rightStick{0};
  glm::vec2 navigation{0};
  float leftTrigger = 0;
  float rightTrigger = 0;
  /// Whose stick gives the directions now.
  int navigator = NoController;
  bool isDirectionReady = true;
  bool isRepeated = false;
  bool wasCrossDirectional = false;
  double sinceDirection = 0;
  double directionPause;

  engine::Ref<SelectableComponent> selected;
  bool showsSelection = false;
  bool hasMoved = false;
  bool showsTooltips = false;
  /// Seconds since the selected component was hidden.
  std::optional<double> hiddenFor;

  bool hasCustomMap = false;
  int master = NoController;
  /// In the order of their numbers. One that was unplugged keeps its place until another comes.
  std::vector<int> numbered;
  std::vector<PlayerWithController> players;
};

}  // namespace game
