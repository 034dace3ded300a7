#include "engine/connection/WebSocketLine.h"

#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>

#include "engine/connection/Socket.h"

namespace engine {

namespace {

using namespace std::chrono_literals;

/// A server sends whole games.
constexpr size_t LargestMessage = size_t{64} << 20;
/// For what was sent just before the line is closed.
constexpr auto ForLastWords = 300ms;

class WebSocketLine : public Line {
public:
  explicit WebSocketLine(const ServerAddress& server) : tls(net::ssl::context::tls_client) {
    tls.set_default_verify_paths();
    socket = std::make_shared<Socket>(Socket::Tcp::socket(*io), tls, LargestMessage);
    find(server);
    thread = std::thread([this] { io->run(); });
  }

  ~WebSocketLine() override {
    for (auto wait = 0ms; wait < ForLastWords && GetState() == State::Open && !socket->IsWritten(); wait += 1ms) {
      std::this_thread::sleep_for(1ms);
    }
    io->stop();
    thread.join();
  }

  State GetState() const override {
    const std::lock_guard lock(mutex);
    return state == State::Closed && !received.empty() ? State::Open : state;
  }

  void Send(std::string message) override { socket->Send(std::make_shared<const std::string>(std::move(message))); }

  std::optional<std::string> Receive() override {
    const std::lock_guard lock(mutex);
    if (received.empty()) return {};
    auto message = std::move(received.front());
    received.pop_front();
    return message;
  }

private:
  /// Where the host is may take many seconds to find out. Nobody waits for that thread, so it knows nothing of the
  /// line.
  void find(const ServerAddress& server) {
    auto found = [this, server](const std::vector<Socket::Tcp::endpoint>& places) { connect(server, places); };
    std::thread([io = io, server, found = std::move(found)] {
      net::io_context own;
      boost::system::error_code error;
      std::vector<Socket::Tcp::endpoint> places;
      for (const auto& place : Socket::Tcp::resolver(own).resolve(server.Host, std::to_string(server.Port), error)) {
        places.push_back(place.endpoint());
      }
      // A line that is gone has stopped its context, which runs nothing any more.
      net::post(*io, [found, places] { found(places); });
    }).detach();
  }

  void connect(const ServerAddress& server, const std::vector<Socket::Tcp::endpoint>& places) {
    const auto setState = [this](State now) {
      const std::lock_guard lock(mutex);
      state = now;
    };
    socket->Connect(places, server,
                    {.OnOpened = [setState] { setState(State::Open); },
                     .OnMessage =
                         [this](std::string message) {
                           const std::lock_guard lock(mutex);
                           received.push_back(std::move(message));
                         },
                     .OnClosed = [setState] { setState(State::Closed); }});
  }

  std::shared_ptr<net::io_context> io = std::make_shared<net::io_context>(1);
  net::executor_work_guard<net::io_context::executor_type> working = net::make_work_guard(*io);
  net::ssl::context tls;
  std::shared_ptr<Socket> socket;
  std::thread thread;

  mutable std::mutex mutex;
  State state = State::Opening;
  std::deque<std::string> received;
};

}  // namespace

std::unique_ptr<Line> OpenWebSocket(const ServerAddress& server) {
  return std::make_unique<WebSocketLine>(server);
}

}  // namespace engine
