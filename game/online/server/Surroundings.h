#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>

namespace game::online {

/// Names one connection for as long as the server runs.
using ConnectionId = int64_t;

struct Mail {
  std::string To;
  std::string Subject;
  std::string Text;
  /// It goes before all others.
  bool IsAskedFor = false;
};

/// What the server gets from outside. It has no clock, no chance and no sockets of its own.
class Surroundings {
public:
  virtual ~Surroundings() = default;

  /// Milliseconds since 1970, to date things. Somebody may set this clock to any other time.
  virtual int64_t Now() = 0;
  /// Milliseconds that only ever grow, by as much as time has passed: what lasts or is due is measured by them. They
  /// mean nothing to another server, nor after a restart.
  virtual int64_t SteadyNow() = 0;
  /// So many bytes that nobody can guess.
  virtual std::string RandomBytes(size_t count) = 0;

  /// Both take their time on other threads. The handlers run on the server's thread.
  virtual void HashPassword(std::string password, std::function<void(std::string hash)> handler) = 0;
  virtual void CheckPassword(std::string password, std::string hash, std::function<void(bool right)> handler) = 0;

  /// The same for any question that takes longer than a decision may. So many are answered at once.
  static constexpr int JudgeThreads = 2;
  virtual void Judge(std::function<bool()> question, std::function<void(bool answer)> handler) = 0;

  /// The page with the privacy policy; empty without one.
  virtual std::string PrivacyPolicy() = 0;
  /// Whether anybody has said through whom mails go.
  virtual bool SendsMail() = 0;
  /// Some time later.
  virtual void SendMail(Mail mail) = 0;

  /// He has signed in, and may stay. Few may also send whole games.
  virtual void Admit(ConnectionId connection, bool sendsGames) = 0;
  /// Messages to one connection arrive in their order.
  virtual void Send(ConnectionId connection, std::shared_ptr<const std::string> message) = 0;
  /// What was sent before still arrives.
  virtual void Close(ConnectionId connection) = 0;
};

}  // namespace game::online
