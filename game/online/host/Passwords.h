#pragma once

#include <string>

#include "game/online/host/Workers.h"

namespace game::online {

/// Hashes passwords with argon2id on threads of its own: each takes some hundredths of a second.
class Passwords {
public:
  /// What still waits at its end is dropped.
  explicit Passwords(int threads) : workers(threads) {}

  // The handlers are called on those threads.
  void Hash(std::string password, std::function<void(std::string hash)> handler);
  // At once, on this thread.
  static std::string HashNow(const std::string& password);
  static bool FitsNow(const std::string& password, const std::string& hash);

  /// An empty hash fits no password, and takes as long as any other.
  void Check(std::string password, std::string hash, std::function<void(bool right)> handler);

private:
  Workers workers;
};

}  // namespace game::online
