#include "game/online/host/Workers.h"

#include "engine/storage/Alone.h"

namespace game::online {

Workers::Workers(int count) {
  for (int i = 0; i < count; ++i) threads.emplace_back([this] { work(); });
}

Workers::~Workers() {
  {
    const std::lock_guard lock(mutex);
    isStopping = true;
  }
  added.notify_all();
  for (auto& thread : threads) thread.join();
}

void Workers::Do(std::function<void()> job) {
  {
    const std::lock_guard lock(mutex);
    jobs.push_back(std::move(job));
  }
  added.notify_one();
}

void Workers::work() {
  while (true) {
    std::unique_lock lock(mutex);
    added.wait(lock, [this] { return isStopping || !jobs.empty(); });
    if (isStopping) return;
    const auto job = std::move(jobs.front());
    jobs.pop_front();
    lock.unlock();
    engine::DoAlone("a task", job);
  }
}

}  // namespace game::online
