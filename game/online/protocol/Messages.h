#pragma once

#include "game/online/protocol/ChatMessages.h"
#include "game/online/protocol/FriendMessages.h"
#include "game/online/protocol/RoomMessages.h"

// All messages between clients and the server. The index of a message's type in its variant is sent with the message,
// so new types have to come last.

namespace game::online {

/// Stands in a variant for a type of message that isn't declared here. Either only some servers know the type (see
/// AddedMessages.h), or it comes from a newer version of the program.
struct Added {};

/// All requests of clients. To add a request, write its record, name it here, and write the function of the server that
/// answers it.
using AnyRequest =
    std::variant<SignUp, SignIn, SignInAgain, RecoverPassword, SignOut, GetOwnAccount, GetUserData, UpdateUserData,
                 GetStatistics, ChangeDisplayName, AddUsernameAndPassword, CreateSharedGroup, ExecuteFunction,
                 GetServiceToken, GetFriends, AddFriend, RemoveFriend, FindPerson, GetPerson, GetFriendStatus,
                 EnterRooms, JoinLobby, CreateRoom, JoinRoom, LeaveRoom, ChangeRoom, WebCall, EnterChat,
                 SubscribeChannel, Publish, BlockPerson, Added, Added, Added, CallProcedure, Added, Added, Added, Added,
                 Added, Added, Added, Added, ReportPerson, GetBlocked, ChangePassword, GetServerFacts>;

struct Request {
  /// A number that the client chooses. The answer to the request has the same number.
  int32_t Id = 0;
  AnyRequest What;
};

struct Error {
  /// The number of the error; 0 means success.
  int32_t Code = 0;
  std::string Message;
  /// What is wrong with the request's parameters, one text for each.
  std::vector<std::string> Details;

  explicit operator bool() const { return Code != 0; }
  /// Returns the text to show to the user. If exactly one parameter is wrong, the text about this parameter is
  /// returned, because it is more precise than Message.
  const std::string& Reason() const { return Details.size() == 1 ? Details[0] : Message; }
};

struct Answer {
  int32_t Id = 0;
  online::Error Error;
  /// The answer as packed bytes; empty after an error. The request's record names the type of its answer: the member
  /// type `Answer`.
  std::string Content;
};

/// The lobby's list of rooms if IsWhole is true, and otherwise the changes of the list since the last update.
struct LobbyUpdate {
  bool IsWhole = false;
  std::vector<LobbyRoom> Changed;
  std::vector<std::string> Removed;
  /// The names of those removed rooms that can't be joined any more. All other removed rooms can be joined again when a
  /// member comes back.
  std::vector<std::string> Closed;
};

struct ChatMessage {
  std::string Channel;
  Dictionary Message;
};

/// The last message of the server before it closes a connection.
struct Goodbye {
  enum class Reason : int32_t {
    /// The user has signed in on another device, and plays there now.
    ReplacedByNewer,
    /// The server is stopping.
    ServerStops,
    /// The client has sent an invalid message.
    BadMessage,
  };
  Reason Why = Reason::ServerStops;
};

using ServerMessage = std::variant<Answer, RoomStep, LobbyUpdate, ChatMessage, Goodbye, FriendStatus, Added, Added>;

}  // namespace game::online
