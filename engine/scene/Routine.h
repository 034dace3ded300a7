#pragma once

#include <coroutine>
#include <exception>
#include <functional>
#include <memory>
#include <utility>
#include <variant>

namespace engine {

struct RoutineTask;

/// Some time that a routine lets pass: `co_await Seconds(1);`
struct Pause {
  int Frames = 1;
  double Seconds = 0;
  /// Goes on when the frame is laid out and drawn, not at its routines.
  bool AtEndOfFrame = false;
};

inline Pause NextFrame() {
  return {};
}
inline Pause EndOfFrame() {
  return {.Frames = 0, .AtEndOfFrame = true};
}
inline Pause Frames(int count) {
  return {.Frames = count};
}
inline Pause Seconds(double seconds) {
  return {.Seconds = seconds};
}

/// A pause, and a condition that is asked once per frame afterwards. It is awaited by name, as routines and their
/// handles are: `auto wait = Until(isReady); co_await wait;`
struct Wait {
  Wait(Pause pause = {}, std::function<bool()> condition = {}) : For(pause), Condition(std::move(condition)) {}
  Pause For;
  std::function<bool()> Condition;
};

inline Wait Until(std::function<bool()> condition) {
  return {NextFrame(), std::move(condition)};
}

/// A started routine, as others see it. An empty handle is that of a routine which is over.
class RoutineHandle {
public:
  RoutineHandle() = default;
  explicit RoutineHandle(std::weak_ptr<RoutineTask> task) : task(std::move(task)) {}

  bool IsRunning() const;
  /// A routine may stop itself: it then runs on to its next wait, and no further.
  void Stop();

private:
  friend class Routines;
  std::weak_ptr<RoutineTask> task;
};

/// A function that runs over many frames. It does nothing until it is started or awaited by another routine.
///
/// Its arguments live as long as it does when they are taken by value. A lambda that captures does not: write a member
/// function, or pass what it needs.
class [[nodiscard]] Routine {
public:
  struct promise_type;
  using Coroutine = std::coroutine_handle<promise_type>;

  explicit Routine(Coroutine coroutine) : coroutine(coroutine) {}
  Routine(Routine&& other) noexcept : coroutine(std::exchange(other.coroutine, {})) {}
  Routine& operator=(Routine&& other) noexcept {
    std::swap(coroutine, other.coroutine);
    return *this;
  }
  ~Routine() {
    if (coroutine) coroutine.destroy();
  }

private:
  friend class Routines;
  friend struct RoutineTask;
  Coroutine coroutine;
};

struct Routine::promise_type {
  /// What has to pass first: some time, a routine that is not started yet, or a running one.
  std::variant<Wait, Routine, RoutineHandle> Awaited;
  std::exception_ptr Failure;

  Routine get_return_object() { return Routine(Coroutine::from_promise(*this)); }
  std::suspend_always initial_suspend() noexcept { return {}; }
  std::suspend_always final_suspend() noexcept { return {}; }
  void return_void() {}
  void unhandled_exception() { Failure = std::current_exception(); }

  std::suspend_always await_transform(Pause pause) { return await(Wait(pause)); }
  std::suspend_always await_transform(const Wait& wait) { return await(wait); }
  std::suspend_always await_transform(const RoutineHandle& other) { return await(other); }
  std::suspend_always await_transform(Routine& inner) { return await(std::move(inner)); }
  // GCC 12 destroys lambdas within the expression of a co_await twice, with what they have captured.
  void await_transform(Wait&&) = delete;
  void await_transform(RoutineHandle&&) = delete;
  void await_transform(Routine&&) = delete;

private:
  template <typename T>
  std::suspend_always await(T&& awaited) {
    Awaited = std::forward<T>(awaited);
    return {};
  }
};

/// Waits, then calls.
Routine Later(Wait wait, std::function<void()> call);

}  // namespace engine
