#pragma once

#include "game/online/desk/ITalk.h"
#include "game/online/menus/talk/MessageBar.h"
#include "game/online/roomgame/Seat.h"

namespace game {

/// What message bars say of chat lines, news and players: in the lists of the chat, and in pop-ups.
struct MultiplayerNotificationsHelperTolvarine {
  static MessageBar GetNotificationSetupParametersForChatMessage(const ChatLine& line);
  static MessageBar GetChatNewsNotificationsParameters(const NotificationEntry& notification);

  static MessageBar GetPopupNotificationSetupParametersForRoomChatMessage(const ChatLine& line);
  static MessageBar GetPopupNotificationSetupParametersForInviteOrRoomPropmt(const NotificationEntry& notification);
  /// By whether he is there now.
  static MessageBar GetPopupNotificationSetupParametersForPlayerLeftOrJoinedRoomInfo(const Seat& player);
  static MessageBar GetPopupNotificationSetupParametersForPlayerLeftLiveGame(const Seat& player, int64_t milliseconds);
  static MessageBar GetPopupNotificationSetupParametersForPlayerAbandonedRoom(const Seat& player);
  static MessageBar GetPopupNotificationSetupParametersForSilentServer();
};

}  // namespace game
