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

/// The gamepad's cross leads to the parts of the screen, the right stick to the map and back. While the player chooses
/// on the map, the cross leads from one place to the next there, and in a window it moves the selection. In the hand it
/// leads from card to card first. With the keyboard, Tab leads from one part to the next.
///
/// The area follows the selection: whoever selects something has also led the player there.
class SwitchSelectableController : public engine::Component, public ISwitchSelectableController {
public:
  // Its neighbours.
  engine::Ref<TopLeftPanelController> LeftPanel;
  engine::Ref<UpperPanelController> UpperPanel;
  engine::Ref<CurrentPlayerPanelController> PlayerPanel;

  /// Shows which button leads to an area.
  struct Sign {
    SelectableArea Area = SelectableArea::Invalid;
    engine::Ref<engine::PictureView> Picture;
    /// While the player chooses on the map, another button leads there.
    bool IsFromMap = false;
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
  bool isInWindow() const;
  bool choosesOnMap() const { return area == SelectableArea::Map && actionOnMap; }
  bool stepOnMap(const glm::vec2& way) const;
  bool stepInHand(const glm::vec2& way) const;
  void toggleMap();
  void turnLeftPanel(int step);
  void switchCards();
  void leadToNextArea();
  void followSelection();
  SelectableArea areaOf(const engine::Node& selected) const;

  void visitHand();
  void restInHand();
  void enterNewWindow();
  bool selectOpenWindow();
  void selectHand();
  bool selectForumTiles();
  bool selectLeftPanel();
  bool selectUpperPanel();
  /// Of the page that the left panel shows.
  engine::Node& tab() const;
  void leaveForumTiles();
  /// To where the player has something to do.
  void selectWhatIsWanted();
  void refreshSigns();
  ViewControllersManager& windows() const;

  SelectableArea area = SelectableArea::PlayerPanel;
  bool actionOnMap = false;
  bool isTurnAsPartner = false;
  bool wasCovered = false;
  /// Where the player was before he was led to the map.
  SelectableArea lastArea = SelectableArea::PlayerPanel;
  engine::Ref<SelectableComponent> lastSelected;
  engine::Ref<ViewController> openWindow;
  /// Seconds since it has opened, until the selection is in it.
  double enteringFor = 0;
  bool restsInHand = false;
  /// Seconds for which nothing has been selected that can be seen.
  double lostFor = 0;
};

}  // namespace game
