#pragma once

#include "game/online/protocol/ChatMessages.h"
#include "game/online/protocol/FriendMessages.h"
#include "game/online/protocol/RoomMessages.h"

// All that travels between a client and the server. New members of the variants come last.

namespace game::online {

/// A record that not all programs know: one of a part which only some servers have (see AddedMessages.h), or a newer
/// one.
struct Added {};

/// What a client asks. A kind of request is added by its record, this line, and the server's function that answers it.
using AnyRequest =
    std::variant<SignUp, SignIn, SignInAgain, RecoverPassword, SignOut, GetOwnAccount, GetUserData, UpdateUserData,
                 GetStatistics, ChangeDisplayName, AddUsernameAndPassword, CreateSharedGroup, ExecuteFunction,
                 GetServiceToken, GetFriends, AddFriend, RemoveFriend, FindPerson, GetPerson, GetFriendStatus,
                 EnterRooms, JoinLobby, CreateRoom, JoinRoom, LeaveRoom, ChangeRoom, WebCall, EnterChat,
                 SubscribeChannel, Publish, BlockPerson, Added, Added, Added, CallProcedure, Added, Added, Added, Added,
                 Added, Added, Added, Added, ReportPerson, GetBlocked, ChangePassword, GetServerFacts>;

struct Request {
  /// Its answer carries the same.
  int32_t Id = 0;
  AnyRequest What;
};

struct Error {
  /// 0 is none.
  int32_t Code = 0;
  std::string Message;
  /// What was wrong with each parameter.
  std::vector<std::string> Details;

  explicit operator bool() const { return Code != 0; }
  /// What is wrong with one parameter says more than that something is wrong.
  const std::string& Reason() const { return Details.size() == 1 ? Details[0] : Message; }
};

struct Answer {
  int32_t Id = 0;
  online::Error Error;
  /// The record that the request names as its answer, packed; empty after an error.
  std::string Content;
};

/// What has changed in the list of rooms, or all of it.
struct LobbyUpdate {
  bool IsWhole = false;
  std::vector<LobbyRoom> Changed;
  std::vector<std::string> Removed;
  /// Of those that were removed: nobody can join them any more. The others wait for somebody to come back.
  std::vector<std::string> Closed;
};

struct ChatMessage {
  std::string Channel;
  Dictionary Message;
};

/// The last message of a connection that the server closes.
struct Goodbye {
  enum class Reason : int32_t {
    /// The same user has signed in elsewhere, and plays on there.
    ReplacedByNewer,
    /// The server takes no more messages, or has ended.
    ServerStops,
    /// Nothing that a sound client sends.
    BadMessage,
  };
  Reason Why = Reason::ServerStops;
};

using ServerMessage = std::variant<Answer, RoomStep, LobbyUpdate, ChatMessage, Goodbye, FriendStatus, Added, Added>;

}  // namespace game::online
