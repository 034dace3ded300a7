#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>

namespace game::online {

/// Identifies a connection. An id isn't used again while the server runs.
using ConnectionId = int64_t;

struct Mail {
  std::string To;
  std::string Subject;
  std::string Text;
  /// Whether the receiver has asked for this mail. Such mails are sent first.
  bool IsAskedFor = false;
};

/// What the server needs from outside: clocks, random bytes, mails, connections, and threads for long tasks. Tests pass
/// in their own.
class Surroundings {
public:
  virtual ~Surroundings() = default;

  /// The date, in milliseconds since 1970. It jumps when somebody sets the machine's clock.
  virtual int64_t Now() = 0;
  /// A steady clock in milliseconds, for durations and deadlines. Unlike the date, it never jumps. Its values mean
  /// nothing to another server or after a restart.
  virtual int64_t SteadyNow() = 0;
  /// Returns `count` random bytes that are fit for secrets.
  virtual std::string RandomBytes(size_t count) = 0;

  /// Hash a password, and check one against a hash, on other threads. The handlers run on the server's thread.
  virtual void HashPassword(std::string password, std::function<void(std::string hash)> handler) = 0;
  virtual void CheckPassword(std::string password, std::string hash, std::function<void(bool right)> handler) = 0;

  /// Runs a long computation on one of ComputeThreads other threads, and then the handler with its result on the
  /// server's thread.
  static constexpr int ComputeThreads = 2;
  virtual void Compute(std::function<bool()> task, std::function<void(bool result)> handler) = 0;

  /// The address of the page with the privacy policy; empty if there is none.
  virtual std::string PrivacyPolicy() = 0;
  /// The words that clients replace by stars in texts of players; empty if the operator has named none.
  virtual std::string OffensiveWords() = 0;
  /// Whether a mail server is set up.
  virtual bool SendsMail() = 0;
  /// Queues a mail, which is sent later.
  virtual void SendMail(Mail mail) = 0;

  /// Keeps the connection open, because the client has signed in. If `sendsGames` is true, the client may also send
  /// messages that are as long as a whole saved game.
  virtual void Admit(ConnectionId connection, bool sendsGames) = 0;
  /// Sends a message. All messages to one connection arrive in the order in which they were sent.
  virtual void Send(ConnectionId connection, std::shared_ptr<const std::string> message) = 0;
  /// Closes the connection after sending everything that waits.
  virtual void Close(ConnectionId connection) = 0;
};

}  // namespace game::online
