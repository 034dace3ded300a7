#pragma once

#include <optional>
#include <string>

namespace engine {

/// One end of a connection on which whole messages travel, in their order.
class Line {
public:
  /// An unproven line was closed because the server couldn't prove that it is the wanted one.
  enum class State { Opening, Open, Closed, Unproven };

  /// Closes it.
  virtual ~Line() = default;

  virtual State GetState() const = 0;
  /// Takes a message along as soon as the line is open. A closed line drops it.
  virtual void Send(std::string message) = 0;
  /// The next message that has arrived. A closed line still gives what came before its end.
  virtual std::optional<std::string> Receive() = 0;
};

}  // namespace engine
