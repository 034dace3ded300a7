#include "engine/network/CurlHttpClient.h"

#include <curl/curl.h>
#include <fmt/format.h>

#include <algorithm>
#include <array>
#include <stdexcept>

namespace engine {

namespace {

constexpr size_t LargestBody = 64 << 20;
constexpr long ConnectSeconds = 15;
/// The time without any data after which a transfer has failed, in seconds.
constexpr long SilentSeconds = 30;
constexpr char Protocols[] = "http,https";

size_t appendToBody(const char* data, size_t, size_t size, void* target) {
  auto& body = *static_cast<std::string*>(target);
  if (body.size() + size > LargestBody) return 0;
  body.append(data, size);
  return size;
}

std::string encoded(const HttpRequest& request) {
  std::string fields;
  for (const auto& [name, value] : request.Form) {
    fields += fmt::format("{}{}={}", fields.empty() ? "" : "&", EscapeForUrl(name), EscapeForUrl(value));
  }
  return fields;
}

}  // namespace

struct CurlHttpClient::Transfer {
  explicit Transfer(const HttpRequest& request) {
    if (!Easy) throw std::runtime_error("the network library cannot make a request");
    curl_easy_setopt(Easy.get(), CURLOPT_URL, request.Url.c_str());
    curl_easy_setopt(Easy.get(), CURLOPT_PROTOCOLS_STR, Protocols);
    curl_easy_setopt(Easy.get(), CURLOPT_REDIR_PROTOCOLS_STR, Protocols);
    curl_easy_setopt(Easy.get(), CURLOPT_FOLLOWLOCATION, 1L);
    curl_easy_setopt(Easy.get(), CURLOPT_MAXREDIRS, 5L);
    curl_easy_setopt(Easy.get(), CURLOPT_NOSIGNAL, 1L);
    curl_easy_setopt(Easy.get(), CURLOPT_QUICK_EXIT, 1L);  // Doesn't wait for a name lookup.
    curl_easy_setopt(Easy.get(), CURLOPT_CONNECTTIMEOUT, ConnectSeconds);
    curl_easy_setopt(Easy.get(), CURLOPT_LOW_SPEED_LIMIT, 1L);
    curl_easy_setopt(Easy.get(), CURLOPT_LOW_SPEED_TIME, SilentSeconds);
    curl_easy_setopt(Easy.get(), CURLOPT_WRITEFUNCTION, appendToBody);
    curl_easy_setopt(Easy.get(), CURLOPT_WRITEDATA, &Response.Body);
    curl_easy_setopt(Easy.get(), CURLOPT_ERRORBUFFER, Reason.data());
    if (!request.Form.empty()) curl_easy_setopt(Easy.get(), CURLOPT_COPYPOSTFIELDS, encoded(request).c_str());
  }

  void Finish(CURLcode result) {
    long status = 0;
    curl_easy_getinfo(Easy.get(), CURLINFO_RESPONSE_CODE, &status);
    Response.Status = static_cast<int>(status);
    if (result != CURLE_OK) {
      Response.Error = Reason[0] ? Reason.data() : curl_easy_strerror(result);
    } else if (status >= 400) {
      Response.Error = fmt::format("the server answered {}", status);
    }
    Promise.set_value(std::move(Response));
  }

  std::unique_ptr<CURL, decltype(&curl_easy_cleanup)> Easy{curl_easy_init(), curl_easy_cleanup};
  std::array<char, CURL_ERROR_SIZE> Reason{};
  HttpResponse Response;
  std::promise<HttpResponse> Promise;
};

CurlHttpClient::CurlHttpClient() {
  static const auto initialized = curl_global_init(CURL_GLOBAL_DEFAULT);
  multi = initialized == CURLE_OK ? curl_multi_init() : nullptr;
  if (!multi) throw std::runtime_error("the network library cannot be started");
  worker = std::thread([this] { run(); });
}

CurlHttpClient::~CurlHttpClient() {
  {
    const std::lock_guard lock(mutex);
    isStopping = true;
  }
  curl_multi_wakeup(multi);
  worker.join();
  curl_multi_cleanup(multi);
}

std::future<HttpResponse> CurlHttpClient::Send(HttpRequest request) {
  auto transfer = std::make_unique<Transfer>(request);
  auto response = transfer->Promise.get_future();
  {
    const std::lock_guard lock(mutex);
    waiting.push_back(std::move(transfer));
  }
  curl_multi_wakeup(multi);
  return response;
}

void CurlHttpClient::run() {
  std::vector<std::unique_ptr<Transfer>> running;
  while (startWaiting(running)) {
    int active = 0;
    curl_multi_perform(multi, &active);
    finishDone(running);
    curl_multi_poll(multi, nullptr, 0, 1000, nullptr);
  }
  for (const auto& transfer : running) {
    curl_multi_remove_handle(multi, transfer->Easy.get());
    transfer->Finish(CURLE_ABORTED_BY_CALLBACK);
  }
}

/// Starts the waiting requests. Returns false once the client stops.
bool CurlHttpClient::startWaiting(std::vector<std::unique_ptr<Transfer>>& running) {
  const std::lock_guard lock(mutex);
  for (auto& transfer : waiting) {
    curl_multi_add_handle(multi, transfer->Easy.get());
    running.push_back(std::move(transfer));
  }
  waiting.clear();
  return !isStopping;
}

void CurlHttpClient::finishDone(std::vector<std::unique_ptr<Transfer>>& running) {
  int remaining = 0;
  while (const auto* message = curl_multi_info_read(multi, &remaining)) {
    const auto transfer =
        std::ranges::find(running, message->easy_handle, [](const auto& running) { return running->Easy.get(); });
    const auto result = message->data.result;
    curl_multi_remove_handle(multi, (*transfer)->Easy.get());
    (*transfer)->Finish(result);
    running.erase(transfer);
  }
}

}  // namespace engine
