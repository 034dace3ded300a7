#pragma once

#include <future>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace engine {

/// An HTTP request: a GET or, if Form has fields, a POST of this form.
struct HttpRequest {
  std::string Url;
  std::vector<std::pair<std::string, std::string>> Form = {};
};

struct HttpResponse {
  /// The HTTP status; 0 if no server answered.
  int Status = 0;
  std::string Body;
  /// Why the request failed, be it the network or the server; empty after a success.
  std::string Error;
};

class HttpClient {
public:
  virtual ~HttpClient() = default;
  /// Sends the request and returns at once. The future gets the response; if the future is dropped, the response is
  /// lost.
  virtual std::future<HttpResponse> Send(HttpRequest request) = 0;
};

/// Whether the response is there, so that get() returns at once.
bool IsDone(const std::future<HttpResponse>& response);

/// Percent-encodes a text, for use as a part of a URL.
std::string EscapeForUrl(std::string_view text);

}  // namespace engine
