#pragma once

#include <memory>
#include <mutex>
#include <thread>
#include <vector>

#include "engine/network/HttpClient.h"

namespace engine {

/// An HTTP client on libcurl. The client sends all requests from one thread of its own; any thread may call it.
class CurlHttpClient : public HttpClient {
public:
  CurlHttpClient();
  /// Lets open requests fail at once, without waiting for their servers.
  ~CurlHttpClient() override;

  std::future<HttpResponse> Send(HttpRequest request) override;

private:
  struct Transfer;

  void run();
  bool startWaiting(std::vector<std::unique_ptr<Transfer>>& running);
  void finishDone(std::vector<std::unique_ptr<Transfer>>& running);

  void* multi;
  std::mutex mutex;
  std::vector<std::unique_ptr<Transfer>> waiting;
  bool isStopping = false;
  std::thread worker;
};

}  // namespace engine
