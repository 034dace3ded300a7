#pragma once

#include <cstdint>

namespace game {

/// Parts of the screen that a gamepad is in one at a time.
enum class SelectableArea : int32_t {
  Invalid,
  UpperPanel,
  PlayerPanel,
  LeftPanel,
  ChatPanel,
  Map,
  ForumPanel,
  PauseMenu,
  Window,
};

/// Leads a gamepad from one part of the screen to another one.
class ISwitchSelectableController {
public:
  virtual ~ISwitchSelectableController() = default;

  virtual SelectableArea CurrentArea() const { return SelectableArea::Invalid; }
  virtual void focusOnArea(SelectableArea /*area*/, bool /*checkPauseMenu*/) {}
  void SelectWindow() { focusOnArea(SelectableArea::Window, true); }
  void SelectCards() { focusOnArea(SelectableArea::PlayerPanel, true); }

  virtual void FocusAtMap(bool /*saveLastState*/, bool /*actionOnMap*/) {}
  virtual void ResetSelection(bool /*loadLastState*/, bool /*actionOnMap*/) {}
  /// What the player has to do is done on the map.
  virtual bool ActionOnMap() const { return false; }

  virtual bool IsTurnAsPartner() const { return false; }
  virtual void SetIsTurnAsPartner(bool /*isTurnAsPartner*/) {}
  virtual bool ShouldBeCameraMoveLocked() const { return false; }
  virtual void ClickOnChatButton() {}
};

}  // namespace game
