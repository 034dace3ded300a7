#include "game/online/host/Mailer.h"

#include <curl/curl.h>
#include <fmt/chrono.h>

#include <algorithm>
#include <cstring>
#include <ctime>
#include <nlohmann/json.hpp>
#include <stdexcept>

#include "engine/storage/Alone.h"
#include "engine/storage/Disk.h"
#include "game/foundation/Base64.h"

namespace game::online {

namespace {

constexpr long MailTimeout = 30;
constexpr size_t MostWaiting = 10'000;
constexpr auto Life = std::chrono::hours(1);
/// The lowest code of SMTP replies that refuse a mail for good, so that the mail isn't sent again.
constexpr long FirstRefusal = 500;

/// Breaks Base64 text into lines of 76 characters, as mails need them.
std::string brokenIntoLines(const std::string& coded) {
  std::string lines;
  for (size_t i = 0; i < coded.size(); i += 76) lines += coded.substr(i, 76) + "\r\n";
  return lines;
}

std::string textOf(const Mail& mail, const std::string& from) {
  return fmt::format(
      "Date: {:%a, %d %b %Y %H:%M:%S +0000}\r\nFrom: {}\r\nTo: {}\r\nSubject: =?UTF-8?B?{}?=\r\n"
      "MIME-Version: 1.0\r\nContent-Type: text/plain; charset=utf-8\r\nContent-Transfer-Encoding: base64\r\n\r\n{}",
      fmt::gmtime(std::time(nullptr)), from, mail.To, ToBase64(mail.Subject), brokenIntoLines(ToBase64(mail.Text)));
}

size_t readMore(char* target, size_t size, size_t count, void* source) {
  auto& rest = *static_cast<std::string_view*>(source);
  const size_t taken = std::min(size * count, rest.size());
  std::memcpy(target, rest.data(), taken);
  rest.remove_prefix(taken);
  return taken;
}

/// Returns 1 to abort the transfer if the mailer is being destroyed, and 0 otherwise. curl calls this function at least
/// once a second.
int shallStop(void* isEnding, curl_off_t, curl_off_t, curl_off_t, curl_off_t) {
  return *static_cast<const std::atomic<bool>*>(isEnding) ? 1 : 0;
}

}  // namespace

std::optional<MailServer> MailServer::Read(const std::filesystem::path& folder) {
  const auto text = engine::Disk().Read(folder / "mail.json");
  if (!text) return {};
  const auto json = nlohmann::json::parse(*text, nullptr, false);
  MailServer server;
  for (const auto& [key, value] : {std::pair{"server", &server.Url}, std::pair{"user", &server.User},
                                   std::pair{"password", &server.Password}, std::pair{"from", &server.From}}) {
    if (json.is_object() && json.contains(key) && json[key].is_string()) *value = json[key].get<std::string>();
  }
  if (server.Url.empty() || server.From.empty()) {
    throw std::runtime_error(
        fmt::format("{} must name \"server\" and \"from\"; see --help.", (folder / "mail.json").string()));
  }
  return server;
}

Mailer::Mailer(MailServer through, std::chrono::milliseconds betweenTries)
    : through(std::move(through)), betweenTries(betweenTries) {
  curl_global_init(CURL_GLOBAL_DEFAULT);
  worker = std::thread([this] { work(); });
}

Mailer::~Mailer() {
  {
    const std::lock_guard lock(mutex);
    isEnding = true;
  }
  changed.notify_one();
  worker.join();
}

void Mailer::Send(Mail mail) {
  {
    const std::lock_guard lock(mutex);
    auto& line = waiting[mail.IsAskedFor];
    if (line.size() >= MostWaiting) return;
    const auto now = Clock::now();
    line.emplace(now, Letter{std::move(mail), now + Life});
  }
  changed.notify_one();
}

void Mailer::work() {
  std::unique_lock lock(mutex);
  while (!isEnding) {
    const auto letter = takeNext(lock);
    if (!letter || letter->GivenUpAt <= Clock::now()) continue;
    lock.unlock();
    bool isDone = true;
    engine::DoAlone("a mail", [&] { isDone = deliver(letter->Mail); });
    lock.lock();
    const auto next = Clock::now() + betweenTries;
    if (!isDone && next < letter->GivenUpAt) waiting[letter->Mail.IsAskedFor].emplace(next, *letter);
  }
}

std::optional<Mailer::Letter> Mailer::takeNext(std::unique_lock<std::mutex>& lock) {
  const auto now = Clock::now();
  auto next = now + Life;
  for (auto* line : {&waiting[true], &waiting[false]}) {
    if (line->empty()) continue;
    if (line->begin()->first <= now) return std::move(line->extract(line->begin()).mapped());
    next = std::min(next, line->begin()->first);
  }
  changed.wait_until(lock, next);
  return {};
}

bool Mailer::deliver(const Mail& mail) {
  const std::unique_ptr<CURL, void (*)(CURL*)> transfer(curl_easy_init(), curl_easy_cleanup);
  const std::unique_ptr<curl_slist, void (*)(curl_slist*)> receivers(curl_slist_append(nullptr, mail.To.c_str()),
                                                                     curl_slist_free_all);
  const auto text = textOf(mail, through.From);
  std::string_view rest = text;
  auto* const curl = transfer.get();
  curl_easy_setopt(curl, CURLOPT_URL, through.Url.c_str());
  curl_easy_setopt(curl, CURLOPT_PROTOCOLS_STR, "smtp,smtps");
  curl_easy_setopt(curl, CURLOPT_MAIL_FROM, through.From.c_str());
  curl_easy_setopt(curl, CURLOPT_MAIL_RCPT, receivers.get());
  curl_easy_setopt(curl, CURLOPT_READFUNCTION, readMore);
  curl_easy_setopt(curl, CURLOPT_READDATA, &rest);
  curl_easy_setopt(curl, CURLOPT_UPLOAD, 1L);
  curl_easy_setopt(curl, CURLOPT_TIMEOUT, MailTimeout);
  curl_easy_setopt(curl, CURLOPT_NOSIGNAL, 1L);
  curl_easy_setopt(curl, CURLOPT_NOPROGRESS, 0L);
  curl_easy_setopt(curl, CURLOPT_XFERINFOFUNCTION, shallStop);
  curl_easy_setopt(curl, CURLOPT_XFERINFODATA, &isEnding);
  // Lets curl return without waiting for a name lookup that is still under way.
  curl_easy_setopt(curl, CURLOPT_QUICK_EXIT, 1L);
  // The connection must be encrypted if there is a user name, because the password is sent over it.
  const bool isOpen = through.User.empty() && !through.Url.starts_with("smtps");
  curl_easy_setopt(curl, CURLOPT_USE_SSL, isOpen ? CURLUSESSL_TRY : CURLUSESSL_ALL);
  // Any certificate is accepted if even an unencrypted connection is allowed, because few mail servers have a valid
  // certificate for the local machine.
  curl_easy_setopt(curl, CURLOPT_SSL_VERIFYPEER, isOpen ? 0L : 1L);
  curl_easy_setopt(curl, CURLOPT_SSL_VERIFYHOST, isOpen ? 0L : 2L);
  if (!through.User.empty()) {
    curl_easy_setopt(curl, CURLOPT_USERNAME, through.User.c_str());
    curl_easy_setopt(curl, CURLOPT_PASSWORD, through.Password.c_str());
  }
  const auto result = curl_easy_perform(curl);
  if (result == CURLE_OK) return true;
  long answer = 0;
  curl_easy_getinfo(curl, CURLINFO_RESPONSE_CODE, &answer);
  const bool isRefused = answer >= FirstRefusal;
  const auto* what = isRefused ? "The mail server refuses a mail" : "A mail can't be sent yet, and is tried again";
  log.Warn(fmt::format("{}: {}", what, curl_easy_strerror(result)));
  return isRefused;
}

}  // namespace game::online
