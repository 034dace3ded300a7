#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/events/Event.h"
#include "game/foundation/AbusiveBehaviour.h"

namespace game {

/// Another user. His name is fit to be shown.
struct Person {
  std::string Id = {};
  std::string DisplayName = {};
  bool IsOnline = false;
  bool IsFriend = false;
  bool IsBlocked = false;
  /// Milliseconds since 1970, UTC; 0 where nobody knows.
  int64_t LastLogin = 0;

  friend bool operator==(const Person&, const Person&) = default;
};

/// Whom the fields that aren't empty name together.
struct PersonQuery {
  std::string Email = {};
  std::string Username = {};
  std::string DisplayName = {};

  friend bool operator==(const PersonQuery&, const PersonQuery&) = default;
};

/// Tells whoever runs the server how somebody behaves.
struct PlayerReport {
  std::string UserId = {};
  AbusiveBehaviour Causes = AbusiveBehaviour::Invalid;
  std::string Message = {};
};

class IPeople {
public:
  virtual ~IPeople() = default;

  virtual std::vector<Person> Friends() const = 0;
  /// Who was online last, the newest first.
  virtual std::vector<Person> LastSeen() const = 0;
  virtual bool IsOnline(const std::string& userId) const = 0;
  virtual bool IsFriend(const std::string& userId) const = 0;
  virtual bool IsBlocked(const std::string& userId) const = 0;

  /// Ends in OnFound or OnSearchFailed. Whoever doesn't want to know any more passes over the answer.
  virtual bool Find(const PersonQuery& who) = 0;
  /// Ends in OnDescribed, maybe within this call.
  virtual bool Describe(const std::string& userId) = 0;
  virtual bool AddFriend(const std::string& userId) = 0;
  virtual bool RemoveFriend(const std::string& userId) = 0;
  /// Nobody hears any more what the other one says.
  virtual bool Block(const std::string& userId) = 0;
  virtual bool Unblock(const std::string& userId) = 0;

  virtual bool Report(const PlayerReport& report) = 0;

  engine::Event<void()> OnFriendsChanged;
  engine::Event<void()> OnLastSeenChanged;
  /// Nobody, where there is no such user.
  engine::Event<void(const PersonQuery& who, const std::optional<Person>& person)> OnFound;
  /// The server didn't look. There may be such a user.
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
