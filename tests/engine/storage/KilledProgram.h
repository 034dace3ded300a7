#pragma once

#include <signal.h>
#include <sys/mman.h>
#include <sys/wait.h>
#include <unistd.h>

#include <atomic>
#include <new>

namespace engine {

/// A value in memory that the test shares with the processes that it kills.
template <typename T>
class SharedWithPrograms {
public:
  SharedWithPrograms()
      : value(new (mmap(nullptr, sizeof(T), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0)) T()) {}
  ~SharedWithPrograms() { munmap(value, sizeof(T)); }
  SharedWithPrograms(const SharedWithPrograms&) = delete;
  SharedWithPrograms& operator=(const SharedWithPrograms&) = delete;

  T& operator*() const { return *value; }

private:
  T* const value;
};

/// Runs `work` in a process of its own, and kills this process `moment` microseconds after the step with the number
/// `awaitedSteps`. `work` never ends, and counts its steps in its argument. The test waits for the step first, because
/// a busy machine may need long until then.
template <typename Work>
void KillAtWork(Work work, int awaitedSteps, unsigned moment) {
  const SharedWithPrograms<std::atomic<int>> begun;
  const SharedWithPrograms<std::atomic<int>> steps;
  const auto program = fork();
  if (program == 0) {
    *begun = 1;
    work(*steps);
    _exit(1);
  }
  while (*begun == 0 || *steps < awaitedSteps) usleep(100);
  usleep(moment);
  kill(program, SIGKILL);
  waitpid(program, nullptr, 0);
}

}  // namespace engine
