#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/events/Event.h"
#include "game/foundation/AbusiveBehaviour.h"

namespace game {

/// Another user. His name has passed the profanity filter.
struct Person {
  std::string Id = {};
  std::string DisplayName = {};
  bool IsOnline = false;
  bool IsFriend = false;
  bool IsBlocked = false;
  /// When the user signed in last, in milliseconds since 1970, UTC; 0 if unknown.
  int64_t LastLogin = 0;

  friend bool operator==(const Person&, const Person&) = default;
};

/// Identifies a user. All fields that aren't empty have to match.
struct PersonQuery {
  std::string Email = {};
  std::string Username = {};
  std::string DisplayName = {};

  friend bool operator==(const PersonQuery&, const PersonQuery&) = default;
};

/// A report about a user's misconduct, for the operator of the server.
struct PlayerReport {
  std::string UserId = {};
  AbusiveBehaviour Causes = AbusiveBehaviour::Invalid;
  std::string Message = {};
};

class IPeople {
public:
  virtual ~IPeople() = default;

  virtual std::vector<Person> Friends() const = 0;
  /// The users who were online last, the latest first.
  virtual std::vector<Person> LastSeen() const = 0;
  virtual bool IsOnline(const std::string& userId) const = 0;
  virtual bool IsFriend(const std::string& userId) const = 0;
  virtual bool IsBlocked(const std::string& userId) const = 0;

  /// Searches for a user. Ends in OnFound or OnSearchFailed. A search can't be cancelled, but its result can be
  /// ignored.
  virtual bool Find(const PersonQuery& who) = 0;
  /// Requests what is known of a user. Ends in OnDescribed, which may be raised within this call.
  virtual bool Describe(const std::string& userId) = 0;
  virtual bool AddFriend(const std::string& userId) = 0;
  virtual bool RemoveFriend(const std::string& userId) = 0;
  /// Blocks a user, so that his chat lines are no longer shown here.
  virtual bool Block(const std::string& userId) = 0;
  virtual bool Unblock(const std::string& userId) = 0;

  virtual bool Report(const PlayerReport& report) = 0;

  engine::Event<void()> OnFriendsChanged;
  engine::Event<void()> OnLastSeenChanged;
  /// `person` is nullopt if there is no such user.
  engine::Event<void(const PersonQuery& who, const std::optional<Person>& person)> OnFound;
  /// The search has failed, for example because the connection was lost. There may be such a user.
  engine::Event<void(const PersonQuery& who, const std::string& message)> OnSearchFailed;
  engine::Event<void(const Person& person)> OnDescribed;
  using Result = engine::Event<void(const std::string& userId, bool success, const std::string& message)>;
  Result OnFriendAdded;
  Result OnFriendRemoved;
  Result OnBlocked;
  Result OnUnblocked;
  Result OnReported;
};

}  // namespace game
