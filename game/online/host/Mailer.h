#pragma once

#include <atomic>
#include <deque>
#include <filesystem>
#include <mutex>
#include <optional>

#include "game/online/host/Workers.h"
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

/// Sends mails on a thread of its own: what somebody waits for first.
class Mailer {
public:
  explicit Mailer(MailServer through);
  /// Nobody waits for a server that doesn't answer.
  ~Mailer() { isEnding = true; }

  void Send(Mail mail);

private:
  void deliverNext();
  void deliver(const Mail& mail) const;

  MailServer through;
  std::mutex mutex;
  /// By Mail::IsAskedFor.
  std::deque<Mail> waiting[2];
  std::atomic<bool> isEnding = false;
  Workers worker{1};
};

}  // namespace game::online
