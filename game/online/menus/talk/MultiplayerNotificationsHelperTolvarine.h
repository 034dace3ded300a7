#pragma once

#include "game/online/desk/IRooms.h"
#include "game/online/desk/ITalk.h"
#include "game/online/menus/talk/MessageBar.h"
#include "game/online/roomgame/Seat.h"

namespace game {

/// Creates the contents of message bars from chat lines, notifications and players, for the lists of the chat window
/// and for pop-ups. `isTeamPlay` says whether players have the colours of team play.
struct MultiplayerNotificationsHelperTolvarine {
  /// Whether the user is in a room for team play.
  static bool IsInTeamPlay(const IRooms& rooms);

  static MessageBar GetNotificationSetupParametersForChatMessage(const ChatLine& line, bool isTeamPlay);
  static MessageBar GetChatNewsNotificationsParameters(const NotificationEntry& notification);

  static MessageBar GetPopupNotificationSetupParametersForRoomChatMessage(const ChatLine& line, bool isTeamPlay);
  // Misspelt: GetPopupNotificationSetupParametersForInviteOrRoomPrompt.
  static MessageBar GetPopupNotificationSetupParametersForInviteOrRoomPropmt(const NotificationEntry& notification);
  /// Says that the player has joined or left, depending on whether he is present now.
  static MessageBar GetPopupNotificationSetupParametersForPlayerLeftOrJoinedRoomInfo(const Seat& player,
                                                                                     bool isTeamPlay);
  static MessageBar GetPopupNotificationSetupParametersForPlayerLeftLiveGame(const Seat& player, bool isTeamPlay);
  static MessageBar GetPopupNotificationSetupParametersForPlayerAbandonedRoom(const Seat& player, bool isTeamPlay);
  static MessageBar GetPopupNotificationSetupParametersForSilentServer();
};

}  // namespace game
