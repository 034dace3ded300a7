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
  /// smtps://HOST, or smtp://HOST:PORT.
  std::string Url;
  /// The user name for the mail server; empty if it needs no sign-in.
  std::string User;
  std::string Password;
  /// The address of the sender.
  std::string From;

  /// Reads the settings from the file mail.json in the server's folder. Returns nothing if there is no such file.
  /// Throws std::runtime_error if it is incomplete.
  static std::optional<MailServer> Read(const std::filesystem::path& folder);
};

/// Sends mails on a thread of its own. Those that a user waits for go first. If the mail server can't take a mail at
/// the moment, it is tried again each minute, for an hour. Mails that still wait are lost when the program ends.
class Mailer {
public:
  explicit Mailer(MailServer through, std::chrono::milliseconds betweenTries = std::chrono::minutes(1));
  /// Ends within about a second, even if the mail server doesn't answer.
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
  /// Removes a mail that is due from the queue and returns it. If none is due, waits until one may be and returns
  /// nothing.
  std::optional<Letter> takeNext(std::unique_lock<std::mutex>& lock);
  /// Sends a mail. Returns false if it should be tried again.
  bool deliver(const Mail& mail);

  const MailServer through;
  const std::chrono::milliseconds betweenTries;
  engine::RareLog log;
  std::mutex mutex;
  std::condition_variable changed;
  /// The queues of usual and of requested mails: the index is Mail::IsAskedFor. Each is sorted by the time of the next
  /// try.
  std::multimap<Clock::time_point, Letter> waiting[2];
  std::atomic<bool> isEnding = false;
  std::thread worker;
};

}  // namespace game::online
