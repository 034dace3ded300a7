#pragma once

#include <condition_variable>
#include <deque>
#include <functional>
#include <mutex>
#include <string>
#include <thread>
#include <vector>

namespace game::online {

/// Hashes passwords with argon2id on threads of its own: each takes some hundredths of a second.
class Passwords {
public:
  explicit Passwords(int threads);
  /// What still waits is dropped.
  ~Passwords();

  // The handlers are called on those threads.
  void Hash(std::string password, std::function<void(std::string hash)> handler);
  /// At once, on this thread.
  static std::string HashNow(const std::string& password);

  /// An empty hash fits no password, and takes as long as any other.
  void Check(std::string password, std::string hash, std::function<void(bool right)> handler);

private:
  void add(std::function<void()> job);
  void work();

  std::mutex mutex;
  std::condition_variable added;
  std::deque<std::function<void()>> jobs;
  bool isStopping = false;
  std::vector<std::thread> threads;
};

}  // namespace game::online
