#include "engine/network/HttpClient.h"

#include <curl/curl.h>

#include <memory>

namespace engine {

bool IsDone(const std::future<HttpResponse>& response) {
  return response.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
}

std::string EscapeForUrl(std::string_view text) {
  if (text.empty()) return "";
  const std::unique_ptr<char, decltype(&curl_free)> escaped(
      curl_easy_escape(nullptr, text.data(), static_cast<int>(text.size())), curl_free);
  return escaped.get();
}

}  // namespace engine
