#pragma once

#include <functional>
#include <memory>
#include <utility>

#include "engine/storage/Alone.h"
#include "game/online/protocol/Messages.h"

namespace game::online {

/// The disk is full, or the like.
inline Error Unavailable() {
  return {1, "The server can't do that at the moment.", {}};
}

/// Answers one request, once, now or later. Where everybody who could answer has given up, the request is refused.
template <typename T>
class Reply {
public:
  /// The answer is null after an error.
  using Handler = std::function<void(const T* answer, const Error& error)>;

  explicit Reply(Handler handler) : asked(std::make_shared<Asked>(std::move(handler))) {}

  void operator()(const T& answer = {}) const { asked->Answer(&answer, {}); }
  void Refuse(Error error) const { asked->Answer(nullptr, error); }
  template <typename Code>
  void Refuse(Code code, std::string message) const {
    Refuse(Error{static_cast<int32_t>(code), std::move(message), {}});
  }

private:
  struct Asked {
    explicit Asked(Handler handler) : handler(std::move(handler)) {}
    ~Asked() {
      engine::DoAlone("an answer", [this] { Answer(nullptr, Unavailable()); });
    }
    Asked(const Asked&) = delete;
    Asked& operator=(const Asked&) = delete;

    void Answer(const T* answer, const Error& error) {
      if (const auto answered = std::exchange(handler, {})) answered(answer, error);
    }

  private:
    Handler handler;
  };

  std::shared_ptr<Asked> asked;
};

}  // namespace game::online
