#pragma once

#include <cstdint>
#include <limits>
#include <string_view>

namespace game {

inline constexpr int32_t Unlimited = std::numeric_limits<int32_t>::max();

/// What online windows do differently with different kinds of servers. This game only uses the values below. Those of
/// other servers are in the kit.
struct OnlineKind {
  // Accounts.
  /// Whether the sign-in button is disabled until the user has accepted the privacy policy. Otherwise he can press the
  /// button, and is then told to accept the policy.
  bool NeedsPolicyForButtons = false;
  /// Whether the back buttons of the windows for signing in and registering lead to the main menu. Otherwise they lead
  /// to the window before.
  bool SignInLeadsToMainMenu = false;
  /// Whether the names, the address and the password of a new account are sent as they are, and only the server checks
  /// them. Otherwise the form checks them first, and uses the username also as the display name if that is missing.
  bool ServerChecksForms = false;
  /// When the form for a forgotten password checks the e-mail address.
  enum class AddressCheck { Sending, Typing, Never } RecoveryCheck = AddressCheck::Sending;
  std::string_view RecoverySentKey = "LKey_RecoveryEmailSentMessageKey";
  std::string_view RecoveryTitleKey = "LKey_Account Recovery";
  /// Whether the user can choose a new password in the game if the server sends no e-mails. Otherwise he gets one by
  /// e-mail.
  bool ChangesPasswords = true;
  /// Whether the account window stays open until the server has confirmed the sign-out. Otherwise it closes at once.
  bool WaitsForSignOut = false;

  // Connections.
  /// Whether the service renews a lost session by itself. Otherwise the windows renew the session.
  bool RenewsByItself = false;

  // The lobby.
  std::string_view ConfirmLeaveKey = "LKey_ConfirmLeaveRoomKey";
  std::string_view AbandonKey = "Core_Abandon";
  /// The highest number of rooms in which a user can have a seat.
  size_t MostRooms = Unlimited;
  /// The shown lists are updated every ListPeriod seconds. With every ListsPerQuestion-th update, they are also
  /// requested from the server.
  double ListPeriod = 2;
  int32_t ListsPerQuestion = 10;

  // Rooms.
  /// Whether a game only starts when all seats are taken. Otherwise two players are enough.
  bool StartsWhenFull = false;
  /// Whether the owner of a room can free the seat of a guest who is away, until the game starts.
  bool OwnerFreesSeats = true;
  /// Seconds between two updates of the shown seats.
  double SeatPeriod = 0.65;
  /// The key of the window parameter with the id of the room to be joined.
  std::string_view RoomParameterKey = "RoomToJoinID";

  // People and chats.
  /// Whether users can be blocked and reported.
  bool PeopleCanBeBlocked = true;
  /// Whether the details of a user stay open after he was added as a friend, removed or blocked. Otherwise they close.
  bool DetailsStayOpen = false;
  /// Whether reports about users go to the operator of the server. Otherwise they go to the game's makers.
  bool ServerTakesReports = true;
  /// Whether users are searched by their display names only, and the search window closes if nobody is found. Otherwise
  /// usernames are searched first, and the window stays open.
  bool SearchesOnce = false;
  bool SearchesInLowerCase = false;
  /// Whether the chat closes when the user returns to the main menu. Otherwise the chat stays open beside the menu.
  bool ChatClosesInMainMenu = false;
  /// Whether chat messages no longer pop up if the platform forbids chats.
  bool ChatPopUpsCanBeForbidden = false;
  /// Whether unread lines of the global chat put a badge on the chat button. Otherwise those of the room's chat do.
  bool GlobalChatHasBadge = false;
  /// Whether offers and other news of the makers pop up, like news of rooms.
  bool NewsPopUp = false;
  /// A mark for messages to the makers. It says that the author's e-mail address comes from his account, and not from
  /// the form.
  std::string_view FeedbackEmailMark = " UWAGA mail z Playfab - nie z formularza";
};

/// The kind of server that this game uses.
inline constexpr OnlineKind FirstOnlineKind;

}  // namespace game
