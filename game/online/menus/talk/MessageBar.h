#pragma once

#include <glm/vec4.hpp>
#include <optional>

#include "game/online/desk/ITalk.h"

namespace engine {
struct Picture;
}

namespace game {

/// What a message bar shows. What is empty takes no room.
struct MessageBar {
  enum class Action : int32_t { None, EnterRoom, CheckTheOffer };
  struct Sign {
    const engine::Picture* Picture = nullptr;
    glm::vec4 Color{1};
  };

  std::string Title = {};
  std::string Message = {};
  /// Milliseconds since 1970, UTC; 0 where nobody knows.
  int64_t SendTime = 0;
  /// Whether its author is there; nothing where it has none.
  std::optional<bool> IsOnline = {};
  /// What it is about, or the colour of its author.
  Sign Icon = {};
  /// The same in large, for pop-ups.
  Sign Image = {};
  glm::vec4 BackgroundColor{1, 1, 1, 0};
  /// It is the user's own.
  bool IsLocal = false;
  Action ButtonAction = Action::None;
  /// Where it is about one.
  std::optional<NotificationEntry> Notification = {};
};

}  // namespace game
