#include "engine/connection/WebSocketServer.h"

#include <sys/resource.h>

#include <boost/asio/ip/v6_only.hpp>
#include <boost/asio/strand.hpp>
#include <map>
#include <mutex>
#include <thread>
#include <vector>

#include "engine/connection/Socket.h"
#include "engine/storage/Log.h"

namespace engine {

namespace {

using namespace std::chrono_literals;
using Clock = std::chrono::steady_clock;

constexpr size_t LargestOfStrangers = size_t{64} << 10;
constexpr size_t LargestMessage = size_t{8} << 20;
constexpr auto ForAdmission = 30s;
constexpr auto ForLastWords = 1s;
/// When no more connections can be taken, the next try waits so long.
constexpr auto AfterRefusal = 100ms;
/// The rest of the program needs some files, too.
constexpr size_t SparedFiles = 100;

size_t MostConnections() {
  rlimit files{};
  getrlimit(RLIMIT_NOFILE, &files);
  return std::max<size_t>(files.rlim_cur, SparedFiles) - SparedFiles;
}

}  // namespace

class WebSocketServer::Listener {
public:
  Listener(uint16_t port, const Certificate& certificate, int threads, Handlers handlers)
      : io(threads), tls(net::ssl::context::tls_server), handlers(std::move(handlers)) {
    tls.set_options(net::ssl::context::default_workarounds | net::ssl::context::no_tlsv1 |
                    net::ssl::context::no_tlsv1_1);
    tls.use_certificate_chain(net::buffer(certificate.Chain));
    tls.use_private_key(net::buffer(certificate.Key), net::ssl::context::pem);
    SSL_CTX_set_mode(tls.native_handle(), SSL_MODE_RELEASE_BUFFERS);  // half the memory of who says nothing
    try {
      listen(port);
    } catch (const boost::system::system_error& error) {
      throw std::system_error(error.code());
    }
    accept();
    sendStrangersAway();
    for (int i = 0; i < threads; ++i) workers.emplace_back([this] { io.run(); });
  }

  ~Listener() {
    net::post(acceptor.get_executor(), [this] { acceptor.close(); });
    std::vector<ConnectionId> open;
    {
      const std::lock_guard lock(mutex);
      for (const auto& [id, socket] : sockets) open.push_back(id);
    }
    for (const auto id : open) Close(id);
    const auto end = Clock::now() + ForLastWords;
    while (Clock::now() < end && !isEmpty()) std::this_thread::sleep_for(5ms);
    io.stop();
    for (auto& worker : workers) worker.join();
  }

  uint16_t Port() const { return port; }

  void Send(ConnectionId connection, std::shared_ptr<const std::string> message) {
    if (const auto socket = find(connection)) socket->Send(std::move(message));
  }

  void Admit(ConnectionId connection) {
    if (const auto socket = find(connection)) socket->Trust(LargestMessage);
    const std::lock_guard lock(mutex);
    strangers.erase(connection);
  }

  void Close(ConnectionId connection) {
    if (const auto socket = find(connection)) socket->Close();
  }

private:
  void listen(uint16_t wanted) {
    using Tcp = Socket::Tcp;
    // One socket for both kinds of addresses, where the machine has both.
    boost::system::error_code noIPv6;
    acceptor.open(Tcp::v6(), noIPv6);
    if (!noIPv6) acceptor.set_option(net::ip::v6_only(false));
    if (noIPv6) acceptor.open(Tcp::v4());
    acceptor.set_option(Tcp::acceptor::reuse_address(true));
    acceptor.bind(Tcp::endpoint(noIPv6 ? Tcp::v4() : Tcp::v6(), wanted));
    acceptor.listen();
    port = acceptor.local_endpoint().port();
  }

  void accept() {
    acceptor.async_accept(net::make_strand(io), [this](boost::system::error_code error, Socket::Tcp::socket socket) {
      if (!acceptor.is_open()) return;
      if (!error) {
        take(std::move(socket));
        return accept();
      }
      pause.expires_after(AfterRefusal);
      pause.async_wait([this](boost::system::error_code) { accept(); });
    });
  }

