#pragma once

#include <map>
#include <stdexcept>
#include <string>
#include <vector>

#include "kit/online/records/UserRecords.h"
#include "kit/online/systems/Task.h"

// What this layer asks of the game server. Times are milliseconds since 1970.

namespace game::online::systems {

/// The server refuses something, or can't be reached. The text says why; some texts have a key (see the callers).
struct ServerError : std::runtime_error {
  using std::runtime_error::runtime_error;
};

/// Who has signed in. It holds until the sign-out.
struct Session {
  std::string UserId;
  std::string Username;
};

struct ApiUser {
  std::string Id;
  std::string Username;
  std::string DisplayName;
  bool Online = false;
  /// When he was there last.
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
  /// Without one it is everybody's.
  std::string UserId = {};
};

struct ChannelMessage {
  std::string ChannelId;
  std::string SenderId;
  std::string Username;
  std::string RoomName;
  /// JSON.
  std::string Content;
  int64_t UpdateTime = 0;
};
struct ChannelMessageList {
  /// The newest first.
  std::vector<ChannelMessage> Messages;
  /// Changes exactly when the newest message does.
  std::string CacheableCursor;
};

struct ApiLeaderboardRecord {
  std::string LeaderboardId;
  std::string OwnerId;
  std::string Username;
  // Decimal numbers.
  std::string Score;
  std::string Subscore;
  std::string Rank;
  int32_t NumScore = 0;
  /// JSON.
  std::string Metadata;
};
struct ApiLeaderboardRecordList {
  std::vector<ApiLeaderboardRecord> Records;
  /// Those of the owners that were named, wherever they stand.
  std::vector<ApiLeaderboardRecord> OwnerRecords;
  // Empty at the ends.
  std::string NextCursor;
  std::string PrevCursor;
};

/// Single questions. A refusal is a ServerError.
class GameServerClient {
public:
  virtual ~GameServerClient() = default;

  // Accounts.
  /// By the e-mail address or, where it is empty, by the user name. Nothing is created where others have the names.
  virtual Task<Session> AuthenticateEmail(std::string email, std::string password, std::string username, bool create,
                                          std::string displayName = {}) = 0;
  virtual Task<Session> AuthenticateFacebook(std::string token, bool create, bool importFriends) = 0;
  virtual Task<ApiAccount> GetAccount() = 0;
  /// What isn't given stays.
  virtual Task<> UpdateAccount(std::optional<std::string> username, std::optional<std::string> displayName) = 0;
  virtual Task<> SessionLogout() = 0;

  /// A procedure of ServerMethodsNames, also before anybody has signed in where the server allows it.
  virtual Task<std::string> Rpc(std::string id, std::string payload) = 0;

  // Stored objects.
  virtual Task<std::vector<StorageObject>> ListUsersStorageObjects(std::string collection, std::string userId,
                                                                   int32_t limit) = 0;
  /// Those that are there.
  virtual Task<std::vector<StorageObject>> ReadStorageObjects(std::vector<StorageObjectId> ids) = 0;

  // People.
  virtual Task<std::vector<ApiUser>> GetUsers(std::vector<std::string> ids) = 0;
  /// Of all states where none is given.
  virtual Task<std::vector<ApiFriend>> ListFriends(std::optional<FriendState> state, int32_t limit) = 0;
  virtual Task<> AddFriends(std::vector<std::string> ids) = 0;
  /// Also lifts a block.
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
