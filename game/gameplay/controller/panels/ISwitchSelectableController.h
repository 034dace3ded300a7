#pragma once

#include <cstdint>

namespace game {

/// Parts of the screen. The selection of a gamepad is always in one of them.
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

/// Options for moving the gamepad's selection to the map.
struct MapFocus {
  /// Whether the selection can later return to the part of the screen where it was.
  bool SavesLastState = true;
  /// Whether the player has to choose something on the map. Otherwise he only looks at it.
  bool ActionOnMap = true;
};

/// Moves the selection of a gamepad from one part of the screen to another.
class ISwitchSelectableController {
public:
  struct StandIn;
  virtual ~ISwitchSelectableController() = default;

  virtual SelectableArea CurrentArea() const = 0;
  virtual void focusOnArea(SelectableArea area) = 0;
  void SelectWindow() { focusOnArea(SelectableArea::Window); }
  void SelectCards() { focusOnArea(SelectableArea::PlayerPanel); }

  /// Moves the selection to the map, because the player has to choose something there.
  void LeadToMap() { FocusAtMap({}); }
  /// Moves the selection back from the map after the player has chosen there.
  void LeadBackFromMap() { ResetSelection(true); }
  virtual void FocusAtMap(const MapFocus& focus) = 0;
  virtual void ResetSelection(bool actionOnMap) = 0;
  /// Whether the selection is on the map because the player has to choose something there.
  virtual bool ActionOnMap() const = 0;

  virtual bool IsTurnAsPartner() const = 0;
  virtual void SetIsTurnAsPartner(bool isTurnAsPartner) = 0;
  /// Moves the selection into the chat. If it is in the chat already, moves it back out.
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
