#pragma once

#include <string>

#include "engine/events/Event.h"

namespace game {

struct Seat;

/// The chat beside a game, and its notifications about players.
class IChatAndNotificationsController {
public:
  struct StandIn;
  virtual ~IChatAndNotificationsController() = default;

  /// Raised when the player couldn't join the room. Handlers return whether the chat should show the message.
  engine::Event<bool(const std::string& message)> OnJoinErrorEvent;

  /// Moves the selection of a gamepad into the chat. If it is there already, closes the chat.
  virtual void ClickOnChatButton() = 0;
  virtual void requestReconsideringShowButtonState() = 0;
  virtual bool IsKeyboardFocusedAtChat() const = 0;
  virtual void OnOtherPlayerAbandonedRoom(const Seat& player) = 0;
};

struct IChatAndNotificationsController::StandIn : IChatAndNotificationsController {
  void ClickOnChatButton() override {}
  void requestReconsideringShowButtonState() override {}
  bool IsKeyboardFocusedAtChat() const override { return false; }
  void OnOtherPlayerAbandonedRoom(const Seat&) override {}
};

}  // namespace game
