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
  struct StandIn;
  virtual ~ISwitchSelectableController() = default;

  virtual SelectableArea CurrentArea() const = 0;
  virtual void focusOnArea(SelectableArea area, bool checkPauseMenu) = 0;
  void SelectWindow() { focusOnArea(SelectableArea::Window, true); }
  void SelectCards() { focusOnArea(SelectableArea::PlayerPanel, true); }

  /// What the player has to do next is done there.
  void LeadToMap() { FocusAtMap(true, true); }
  /// It is done.
  void LeadBackFromMap() { ResetSelection(true, true); }
  virtual void FocusAtMap(bool saveLastState, bool actionOnMap) = 0;
  virtual void ResetSelection(bool loadLastState, bool actionOnMap) = 0;
  /// What the player has to do is done on the map.
  virtual bool ActionOnMap() const = 0;

  virtual bool IsTurnAsPartner() const = 0;
  virtual void SetIsTurnAsPartner(bool isTurnAsPartner) = 0;
  /// Into the chat, or out of it.
  virtual void ClickOnChatButton() = 0;
};

struct ISwitchSelectableController::StandIn : ISwitchSelectableController {
  SelectableArea CurrentArea() const override { return SelectableArea::Invalid; }
  void focusOnArea(SelectableArea, bool) override {}
  void FocusAtMap(bool, bool) override {}
  void ResetSelection(bool, bool) override {}
  bool ActionOnMap() const override { return false; }
  bool IsTurnAsPartner() const override { return false; }
  void SetIsTurnAsPartner(bool) override {}
  void ClickOnChatButton() override {}
};

}  // namespace game
