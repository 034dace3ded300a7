#pragma once

#include "game/gameplay/controller/services/IChatAndNotificationsController.h"
#include "game/online/menus/talk/ChatAndNotificationsController.h"

namespace game {

/// The chat beside a game. In a local game, it tells a user who is signed in of his online games, and leads him there.
class GameChat : public ChatAndNotificationsController, public IChatAndNotificationsController {
public:
  /// The hint bar, which takes the place of the chat button while the button is missing.
  engine::Ref<engine::Node> HintBar;

  void ClickOnChatButton() override;
  void requestReconsideringShowButtonState() override { reconsiderShowButtonState(); }
  bool IsKeyboardFocusedAtChat() const override { return ChatAndNotificationsWindow->IsKeyboardFocusedAtChat(); }
  void OnOtherPlayerAbandonedRoom(const Seat& player) override { OnAbandoned(player); }

protected:
  void OnEnabled() override;
  void OnUpdate() override;
  void reconsiderShowButtonState() override;
  bool isJoinErrorToBeTold(const std::string& message) override { return OnJoinErrorEvent(message); }
  void askBeforeLeaving(std::function<void()> leave) override;

private:
  bool isOnlineGame() const;
  /// Makes the results at the end of the game narrower while the chat is visible, so that both can be read.
  void leaveRoom();
};

/// Adds the chat to the screen of a game. Call it after the bars are built.
void AddGameChat(engine::Node& screen);

}  // namespace game
