#pragma once

#include <string>

namespace game::online {

/// Hashed with argon2id: each takes some hundredths of a second.
struct Passwords {
  static std::string Hash(std::string password);
  /// An empty hash fits no password, and takes as long as any other.
  static bool Fits(const std::string& password, const std::string& hash);
};

}  // namespace game::online
