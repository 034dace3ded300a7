#pragma once

#include <string>

namespace game::online {

/// Password hashes with argon2id. Each call takes some hundredths of a second.
struct Passwords {
  static std::string Hash(std::string password);
  /// Whether the password has this hash. An empty hash fits no password, and takes as long to check as any other.
  static bool Fits(const std::string& password, const std::string& hash);
};

}  // namespace game::online
