#pragma once

#include <functional>
#include <string>

#include "game/online/desk/OnlineDesk.h"

namespace game {

/// How many seconds windows wait for the server's answer to a request before they give up. A lost connection is noticed
/// earlier.
inline constexpr double LongestWait = 40;

/// Shows an error message, which is a text from the server or the key of a text.
void ShowOperationFailed(const std::string& message, std::function<void()> onClose = {});

/// Closes a question that an online window still asks, such as the choice of a colour, when the user has to leave it.
void CloseQuestion();

/// Asks the user whether he wants to leave a room and give up his seat there.
void AskToAbandon(const OnlineKind& kind, std::function<void(bool confirmed)> answer);

/// Calls `leave`. In a live room, asks the user first, because he loses his seat when he leaves.
void AskBeforeLeavingRoom(const OnlineDesk& desk, std::function<void()> leave);

}  // namespace game
