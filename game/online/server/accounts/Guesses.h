#pragma once

#include <cstdint>
#include <map>
#include <optional>
#include <string>

namespace game::online {

/// Slows whoever guesses passwords, and then refuses him for a while. He alone notices: a few wrong passwords of one
/// person never keep others out, neither from his account nor at his address.
class Guesses {
public:
  /// How long this try waits, in milliseconds; nothing where it is refused.
  std::optional<int64_t> Try(const std::string& address, const std::string& account, int64_t now);
  void WasRight(const std::string& address, const std::string& account);
  void WasWrong(const std::string& address, const std::string& account, int64_t now);

private:
  struct Count {
    int Tries = 0;
    int64_t ForgottenAt = 0;
  };

  int countOf(const std::string& key, int64_t now) const;
  void add(const std::string& key, int64_t now);

  std::map<std::string, Count> counts;
  int64_t nextTidying = 0;
};

}  // namespace game::online
