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
    std::erase_if(entries, [](const auto& old) { return old.expired(); });
    auto entry = std::make_shared<Entry>(std::move(handler));
    entries.push_back(entry);
    return Subscription(std::move(entry));
  }

  /// Nobody is subscribed any more.
  void Clear() {
    for (const auto& entry : std::exchange(entries, {})) {
      if (const auto held = entry.lock()) held->Left = true;
    }
  }

  bool HasListeners() const {
    for (const auto& entry : entries) {
      if (!entry.expired()) return true;
    }
    return false;
  }

  /// Answers what the last subscriber answers.
  Result operator()(Arguments... arguments) const {
    const auto snapshot = entries;
    if constexpr (std::is_void_v<Result>) {
      for (const auto& entry : snapshot) {
        if (const auto held = entry.lock(); held && !held->Left) held->Call(arguments...);
      }
    } else {
      Result result{};
      for (const auto& entry : snapshot) {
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

  std::vector<std::weak_ptr<Entry>> entries;
};

}  // namespace engine
