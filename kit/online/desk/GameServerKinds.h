#pragma once

#include "game/online/desk/OnlineKind.h"

namespace game {

/// How the first version of the online windows behaves over the second layer of online play. The windows never ask for
/// the lists of rooms, because the layer refreshes them by itself.
inline constexpr OnlineKind V1OnlineKind{
    .NeedsPolicyForButtons = false,
    .SignInLeadsToMainMenu = true,
    .ServerChecksForms = true,
    .RecoveryCheck = OnlineKind::AddressCheck::Never,
    .RecoverySentKey = "LKey_RecoveryEmailSentMessageKey",
    .RecoveryTitleKey = "LKey_Account Recovery",
    .ChangesPasswords = false,
    .WaitsForSignOut = true,
    .RenewsByItself = true,
    .ConfirmLeaveKey = "LKey_ConfirmLeaveRoomKey",
    .AbandonKey = "Core_Abandon",
    .MostRooms = 10,
    .ListPeriod = 2,
    .ListsPerQuestion = Unlimited,
    .StartsWhenFull = true,
    .OwnerFreesSeats = false,
    .SeatPeriod = 2,
    .RoomParameterKey = "RoomId",
    .PeopleCanBeBlocked = true,
    .DetailsStayOpen = true,
    .ServerTakesReports = false,
    .SearchesOnce = true,
    .SearchesInLowerCase = true,
    .ChatClosesInMainMenu = false,
    .ChatPopUpsCanBeForbidden = false,
    .GlobalChatHasBadge = true,
    .NewsPopUp = true,
    .FeedbackEmailMark = "",
};
inline constexpr OnlineKind V2OnlineKind = [] {
  OnlineKind kind = V1OnlineKind;
  kind.NeedsPolicyForButtons = true;
  kind.RecoveryCheck = OnlineKind::AddressCheck::Typing;
  kind.RecoverySentKey = "LKey_Core_RecoveryEmailSentMessage";
  kind.RecoveryTitleKey = "LKey_Core_AccountRecovery";
  kind.ConfirmLeaveKey = "LKey_Core_ConfirmLeaveRoom";
  kind.SearchesInLowerCase = false;
  kind.ChatClosesInMainMenu = true;
  kind.ChatPopUpsCanBeForbidden = true;
  return kind;
}();

}  // namespace game
