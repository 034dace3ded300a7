#pragma once

#include "game/online/protocol/ChatMessages.h"
#include "game/online/protocol/FriendMessages.h"
#include "game/online/protocol/RoomMessages.h"

// All messages between clients and the server. New members of the variants have to come last, because their index is
// sent.

namespace game::online {

/// Takes the place of a record that isn't declared here: one that only some servers know (see AddedMessages.h), or one
/// of a newer version.
struct Added {};

/// All requests of clients. To add one, write its record, name it here, and write the function of the server that
/// answers it.
using AnyRequest =
    std::variant<SignUp, SignIn, SignInAgain, RecoverPassword, SignOut, GetOwnAccount, GetUserData, UpdateUserData,
                 GetStatistics, ChangeDisplayName, AddUsernameAndPassword, CreateSharedGroup, ExecuteFunction,
                 GetServiceToken, GetFriends, AddFriend, RemoveFriend, FindPerson, GetPerson, GetFriendStatus,
                 EnterRooms, JoinLobby, CreateRoom, JoinRoom, LeaveRoom, ChangeRoom, WebCall, EnterChat,
                 SubscribeChannel, Publish, BlockPerson, Added, Added, Added, CallProcedure, Added, Added, Added, Added,
                 Added, Added, Added, Added, ReportPerson, GetBlocked, ChangePassword, GetServerFacts>;

struct Request {
  /// Chosen by the client. The answer has the same id.
  int32_t Id = 0;
  AnyRequest What;
};

struct Error {
  /// 0 means success.
  int32_t Code = 0;
  std::string Message;
  /// What is wrong with the request's parameters, one text for each.
  std::vector<std::string> Details;

  explicit operator bool() const { return Code != 0; }
  /// The text for the user. If exactly one parameter is wrong, its text is more precise than Message.
  const std::string& Reason() const { return Details.size() == 1 ? Details[0] : Message; }
};

struct Answer {
  int32_t Id = 0;
  online::Error Error;
  /// The packed answer, whose type is the member type `Answer` of the request's record. Empty after an error.
  std::string Content;
};

/// The lobby's list of rooms, or its changes since the last update.
struct LobbyUpdate {
  bool IsWhole = false;
  std::vector<LobbyRoom> Changed;
  std::vector<std::string> Removed;
  /// Removed rooms that can't be joined any more. All other removed rooms wait for a member to come back.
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
