#pragma once

#include <glm/vec4.hpp>
#include <optional>

#include "game/online/desk/ITalk.h"

namespace engine {
struct Picture;
}

namespace game {

/// The content of a message bar. Empty parts take no space.
struct MessageBar {
  enum class Action : int32_t { None, EnterRoom, CheckTheOffer };
  struct Sign {
    const engine::Picture* Picture = nullptr;
    glm::vec4 Color{1};
  };

  std::string Title = {};
  std::string Message = {};
  /// The id of the user whom a pop-up is about: the author of a chat line, or the player who has joined or left.
  std::string Sender = {};
  /// The time of the message, in milliseconds since 1970, UTC; 0 if unknown.
  int64_t SendTime = 0;
  /// Whether the author is online; nullopt if the message has no author.
  std::optional<bool> IsOnline = {};
  /// For a chat line, the player icon of the author in his colour; for a notification, the symbol of its kind.
  Sign Icon = {};
  /// The large picture for pop-ups.
  Sign Image = {};
  glm::vec4 BackgroundColor{1, 1, 1, 0};
  /// Whether the user has written the message himself.
  bool IsLocal = false;
  Action ButtonAction = Action::None;
  /// The notification that the bar shows; nullopt if it shows something else, such as a chat line.
  std::optional<NotificationEntry> Notification = {};
};

}  // namespace game
