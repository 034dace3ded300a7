#pragma once

#include <cstdint>
#include <map>
#include <optional>
#include <string>

namespace game::online {

/// Who asks for a password to be hashed, for which account.
struct Guess {
  std::string Address;
  std::string Account;
  /// Its owner has signed in from there before.
  bool IsAtHome = false;
};

/// Slows whoever guesses passwords, and then refuses him for a while. He alone notices: a few wrong passwords of one
/// person never keep others out at his address, and no number of them keeps out an owner who is at home.
class Guesses {
public:
  /// How long this try waits, in milliseconds; nothing where it is refused.
  std::optional<int64_t> Try(const Guess& guess, int64_t now);
  void WasRight(const Guess& guess);

private:
  struct Count {
    int Tries = 0;
    int64_t ForgottenAt = 0;
  };

  int countOf(const std::string& key, int64_t now) const;
  void add(const std::string& key, int64_t now);
  void takeBack(const std::string& key);

  std::map<std::string, Count> counts;
  int64_t nextTidying = 0;
};

}  // namespace game::online
