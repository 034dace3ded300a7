#pragma once

#include <coroutine>
#include <exception>
#include <memory>
#include <optional>
#include <type_traits>
#include <utility>

namespace game::online::systems {

struct Unit {};

/// The answering end of a Task: gives the task a value or an error, once. If the Completion is destroyed without an
/// answer, the waiting coroutine is destroyed, too, without an exception. So a Completion must belong to the code that
/// will answer, never to the waiting task.
template <typename T = Unit>
class Completion {
public:
  struct Outcome {
    std::optional<T> Value;
    std::exception_ptr Failure;
    std::coroutine_handle<> Waiting;

    bool IsThere() const { return Value || Failure; }
  };

  Completion() : outcome(std::make_shared<Outcome>()) {}
  Completion(const Completion&) = delete;
  Completion& operator=(const Completion&) = delete;
  ~Completion() {
    if (outcome->Waiting) std::exchange(outcome->Waiting, {}).destroy();
  }

  void Answer(T value = {}) {
    outcome->Value = std::move(value);
    Deliver();
  }
  void Fail(std::exception_ptr failure) {
    outcome->Failure = std::move(failure);
    Deliver();
  }
  /// Resumes the waiting coroutine, if there is one.
  void Deliver() {
    if (outcome->Waiting) std::exchange(outcome->Waiting, {}).resume();
  }

  const std::shared_ptr<Outcome>& GetOutcome() const { return outcome; }

private:
  std::shared_ptr<Outcome> outcome;
};

/// A coroutine that waits for answers, mostly of the server. A task runs at once up to its first `co_await`, and goes
/// on when the answer is there: on the main thread, where all of this layer runs.
///
///     Task<> LobbySystem_core::leaveRoom(std::string roomId) {
///       co_await socket.LeaveMatch(roomId);
///       OnRoomLeft(roomId);
///     }
///
/// A task needn't be awaited. If it fails, the awaiting coroutine gets the exception. Pass arguments by value, because
/// what they refer to may be gone after a wait. Don't make a task of a lambda with captures. GCC 12 destroys some
/// objects twice: write no lambda and no record in braces within the expression of a co_await, and no co_await within a
/// `?:`.
template <typename T = void>
class Task {
  using Stored = std::conditional_t<std::is_void_v<T>, Unit, T>;

  struct Returning {
    Completion<Stored> Done;

    Task get_return_object() { return Task(Done); }
    std::suspend_never initial_suspend() noexcept { return {}; }
    std::suspend_never final_suspend() noexcept {
      Done.Deliver();
      return {};
    }
    void unhandled_exception() { Done.GetOutcome()->Failure = std::current_exception(); }
  };
  struct ReturningValue : Returning {
    void return_value(Stored value) { this->Done.GetOutcome()->Value = std::move(value); }
  };
  struct ReturningNothing : Returning {
    void return_void() { this->Done.GetOutcome()->Value.emplace(); }
  };

public:
  using promise_type = std::conditional_t<std::is_void_v<T>, ReturningNothing, ReturningValue>;

  explicit Task(const Completion<Stored>& completion) : outcome(completion.GetOutcome()) {}

  bool await_ready() const { return outcome->IsThere(); }
  void await_suspend(std::coroutine_handle<> waiting) { outcome->Waiting = waiting; }
  T await_resume() {
    if (outcome->Failure) std::rethrow_exception(outcome->Failure);
    if constexpr (!std::is_void_v<T>) return std::move(*outcome->Value);
  }

private:
  std::shared_ptr<typename Completion<Stored>::Outcome> outcome;
};

}  // namespace game::online::systems
