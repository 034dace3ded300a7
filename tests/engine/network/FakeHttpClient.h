#pragma once

#include <deque>

#include "engine/network/HttpClient.h"

namespace engine {

/// An HTTP client without a network. It records requests and answers them with prepared responses in their order.
/// Without a prepared response, a request stays open until Answer is called.
class FakeHttpClient : public HttpClient {
public:
  std::vector<HttpRequest> Requests;

  std::future<HttpResponse> Send(HttpRequest request) override {
    Requests.push_back(std::move(request));
    auto response = open.emplace_back().get_future();
    settle();
    return response;
  }

  void Answer(HttpResponse response) {
    prepared.push_back(std::move(response));
    settle();
  }

private:
  void settle() {
    while (!open.empty() && !prepared.empty()) {
      open.front().set_value(std::move(prepared.front()));
      open.pop_front();
      prepared.pop_front();
    }
  }

  std::deque<std::promise<HttpResponse>> open;
  std::deque<HttpResponse> prepared;
};

}  // namespace engine
