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

/// Options for moving the selection of a gamepad to the map.
struct MapFocus {
  /// Whether the selection can return to its former part of the screen.
  bool SavesLastState = true;
  /// Whether the player has to do something on the map.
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

  /// Moves the selection to the map, because the player has to do something there.
  void LeadToMap() { FocusAtMap({}); }
  /// Returns from the map after the player has finished there.
  void LeadBackFromMap() { ResetSelection(true); }
  virtual void FocusAtMap(const MapFocus& focus) = 0;
  virtual void ResetSelection(bool actionOnMap) = 0;
  /// Whether the player has to do something on the map.
  virtual bool ActionOnMap() const = 0;

  virtual bool IsTurnAsPartner() const = 0;
  virtual void SetIsTurnAsPartner(bool isTurnAsPartner) = 0;
  /// Moves the selection into the chat, or out of it.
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