  void take(Socket::Tcp::socket from) {
    boost::system::error_code gone;
    const auto place = from.remote_endpoint(gone).address();
    if (gone || isFull()) return;
    const bool isIPv4 = place.is_v6() && place.to_v6().is_v4_mapped();
    auto address = isIPv4 ? net::ip::make_address_v4(net::ip::v4_mapped, place.to_v6()).to_string() : place.to_string();
    const auto socket = std::make_shared<Socket>(std::move(from), tls, LargestOfStrangers);
    const ConnectionId id = ++lastId;
    {
      const std::lock_guard lock(mutex);
      sockets[id] = socket;
      strangers[id] = Clock::now() + ForAdmission;
    }
    // Nobody hears of a connection that never opened.
    const auto opened = std::make_shared<bool>(false);
    socket->Accept({.OnOpened =
                        [this, id, opened, address = std::move(address)] {
                          *opened = true;
                          handlers.OnOpened(id, address);
                        },
                    .OnMessage = [this, id](std::string message) { handlers.OnMessage(id, std::move(message)); },
                    .OnClosed =
                        [this, id, opened] {
                          if (*opened) handlers.OnClosed(id);
                          const std::lock_guard lock(mutex);
                          sockets.erase(id);
                          strangers.erase(id);
                        }});
  }

  void sendStrangersAway() {
    timer.expires_after(1s);
    timer.async_wait([this](boost::system::error_code stopped) {
      if (stopped) return;
      std::vector<ConnectionId> late;
      {
        const std::lock_guard lock(mutex);
        for (const auto& [id, until] : strangers) {
          if (until < Clock::now()) late.push_back(id);
        }
      }
      for (const auto id : late) Close(id);
      sendStrangersAway();
    });
  }

  std::shared_ptr<Socket> find(ConnectionId connection) {
    const std::lock_guard lock(mutex);
    const auto found = sockets.find(connection);
    return found == sockets.end() ? nullptr : found->second;
  }

  bool isFull() {
    const std::lock_guard lock(mutex);
    const bool full = sockets.size() >= mostConnections;
    if (full && !std::exchange(wasFull, true)) {
      LogWarning("All {} connections that this machine allows are taken: newcomers are turned away.", mostConnections);
    }
    if (sockets.size() < mostConnections / 2) wasFull = false;
    return full;
  }

  bool isEmpty() {
    const std::lock_guard lock(mutex);
    return sockets.empty();
  }

  net::io_context io;
  net::ssl::context tls;
  Socket::Tcp::acceptor acceptor{net::make_strand(io)};
  net::steady_timer pause{acceptor.get_executor()};
  net::steady_timer timer{io};
  Handlers handlers;
  uint16_t port = 0;
  const size_t mostConnections = MostConnections();
  /// It has been told, until half of them have gone.
  bool wasFull = false;
  std::atomic<ConnectionId> lastId = 0;

  std::mutex mutex;
  std::map<ConnectionId, std::shared_ptr<Socket>> sockets;
  /// Until when they have time to be admitted.
  std::map<ConnectionId, Clock::time_point> strangers;
  std::vector<std::thread> workers;
};

WebSocketServer::WebSocketServer(uint16_t port, const Certificate& certificate, int threads, Handlers handlers)
    : listener(std::make_unique<Listener>(port, certificate, threads, std::move(handlers))) {}

WebSocketServer::~WebSocketServer() = default;

uint16_t WebSocketServer::Port() const {
  return listener->Port();
}

void WebSocketServer::Send(ConnectionId connection, std::shared_ptr<const std::string> message) {
  listener->Send(connection, std::move(message));
}

void WebSocketServer::Admit(ConnectionId connection) {
  listener->Admit(connection);
}

void WebSocketServer::Close(ConnectionId connection) {
  listener->Close(connection);
}

}  // namespace engine
