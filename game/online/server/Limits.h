#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "game/online/server/Surroundings.h"

namespace game::online {

/// A rate limit: something is allowed `AtOnce` times in a row, and after that once in `Each` milliseconds. For this,
/// one use is forgotten every `Each` milliseconds.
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
/// Mails to the accounts of a network: new passwords that somebody in the network requests, and "It's your turn". They
/// are limited because an account may have the address of somebody who doesn't play.
inline constexpr Limit LostPasswords = {"lost passwords of a network", 30, 10 * Minute};
inline constexpr Limit CallsOfNetwork = {"calls to the users of a network", 300, 5 * Minute};
/// New rooms, each of which can take a megabyte of the disk. The limit of an account is lower than that of its network,
/// so that no account uses up the network's share.
inline constexpr Limit RoomsOfAccount = {"rooms of an account", 100, 10 * Minute};
inline constexpr Limit RoomsOfNetwork = {"rooms of a network", 1'000, Minute};
inline constexpr Limit LockedRooms = {"rooms with a password", 10, 90 * Second};
/// Searches for a player by his e-mail address. The limit is low, because the result tells whose address it is.
inline constexpr Limit SearchesByEmail = {"searches by e-mail", 10, 10 * Minute};
inline constexpr Limit SearchesOfNetwork = {"searches of a network", 100, Minute};
inline constexpr Limit Invitations = {"invitations", 20, Minute};
/// Invitations that one guest gets, from all users together. Beyond the limit, only friends can invite him.
inline constexpr Limit InvitationsOfGuest = {"invitations of a guest", 10, 10 * Minute};
inline constexpr Limit Reports = {"reports", 10, 10 * Minute};
inline constexpr Limit ReportsOfNetwork = {"reports of a network", 30, 10 * Minute};
/// Lines of the log about one network, so that it can't fill the log and hide others there.
inline constexpr Limit Warnings = {"warnings", 20, Minute};
inline constexpr Limit ChatLines = {"lines of the chat", 10, Second};
/// Lines in the global chat, from all accounts of a network together: anybody can have many accounts.
inline constexpr Limit ChatLinesOfNetwork = {"lines of a network", 30, Second};

}  // namespace limits

/// Counts uses of limits, by user or network instead of by connection. A refused use isn't counted, so that trying
/// again doesn't prolong the wait.
class Limits {
public:
  struct Use {
    Limit What;
    std::string Who;
  };

  explicit Limits(Surroundings& surroundings) : surroundings(surroundings), secret(surroundings.RandomBytes(16)) {}

  /// Counts one use. Returns false, and counts nothing, if the limit is reached.
  [[nodiscard]] bool Take(const Limit& what, const std::string& who) { return Take({{what, who}}); }
  /// Counts several uses, or none of them if one limit is reached.
  [[nodiscard]] bool Take(const std::vector<Use>& uses);
  /// Takes back uses that turn out not to count, as the try of a right password.
  void GiveBack(const std::vector<Use>& uses);
  /// Returns how many uses aren't forgotten yet.
  int64_t CountOf(const Use& use) const;

private:
  uint64_t keyOf(const Use& use) const;
  /// Removes the half of the entries that would be forgotten first.
  void makeRoom(int64_t now);

  Surroundings& surroundings;
  /// Random bytes that are part of each key. So nobody can find a name that shares the entry of another one.
  std::string secret;
  /// When all uses of one limit by one user or network are forgotten, by the steady clock. The keys are hashes: they
  /// take the same memory however long names are.
  std::unordered_map<uint64_t, int64_t> forgottenAt;
};

}  // namespace game::online
