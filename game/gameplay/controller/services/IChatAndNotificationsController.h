#pragma once

#include <string>

#include "engine/events/Event.h"

namespace game {

struct MultiplayerPlayerInfo;

/// The chat of an online game, and what is told of its players.
class IChatAndNotificationsController {
public:
  virtual ~IChatAndNotificationsController() = default;

  /// Answers whether the message is still to be shown.
  engine::Event<bool(const std::string& message)> OnJoinErrorEvent;

  virtual void requestReconsideringShowButtonState() {}
  virtual bool IsKeyboardFocusedAtChat() const { return false; }
  virtual void OnOtherPlayerAbandonedRoom(const MultiplayerPlayerInfo& /*player*/) {}
};

}  // namespace game
