#pragma once

#include <filesystem>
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

/// Sends mails on a thread of its own.
class Mailer {
public:
  explicit Mailer(MailServer through);

  void Send(Mail mail);

private:
  void deliver(const Mail& mail) const;

  MailServer through;
  Workers worker{1};
};

}  // namespace game::online
