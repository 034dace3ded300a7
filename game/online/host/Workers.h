#pragma once

#include <condition_variable>
#include <deque>
#include <functional>
#include <mutex>
#include <thread>
#include <vector>

namespace game::online {

/// Threads that do what takes its time, in the order in which it comes.
class Workers {
public:
  explicit Workers(int threads);
  /// What still waits is dropped.
  ~Workers();

  void Do(std::function<void()> job);

private:
  void work();

  std::mutex mutex;
  std::condition_variable added;
  std::deque<std::function<void()>> jobs;
  bool isStopping = false;
  std::vector<std::thread> threads;
};

}  // namespace game::online
