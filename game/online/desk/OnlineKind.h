#pragma once

#include <cstdint>
#include <limits>
#include <string_view>

namespace game {

/// What online windows do otherwise where another server answers them.
struct OnlineKind {
  // Accounts.
  /// Nobody can press the buttons that sign in before he has accepted the privacy policy. Otherwise they say so.
  bool NeedsPolicyForButtons;
  /// Names, addresses and passwords of new accounts are judged there. Otherwise the form says what is wrong first.
  bool ServerChecksForms;
  /// When the address for a new password has to be one.
  enum class AddressCheck { Sending, Typing, Never } RecoveryCheck;
  std::string_view RecoverySentKey;
  std::string_view RecoveryTitleKey;
  /// Whoever knows his password chooses another. Otherwise a mail leads to it.
  bool ChangesPasswords;
  /// The account window stays until the server has answered. Otherwise it closes at once.
  bool WaitsForSignOut;

  // Connections.
  /// A lost connection comes back without the user. Otherwise he is asked.
  bool RenewsByItself;

  // The lobby.
  std::string_view ConfirmLeaveKey;
  std::string_view AbandonKey;
  /// In how many rooms one can have a seat.
  size_t MostRooms;
  /// Seconds between two looks at the lists, and looks between two questions to the server.
  double ListPeriod;
  int32_t ListsPerQuestion;

  // Rooms.
  /// Otherwise two players are enough.
  bool StartsWhenFull;
  /// Whoever is ready can still take another colour.
  bool ColorCanChange;
  /// Until the game starts, the owner of a room can free the seat of a guest who is away or not ready.
  bool OwnerSendsGuestsAway;
  /// Seconds between two looks at the seats.
  double SeatPeriod;
  /// Names the room to whatever goes there from elsewhere.
  std::string_view RoomParameterKey;

  // People and chats.
  /// Then they can be reported, too.
  bool PeopleCanBeBlocked;
  /// Reports go to whoever runs the server. Otherwise they go to the makers.
  bool ServerTakesReports;
  /// One question finds whoever has that name, and a search that finds nobody is over. Otherwise the user can go on.
  bool SearchesOnce;
  bool SearchesInLowerCase;
  /// Otherwise it goes on beside the main menu.
  bool ChatClosesInMainMenu;
  /// Where the platform forbids chats, nothing pops up of what is said.
  bool ChatPopUpsCanBeForbidden;
  /// Its unread lines are worth a badge. Otherwise those of the room are.
  bool GlobalChatHasBadge;
  /// Offers and other news pop up like what happens in rooms.
  bool NewsPopUp;
  /// Tells the makers that a message's address comes from the account, and not from its author.
  std::string_view FeedbackEmailMark;
};

inline constexpr int32_t Unlimited = std::numeric_limits<int32_t>::max();

/// What this game is played with.
inline constexpr OnlineKind FirstOnlineKind{
    .NeedsPolicyForButtons = false,
    .ServerChecksForms = false,
    .RecoveryCheck = OnlineKind::AddressCheck::Sending,
    .RecoverySentKey = "LKey_RecoveryEmailSentMessageKey",
    .RecoveryTitleKey = "LKey_Account Recovery",
    .ChangesPasswords = true,
    .WaitsForSignOut = false,
    .RenewsByItself = false,
    .ConfirmLeaveKey = "LKey_ConfirmLeaveRoomKey",
    .AbandonKey = "Core_Abandon",
    .MostRooms = Unlimited,
    .ListPeriod = 2,
    .ListsPerQuestion = 10,
    .StartsWhenFull = false,
    .ColorCanChange = true,
    .OwnerSendsGuestsAway = true,
    .SeatPeriod = 0.65,
    .RoomParameterKey = "RoomToJoinID",
    .PeopleCanBeBlocked = true,
    .ServerTakesReports = true,
    .SearchesOnce = false,
    .SearchesInLowerCase = false,
    .ChatClosesInMainMenu = false,
    .ChatPopUpsCanBeForbidden = false,
    .GlobalChatHasBadge = false,
    .NewsPopUp = false,
    .FeedbackEmailMark = " UWAGA mail z Playfab - nie z formularza",
};

}  // namespace game
