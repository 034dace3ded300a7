#pragma once

#include <future>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace engine {

/// A GET, or a POST of a form where Form has fields.
struct HttpRequest {
  std::string Url;
  std::vector<std::pair<std::string, std::string>> Form = {};
};

struct HttpResponse {
  /// 0 where no server answered.
  int Status = 0;
  std::string Body;
  /// Why the request failed, be it the network or the server; empty after a success.
  std::string Error;
};

class HttpClient {
public:
  virtual ~HttpClient() = default;
  /// Returns at once. The future may be dropped: the answer is then lost.
  virtual std::future<HttpResponse> Send(HttpRequest request) = 0;
};

/// Whether the future can be read without waiting.
bool IsDone(const std::future<HttpResponse>& response);

/// A text in the form in which it can stand as one part of an address.
std::string EscapeForUrl(std::string_view text);

}  // namespace engine
