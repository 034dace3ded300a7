#pragma once

#include <map>
#include <stdexcept>
#include <string>
#include <vector>

#include "kit/online/records/UserRecords.h"
#include "kit/online/systems/Task.h"

// Requests to the game server by clients of the second layer of online play. Times are in milliseconds since 1970.

namespace game::online::systems {

/// Thrown if the server refuses a request or can't be reached. The text names the reason. Callers compare some of these
/// texts to choose what players read.
struct ServerError : std::runtime_error {
  using std::runtime_error::runtime_error;
};

/// The signed-in user. Valid until he signs out.
struct Session {
  std::string UserId;
  std::string Username;
};

struct ApiUser {
  std::string Id;
  std::string Username;
  std::string DisplayName;
  bool Online = false;
  /// When the user last signed in.
  int64_t UpdateTime = 0;
};

struct ApiAccount {
  std::string Email;
  ApiUser User;
};

struct ApiFriend {
  FriendState State = FriendState::Invalid;
  int64_t UpdateTime = 0;
  ApiUser User;
};

/// A JSON value that the server keeps for its owner.
struct StorageObject {
  std::string Collection;
  std::string Key;
  std::string UserId;
  std::string Value;
};
struct StorageObjectId {
  std::string Collection;
  std::string Key;
  /// The id of the owner; empty for an object that belongs to all users.
  std::string UserId = {};
};

struct ChannelMessage {
  std::string ChannelId;
  std::string SenderId;
  std::string Username;
  std::string RoomName;
  /// The message as JSON text: an object with the text in its member `content`.
  std::string Content;
  int64_t UpdateTime = 0;
};
struct ChannelMessageList {
  /// The messages, the newest first.
  std::vector<ChannelMessage> Messages;
  /// A text that differs whenever there is a newer message.
  std::string CacheableCursor;
};

struct ApiLeaderboardRecord {
  std::string LeaderboardId;
  std::string OwnerId;
  std::string Username;
  // Decimal numbers as texts.
  std::string Score;
  std::string Subscore;
  std::string Rank;
  int32_t NumScore = 0;
  /// Further data as JSON: see LeaderboardRecordCustomData_core and LifetimeStatsProxy.
  std::string Metadata;
};
struct ApiLeaderboardRecordList {
  std::vector<ApiLeaderboardRecord> Records;
  /// The records of the requested owners, whatever their rank.
  std::vector<ApiLeaderboardRecord> OwnerRecords;
  // Cursors for the neighbouring pages; empty if there is none.
  std::string NextCursor;
  std::string PrevCursor;
};

/// Requests to the game server that have one answer each. A failed request throws a ServerError.
class GameServerClient {
public:
  virtual ~GameServerClient() = default;

  // Accounts.
  /// Signs in by e-mail address or, if it is empty, by user name. With `create`, makes an account first, unless the
  /// address already has one. Fails if the name of a new account is taken.
  virtual Task<Session> AuthenticateEmail(std::string email, std::string password, std::string username, bool create,
                                          std::string displayName = {}) = 0;
  virtual Task<Session> AuthenticateFacebook(std::string token, bool create, bool importFriends) = 0;
  virtual Task<ApiAccount> GetAccount() = 0;
  /// Changes the names that are given, and leaves the others.
  virtual Task<> UpdateAccount(std::optional<std::string> username, std::optional<std::string> displayName) = 0;
  virtual Task<> SessionLogout() = 0;

  /// Calls a procedure of ServerMethodsNames and returns its answer. Some procedures can be called before the sign-in.
  virtual Task<std::string> Rpc(std::string id, std::string payload) = 0;

  // Stored objects.
  virtual Task<std::vector<StorageObject>> ListUsersStorageObjects(std::string collection, std::string userId,
                                                                   int32_t limit) = 0;
  /// Returns the objects that exist, and leaves out the others.
  virtual Task<std::vector<StorageObject>> ReadStorageObjects(std::vector<StorageObjectId> ids) = 0;

  // Users and chat.
  virtual Task<std::vector<ApiUser>> GetUsers(std::vector<std::string> ids) = 0;
  /// Lists the users to whom the signed-in user has this relation, or any relation if `state` is nullopt.
  virtual Task<std::vector<ApiFriend>> ListFriends(std::optional<FriendState> state, int32_t limit) = 0;
  virtual Task<> AddFriends(std::vector<std::string> ids) = 0;
  /// Removes friends, and unblocks blocked users.
  virtual Task<> DeleteFriends(std::vector<std::string> ids) = 0;
  virtual Task<> BlockFriends(std::vector<std::string> ids) = 0;

  virtual Task<ChannelMessageList> ListChannelMessages(std::string channelId, int32_t limit) = 0;

  // Leaderboards.
  virtual Task<ApiLeaderboardRecordList> ListLeaderboardRecords(std::string leaderboardId,
                                                                std::vector<std::string> ownerIds, int32_t limit,
                                                                std::string cursor) = 0;
  virtual Task<ApiLeaderboardRecordList> ListLeaderboardRecordsAroundOwner(std::string leaderboardId,
                                                                           std::string ownerId, int32_t limit) = 0;
};

}  // namespace game::online::systems
