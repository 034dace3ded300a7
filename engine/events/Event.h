#pragma once

#include <algorithm>
#include <functional>
#include <memory>
#include <type_traits>
#include <utility>
#include <vector>

namespace engine {

/// Keeps a handler subscribed for as long as the Subscription lives. The Subscription may outlive the event.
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

/// Calls its subscribers in the order in which they came. Handlers may subscribe, unsubscribe and clear during a call:
/// a new handler is called from the next time on, a removed one is not called any more.
template <typename Result, typename... Arguments>
class Event<Result(Arguments...)> {
public:
  using Handler = std::function<Result(Arguments...)>;

  Event() = default;
  Event(const Event&) = delete;
  Event& operator=(const Event&) = delete;

  [[nodiscard]] Subscription Subscribe(Handler handler) {
    // Makes a new list if a running call still iterates over the old one.
    if (entries.use_count() != 1) entries = std::make_shared<Entries>(entries ? *entries : Entries());
    std::erase_if(*entries, [](const auto& old) { return old.expired(); });
    auto entry = std::make_shared<Entry>(std::move(handler));
    entries->push_back(entry);
    return Subscription(std::move(entry));
  }

  /// Removes all subscribers.
  void Clear() {
    const auto left = std::exchange(entries, nullptr);
    if (!left) return;
    for (const auto& entry : *left) {
      if (const auto held = entry.lock()) held->Left = true;
    }
  }

  bool HasListeners() const {
    return entries && std::ranges::any_of(*entries, [](const auto& entry) { return !entry.expired(); });
  }

  /// Calls all subscribers and returns the result of the last one, or a default value where there is none.
  Result operator()(Arguments... arguments) const {
    const auto snapshot = entries;
    if (!snapshot) return Result();
    if constexpr (std::is_void_v<Result>) {
      for (const auto& entry : *snapshot) {
        if (const auto held = entry.lock(); held && !held->Left) held->Call(arguments...);
      }
    } else {
      Result result{};
      for (const auto& entry : *snapshot) {
        if (const auto held = entry.lock(); held && !held->Left) result = held->Call(arguments...);
      }
      return result;
    }
  }

private:
  struct Entry {
    explicit Entry(Handler call) : Call(std::move(call)) {}
    Handler Call;
    bool Left = false;
  };

  using Entries = std::vector<std::weak_ptr<Entry>>;

  /// The subscribed handlers; null before the first subscription.
  std::shared_ptr<Entries> entries;
};

}  // namespace engine
