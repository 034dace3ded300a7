#pragma once

#include <condition_variable>
#include <deque>
#include <filesystem>
#include <mutex>
#include <optional>
#include <thread>

#include "game/online/server/Surroundings.h"

namespace game::online {

/// Through whom mails go.
struct MailServer {
  /// smtps://HOST, or smtp://HOST:PORT.
  std::string Url;
  /// Empty where the server asks for none.
  std::string User;
  std::string Password;
  /// The address of the sender.
  std::string From;

  /// From the file mail.json; nothing without one. Throws std::runtime_error where it can't be understood.
  static std::optional<MailServer> Read(const std::filesystem::path& folder);
};

/// Sends mails on a thread of its own.
class Mailer {
public:
  explicit Mailer(MailServer through);
  /// What hasn't begun is dropped.
  ~Mailer();

  void Send(Mail mail);

private:
  void work();
  void deliver(const Mail& mail) const;

  MailServer through;
  std::mutex mutex;
  std::condition_variable added;
  std::deque<Mail> mails;
  bool isStopping = false;
  std::thread thread;
};

}  // namespace game::online
