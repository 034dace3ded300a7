#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "game/online/server/Surroundings.h"

namespace game::online {

/// A rate limit: an action is allowed `AtOnce` times in a row, and after that once in `Each` milliseconds. This works
/// because one of the counted uses is forgotten every `Each` milliseconds.
struct Limit {
  std::string_view What;
  int64_t AtOnce;
  int64_t Each;
};

namespace limits {

inline constexpr int64_t Second = 1'000;
inline constexpr int64_t Minute = 60 * Second;

/// Tries of passwords: for one account from one network or known device; for all accounts from one network; and for one
/// account from all networks. The last two don't count tries from devices that the account's user has signed in from.
inline constexpr Limit Guesses = {"guesses", 10, 90 * Second};
inline constexpr Limit GuessesOfNetwork = {"guesses of a network", 300, 9 * Second};
inline constexpr Limit GuessesOfAccount = {"guesses of an account", 60, 15 * Second};
/// New accounts. The limit is high enough for a whole school that signs up in one lesson.
inline constexpr Limit SignUps = {"sign-ups of a network", 300, 30 * Second};
/// Mails to users, for each network: new passwords that somebody in the network has requested, and "It's your turn" to
/// players of the network. Such mails are limited because anybody can sign up with the e-mail address of somebody who
/// doesn't play.
inline constexpr Limit LostPasswords = {"lost passwords of a network", 30, 10 * Minute};
inline constexpr Limit CallsOfNetwork = {"calls to the users of a network", 300, 5 * Minute};
/// New rooms, each of which can take a megabyte of the disk. The limit of an account is lower than that of its network,
/// so that no account uses up the network's share.
inline constexpr Limit RoomsOfAccount = {"rooms of an account", 100, 10 * Minute};
inline constexpr Limit RoomsOfNetwork = {"rooms of a network", 1'000, Minute};
inline constexpr Limit LockedRooms = {"rooms with a password", 10, 90 * Second};
/// Searches for a player by his e-mail address, of one user and of one network. The limits are low, because the result
/// tells whose address it is.
inline constexpr Limit SearchesByEmail = {"searches by e-mail", 10, 10 * Minute};
inline constexpr Limit SearchesOfNetwork = {"searches of a network", 100, Minute};
inline constexpr Limit Invitations = {"invitations", 20, Minute};
/// Invitations that one guest gets, from all users together. Beyond the limit, only friends can invite him.
inline constexpr Limit InvitationsOfGuest = {"invitations of a guest", 10, 10 * Minute};
inline constexpr Limit Reports = {"reports", 10, 10 * Minute};
inline constexpr Limit ReportsOfNetwork = {"reports of a network", 30, 10 * Minute};
/// Lines in the server's log about the clients of one network. Without this limit, a network could fill the log and
/// hide the lines about others.
inline constexpr Limit Warnings = {"warnings", 20, Minute};
inline constexpr Limit ChatLines = {"lines of the chat", 10, Second};
/// Lines in the global chat, from all accounts of a network together: anybody can have many accounts.
inline constexpr Limit ChatLinesOfNetwork = {"lines of a network", 30, Second};
/// Changes of rooms that are no moves.
inline constexpr Limit RoomChanges = {"changes of rooms", 100, Second / 20};

}  // namespace limits

/// Enforces the rate limits. Uses are counted for each user or network, and not for each connection. A refused use
/// isn't counted, so that trying again doesn't prolong the wait.
class Limits {
public:
  struct Use {
    Limit What;
    std::string Who;
  };

  explicit Limits(Surroundings& surroundings) : surroundings(surroundings), secret(surroundings.RandomBytes(16)) {}

  /// Counts one use. Returns false, and counts nothing, if the limit is reached.
  [[nodiscard]] bool Take(const Limit& what, const std::string& who) { return Take({{what, who}}); }
  /// Counts several uses. Returns false, and counts none of them, if the limit of any of them is reached.
  [[nodiscard]] bool Take(const std::vector<Use>& uses);
  /// Takes back uses that Take has counted but that shouldn't count, such as the try of a right password.
  void GiveBack(const std::vector<Use>& uses);
  /// Returns how many earlier uses of this limit by this user or network still count.
  int64_t CountOf(const Use& use) const;

private:
  uint64_t keyOf(const Use& use) const;
  /// Removes half of the entries in `forgottenAt`: those that would be forgotten first.
  void makeRoom(int64_t now);

  Surroundings& surroundings;
  /// Random bytes that are hashed into each key of `forgottenAt`. Without them, an attacker could look for a name with
  /// the same key as that of another user, and use up that user's limits.
  std::string secret;
  /// The time at which all uses of one limit by one user or network will be forgotten, in milliseconds of
  /// Surroundings::SteadyNow. The keys are hashes of the limit and the user or network, so that long names take no more
  /// memory than short ones.
  std::unordered_map<uint64_t, int64_t> forgottenAt;
};

}  // namespace game::online
