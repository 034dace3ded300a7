#pragma once

#include <optional>
#include <string>

namespace engine {

/// One end of a connection that carries whole messages in order.
class Line {
public:
  /// The state of the connection. Unproven means that the connection was closed because the server's certificate isn't
  /// the expected one.
  enum class State { Opening, Open, Closed, Unproven };

  /// Closes the connection.
  virtual ~Line() = default;

  virtual State GetState() const = 0;
  /// Sends a message, as soon as the connection is open. Does nothing if the connection is closed.
  virtual void Send(std::string message) = 0;
  /// Returns the next received message, or nothing if there is none. Messages that came before the connection was
  /// closed can still be received.
  virtual std::optional<std::string> Receive() = 0;
};

}  // namespace engine
