#pragma once

#include <functional>
#include <memory>
#include <type_traits>
#include <utility>
#include <vector>

namespace engine {

/// Keeps a handler subscribed while it lives. It may outlive the event.
class Subscription {
public:
  Subscription() = default;
  explicit Subscription(std::shared_ptr<const void> handler) : handler(std::move(handler)) {}
  Subscription(Subscription&&) = default;
  Subscription& operator=(Subscription&&) = default;

private:
  std::shared_ptr<const void> handler;
};

template <typename Signature>
class Event;

/// Calls its subscribers in the order in which they came. Handlers may subscribe and leave during a call: who comes
/// waits for the next one, who has left is not called any more.
template <typename Result, typename... Arguments>
class Event<Result(Arguments...)> {
public:
  using Handler = std::function<Result(Arguments...)>;

  [[nodiscard]] Subscription Subscribe(Handler handler) {
    std::erase_if(handlers, [](const auto& old) { return old.expired(); });
    auto held = std::make_shared<const Handler>(std::move(handler));
    handlers.push_back(held);
    return Subscription(std::move(held));
  }

  /// Nobody is subscribed any more.
  void Clear() { handlers.clear(); }

  bool HasListeners() const {
    for (const auto& handler : handlers) {
      if (!handler.expired()) return true;
    }
    return false;
  }

  /// Answers what the last subscriber answers.
  Result operator()(Arguments... arguments) const {
    const auto snapshot = handlers;
    if constexpr (std::is_void_v<Result>) {
      for (const auto& handler : snapshot) {
        if (const auto held = handler.lock()) (*held)(arguments...);
      }
    } else {
      Result result{};
      for (const auto& handler : snapshot) {
        if (const auto held = handler.lock()) result = (*held)(arguments...);
      }
      return result;
    }
  }

private:
  std::vector<std::weak_ptr<const Handler>> handlers;
};

}  // namespace engine
