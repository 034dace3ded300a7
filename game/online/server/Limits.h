#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "game/online/server/Surroundings.h"

namespace game::online {

/// What people may do so many times at once. Each time is forgotten after a while, one after the other.
struct Limit {
  std::string_view What;
  int64_t AtOnce;
  int64_t Each;
};

namespace limits {

inline constexpr int64_t Second = 1'000;
inline constexpr int64_t Minute = 60 * Second;

/// Passwords: of one person for one account; from one network, and for one account, by those whom nobody knows there.
inline constexpr Limit Guesses = {"guesses", 10, 90 * Second};
inline constexpr Limit GuessesOfNetwork = {"guesses of a network", 300, 9 * Second};
inline constexpr Limit GuessesOfAccount = {"guesses of an account", 60, 15 * Second};
/// A whole school signs up in one lesson.
inline constexpr Limit SignUps = {"sign-ups of a network", 300, 30 * Second};
inline constexpr Limit LostPasswords = {"lost passwords of a network", 30, Minute};
inline constexpr Limit LockedRooms = {"rooms with a password", 10, 90 * Second};
/// An address names a player to whoever knows it.
inline constexpr Limit SearchesByEmail = {"searches by e-mail", 10, 10 * Minute};
inline constexpr Limit SearchesOfNetwork = {"searches of a network", 100, Minute};
inline constexpr Limit Invitations = {"invitations", 20, Minute};
/// That one guest gets, whoever sends them. Beyond that, only friends can invite him.
inline constexpr Limit InvitationsOfGuest = {"invitations of a guest", 10, 10 * Minute};
inline constexpr Limit Reports = {"reports", 10, 10 * Minute};
inline constexpr Limit ReportsOfNetwork = {"reports of a network", 30, 10 * Minute};
/// Lines of the log about one network: nobody hides in them what others do.
inline constexpr Limit Warnings = {"warnings", 20, Minute};
inline constexpr Limit ChatLines = {"lines of the chat", 10, Second};
/// Where everybody hears them. Accounts cost nothing.
inline constexpr Limit ChatLinesOfNetwork = {"lines of a network", 30, Second};

}  // namespace limits

/// Counts what people do, however many connections they have. Only what they do themselves makes them wait, and they
/// wait no longer for asking again.
class Limits {
public:
  struct Use {
    Limit What;
    std::string Who;
  };

  explicit Limits(Surroundings& surroundings) : surroundings(surroundings), secret(surroundings.RandomBytes(16)) {}

  /// Once more. False where it is too much, which doesn't count.
  [[nodiscard]] bool Take(const Limit& what, const std::string& who) { return Take({{what, who}}); }
  /// All of them, or none.
  [[nodiscard]] bool Take(const std::vector<Use>& uses);
  /// It was none.
  void GiveBack(const std::vector<Use>& uses);
  /// How many times aren't forgotten yet.
  int64_t CountOf(const Use& use) const;

private:
  uint64_t keyOf(const Use& use) const;
  /// Whoever has done least is forgotten first.
  void makeRoom(int64_t now);

  Surroundings& surroundings;
  /// Nobody finds out who is counted with whom.
  std::string secret;
  /// When everything is forgotten. Always of the same size, whatever people call themselves.
  std::unordered_map<uint64_t, int64_t> forgottenAt;
};

}  // namespace game::online
