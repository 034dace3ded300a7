#pragma once

#include "game/online/desk/OnlineKind.h"

namespace game {

/// How the first version of the online windows behaves over the second layer of online play. The windows never ask for
/// the lists of rooms, because the layer refreshes them by itself.
inline constexpr OnlineKind V1OnlineKind{
    .SignInLeadsToMainMenu = true,
    .ServerChecksForms = true,
    .RecoveryCheck = OnlineKind::AddressCheck::Never,
    .ChangesPasswords = false,
    .WaitsForSignOut = true,
    .RenewsByItself = true,
    .MostRooms = 10,
    .ListsPerQuestion = Unlimited,
    .StartsWhenFull = true,
    .OwnerFreesSeats = false,
    .SeatPeriod = 2,
    .RoomParameterKey = "RoomId",
    .DetailsStayOpen = true,
    .ServerTakesReports = false,
    .SearchesOnce = true,
    .SearchesInLowerCase = true,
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
