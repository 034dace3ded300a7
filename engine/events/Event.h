#pragma once

#include <algorithm>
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

/// Calls its subscribers in the order in which they came. Handlers may subscribe, leave and clear during a call: who
/// comes waits for the next one, who has left is not called any more.
template <typename Result, typename... Arguments>
class Event<Result(Arguments...)> {
public:
  using Handler = std::function<Result(Arguments...)>;

  Event() = default;
  Event(const Event&) = delete;
  Event& operator=(const Event&) = delete;

  [[nodiscard]] Subscription Subscribe(Handler handler) {
    // A call that runs keeps the list that it began with.
    if (entries.use_count() != 1) entries = std::make_shared<Entries>(entries ? *entries : Entries());
    std::erase_if(*entries, [](const auto& old) { return old.expired(); });
    auto entry = std::make_shared<Entry>(std::move(handler));
    entries->push_back(entry);
    return Subscription(std::move(entry));
  }

  /// Nobody is subscribed any more.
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

  /// Answers what the last subscriber answers.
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

  /// None before the first subscription.
  std::shared_ptr<Entries> entries;
};

}  // namespace engine
