#pragma once

#include <functional>
#include <memory>
#include <utility>

#include "engine/storage/Alone.h"
#include "game/online/protocol/Messages.h"

namespace game::online {

/// The error for a request that failed at the server, for example because its disk is full.
inline Error Unavailable() {
  return {1, "The server can't do that at the moment.", {}};
}

/// Answers one request, now or later: `reply(answer)`, or `reply.Refuse(1, "Why")`. Only the first answer counts.
/// Handlers may copy the reply. If the last copy is destroyed without an answer, the request is refused as Unavailable.
template <typename T>
class Reply {
public:
  /// Called with the answer, or with null and the error.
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
