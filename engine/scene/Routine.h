#pragma once

#include <coroutine>
#include <exception>
#include <functional>
#include <memory>
#include <utility>
#include <variant>

namespace engine {

struct RoutineTask;

/// How long a routine waits: `co_await Seconds(1);`
struct Pause {
  int Frames = 1;
  double Seconds = 0;
  /// Whether the routine continues at the end of the frame, after layout and drawing.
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

/// A pause, followed by a condition that is checked once per frame. A Wait has to be a named variable, like routines
/// and their handles: `auto wait = Until(isReady); co_await wait;`
struct Wait {
  Wait(Pause pause = {}, std::function<bool()> condition = {}) : For(pause), Condition(std::move(condition)) {}
  Pause For;
  std::function<bool()> Condition;
};

inline Wait Until(std::function<bool()> condition) {
  return {NextFrame(), std::move(condition)};
}

/// Refers to a started routine. An empty handle behaves like that of a finished routine.
class RoutineHandle {
public:
  RoutineHandle() = default;
  explicit RoutineHandle(std::weak_ptr<RoutineTask> task) : task(std::move(task)) {}

  bool IsRunning() const;
  /// Stops the routine. A routine that stops itself runs on to its next wait.
  void Stop();

private:
  friend class Routines;
  std::weak_ptr<RoutineTask> task;
};

/// A coroutine that runs over many frames. A routine begins when it is started or awaited by another routine. Take its
/// arguments by value, so that they live as long as the routine. Don't use a lambda with captures, which are destroyed
/// too early: write a member function, or pass the values as arguments.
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
  /// What the routine waits for: some time, a routine that begins now, or one that is already running.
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
  // Temporary objects can't be awaited: GCC 12 destroys lambdas within the expression of a co_await twice, with what
  // they have captured.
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

/// A routine that waits, and then calls the function.
Routine Later(Wait wait, std::function<void()> call);

}  // namespace engine
