#pragma once

#include <string>

#include "engine/events/Event.h"

namespace game {

struct Seat;

/// The chat of an online game, and what is told of its players.
class IChatAndNotificationsController {
public:
  struct StandIn;
  virtual ~IChatAndNotificationsController() = default;

  /// Answers whether the message is still to be shown.
  engine::Event<bool(const std::string& message)> OnJoinErrorEvent;

  /// Leads a gamepad into it, and out again: then it closes.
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
