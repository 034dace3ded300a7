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

/// How a gamepad comes to the map.
struct MapFocus {
  /// It can go back to where it was.
  bool SavesLastState = true;
  /// What the player has to do is done there.
  bool ActionOnMap = true;
};

/// Leads a gamepad from one part of the screen to another one.
class ISwitchSelectableController {
public:
  struct StandIn;
  virtual ~ISwitchSelectableController() = default;

  virtual SelectableArea CurrentArea() const = 0;
  virtual void focusOnArea(SelectableArea area) = 0;
  void SelectWindow() { focusOnArea(SelectableArea::Window); }
  void SelectCards() { focusOnArea(SelectableArea::PlayerPanel); }

  /// What the player has to do next is done there.
  void LeadToMap() { FocusAtMap({}); }
  /// It is done.
  void LeadBackFromMap() { ResetSelection(true); }
  virtual void FocusAtMap(const MapFocus& focus) = 0;
  virtual void ResetSelection(bool actionOnMap) = 0;
  /// What the player has to do is done on the map.
  virtual bool ActionOnMap() const = 0;

  virtual bool IsTurnAsPartner() const = 0;
  virtual void SetIsTurnAsPartner(bool isTurnAsPartner) = 0;
  /// Into the chat, or out of it.
  virtual void ClickOnChatButton() = 0;
};

struct ISwitchSelectableController::StandIn : ISwitchSelectableController {
  SelectableArea CurrentArea() const override { return SelectableArea::Invalid; }
  void focusOnArea(SelectableArea) override {}
  void FocusAtMap(const MapFocus&) override {}
  void ResetSelection(bool) override {}
  bool ActionOnMap() const override { return false; }
  bool IsTurnAsPartner() const override { return false; }
  void SetIsTurnAsPartner(bool) override {}
  void ClickOnChatButton() override {}
};

}  // namespace game
