#pragma once

#include <vector>

#include "engine/interface/PictureView.h"
#include "game/gameplay/controller/panels/ISwitchSelectableController.h"
#include "game/windows/input/SelectableComponent.h"

namespace game {

class CurrentPlayerPanelController;
class TopLeftPanelController;
class UpperPanelController;
class ViewController;
class ViewControllersManager;

/// Navigation between the areas of the screen with a gamepad or the keyboard. The D-pad leads to an area, and a press
/// of the right stick to the map and back. On the keyboard, Tab leads to the next area. The current area always follows
/// the selection, even if other code has moved the selection.
class SwitchSelectableController : public engine::Component, public ISwitchSelectableController {
public:
  // The panels to which the navigation leads.
  engine::Ref<TopLeftPanelController> LeftPanel;
  engine::Ref<UpperPanelController> UpperPanel;
  engine::Ref<CurrentPlayerPanelController> PlayerPanel;

  /// A picture of the gamepad's button that leads to an area.
  struct Sign {
    SelectableArea Area = SelectableArea::Invalid;
    engine::Ref<engine::PictureView> Picture;
  };
  std::vector<Sign> Signs;

  SelectableArea CurrentArea() const override { return area; }
  void focusOnArea(SelectableArea requested) override;
  void FocusAtMap(const MapFocus& focus) override;
  void ResetSelection(bool isActionOnMap) override;
  bool ActionOnMap() const override { return actionOnMap; }
  bool IsTurnAsPartner() const override { return isTurnAsPartner; }
  void SetIsTurnAsPartner(bool isPartner) override;
  void ClickOnChatButton() override;

protected:
  void OnEnabled() override;
  void OnUpdate() override;

private:
  void onButtonDown(ActionType action);
  void toggleMap();
  void turnLeftPanel(int step);
  void switchCards();
  void leadToNextArea();
  void followSelection();
  SelectableArea areaOf(const engine::Node& selected) const;

  void enterNewWindow();
  bool selectOpenWindow();
  void selectHand();
  bool selectForumTiles();
  bool selectLeftPanel();
  bool selectUpperPanel();
  /// The button of the page that the left panel shows.
  engine::Node& tab() const;
  void leaveForumTiles();
  /// Leads to the area in which the player has something to do: the open window, the map or his hand.
  void selectWhatIsWanted();
  void coverSigns();
  void refreshSigns();
  ViewControllersManager& windows() const;

  SelectableArea area = SelectableArea::PlayerPanel;
  bool actionOnMap = false;
  bool isTurnAsPartner = false;
  bool wasCovered = false;
  /// The area that was current before the map.
  SelectableArea lastArea = SelectableArea::PlayerPanel;
  engine::Ref<SelectableComponent> lastSelected;
  engine::Ref<ViewController> openWindow;
  /// Seconds since `openWindow` was opened. No longer counted after SecondsToEnterWindow, or once something in the
  /// window is selected.
  double enteringFor = 0;
  /// The component of the game that was selected last, outside of pop-ups and the windows of the menu.
  engine::Ref<SelectableComponent> selectedInGame;
  /// Seconds for which no visible control has been selected.
  double lostFor = 0;
};

}  // namespace game
