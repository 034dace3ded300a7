#pragma once

#include <condition_variable>
#include <deque>
#include <functional>
#include <mutex>
#include <thread>
#include <vector>

namespace game::online {

/// A pool of threads for long tasks. The tasks are started in the order in which they were added.
class Workers {
public:
  explicit Workers(int threads);
  /// Waits for the tasks that are running, and drops those that haven't started.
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
