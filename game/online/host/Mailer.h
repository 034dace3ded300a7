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

/// Sends mails on a thread of its own, first those that somebody waits for. Where the mail server is away or has no
/// time, it tries again each minute, for an hour. Mails that still wait are lost with the program.
class Mailer {
public:
  explicit Mailer(MailServer through, std::chrono::milliseconds betweenTries = std::chrono::minutes(1));
  /// Ends at once, also where the mail server doesn't answer.
  ~Mailer();

  /// Does nothing where too many mails wait already.
  void Send(Mail mail);

private:
  using Clock = std::chrono::steady_clock;
  struct Letter {
    online::Mail Mail;
    Clock::time_point GivenUpAt;
  };

  void work();
  /// Takes out a mail whose time has come. Without one, returns nothing and waits until that may have changed.
  std::optional<Letter> takeNext(std::unique_lock<std::mutex>& lock);
  /// False if it is worth another try.
  bool deliver(const Mail& mail);

  const MailServer through;
  const std::chrono::milliseconds betweenTries;
  engine::RareLog log;
  std::mutex mutex;
  std::condition_variable changed;
  /// By Mail::IsAskedFor, and by the time of their next try.
  std::multimap<Clock::time_point, Letter> waiting[2];
  std::atomic<bool> isEnding = false;
  std::thread worker;
};

}  // namespace game::online
