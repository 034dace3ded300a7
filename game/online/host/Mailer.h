#pragma once

#include <atomic>
#include <chrono>
#include <condition_variable>
#include <filesystem>
#include <map>
#include <mutex>
#include <optional>
#include <thread>

#include "engine/storage/RareLog.h"
#include "game/online/server/Surroundings.h"

namespace game::online {

/// The mail server through which mails are sent (SMTP).
struct MailServer {
  /// The address of the mail server: smtps://HOST, or smtp://HOST:PORT.
  std::string Url;
  /// The user name for the mail server; empty if it needs no sign-in.
  std::string User;
  std::string Password;
  /// The e-mail address from which the mails come.
  std::string From;

  /// Reads the settings from the file mail.json in the server's folder. Returns nothing if there is no such file.
  /// Throws std::runtime_error if the file is incomplete.
  static std::optional<MailServer> Read(const std::filesystem::path& folder);
};

/// Sends mails on a thread of its own. Mails for which a user waits go first. If the mail server can't take a mail at
/// the moment, the mail is sent again each minute, for an hour. Mails that still wait are lost when the program ends.
class Mailer {
public:
  explicit Mailer(MailServer through, std::chrono::milliseconds betweenTries = std::chrono::minutes(1));
  /// Stops sending. This takes about a second at most, even if the mail server doesn't answer.
  ~Mailer();

  /// Queues a mail. Drops it if too many are waiting.
  void Send(Mail mail);

private:
  using Clock = std::chrono::steady_clock;
  struct Letter {
    online::Mail Mail;
    Clock::time_point GivenUpAt;
  };

  void work();
  /// Removes a mail from the queue that has to be sent now, and returns it. If there is none, waits until there may be
  /// one, and returns nothing.
  std::optional<Letter> takeNext(std::unique_lock<std::mutex>& lock);
  /// Sends a mail. Returns false if the mail should be sent again later.
  bool deliver(const Mail& mail);

  const MailServer through;
  const std::chrono::milliseconds betweenTries;
  engine::RareLog log;
  std::mutex mutex;
  std::condition_variable changed;
  /// The mails that wait: element 1 holds those that their receivers have asked for, and element 0 all others. Each
  /// queue is sorted by the time of the next try.
  std::multimap<Clock::time_point, Letter> waiting[2];
  std::atomic<bool> isEnding = false;
  std::thread worker;
};

}  // namespace game::online
