#pragma once

#include "game/online/desk/ITalk.h"
#include "game/online/menus/talk/MessageBar.h"
#include "game/online/roomgame/Seat.h"

namespace game {

/// Creates the contents of message bars from chat lines, notifications and players, for the lists of the chat window
/// and for pop-ups.
struct MultiplayerNotificationsHelperTolvarine {
  static MessageBar GetNotificationSetupParametersForChatMessage(const ChatLine& line);
  static MessageBar GetChatNewsNotificationsParameters(const NotificationEntry& notification);

  static MessageBar GetPopupNotificationSetupParametersForRoomChatMessage(const ChatLine& line);
  static MessageBar GetPopupNotificationSetupParametersForInviteOrRoomPropmt(const NotificationEntry& notification);
  /// Says that the player has joined or left, depending on whether he is present now.
  static MessageBar GetPopupNotificationSetupParametersForPlayerLeftOrJoinedRoomInfo(const Seat& player);
  static MessageBar GetPopupNotificationSetupParametersForPlayerLeftLiveGame(const Seat& player, int64_t milliseconds);
  static MessageBar GetPopupNotificationSetupParametersForPlayerAbandonedRoom(const Seat& player);
  static MessageBar GetPopupNotificationSetupParametersForSilentServer();
};

}  // namespace game
