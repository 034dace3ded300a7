#pragma once

#include <functional>

#include "game/online/protocol/Messages.h"

namespace game::online {

/// Answers one request, once, now or later.
template <typename T>
class Reply {
public:
  /// The answer is null after an error.
  using Handler = std::function<void(const T* answer, const Error& error)>;

  explicit Reply(Handler handler) : handler(std::move(handler)) {}

  void operator()(const T& answer = {}) const { handler(&answer, {}); }
  void Refuse(Error error) const { handler(nullptr, error); }
  template <typename Code>
  void Refuse(Code code, std::string message) const {
    Refuse(Error{static_cast<int32_t>(code), std::move(message), {}});
  }

private:
  Handler handler;
};

}  // namespace game::online
