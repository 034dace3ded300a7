#include "engine/connection/WebSocketServer.h"

#include <openssl/evp.h>
#include <sys/resource.h>
#include <unistd.h>

#include <algorithm>
#include <array>
#include <boost/asio/ip/v6_only.hpp>
#include <boost/asio/strand.hpp>
#include <map>
#include <mutex>
#include <thread>
#include <vector>

#include "engine/connection/AdmissionControl.h"
#include "engine/connection/Network.h"
#include "engine/connection/Socket.h"
#include "engine/storage/Alone.h"
#include "engine/storage/RareLog.h"

namespace engine {

namespace {

using namespace std::chrono_literals;
using Clock = std::chrono::steady_clock;

constexpr size_t LargestMessage = size_t{64} << 10;
constexpr size_t LargestOfTrusted = size_t{2} << 20;
/// How long the server waits, when it stops, for the last messages to be sent.
constexpr auto StopTimeout = 1s;
/// The pause after a connection couldn't be accepted.
constexpr auto PauseAfterFailure = 100ms;
/// How many file handles connections leave to the rest of the program.
constexpr size_t SparedFiles = 100;
/// The most memory that a connection can take, in bytes. That is the case if its client has sent the largest allowed
/// message except for the end. The number of connections is limited so that they never take more than half of the
/// machine's memory.
constexpr size_t LargestConnection = size_t{160} << 10;

size_t mostConnections() {
  rlimit files{};
  getrlimit(RLIMIT_NOFILE, &files);
  const size_t byFiles = std::max<size_t>(files.rlim_cur, SparedFiles) - SparedFiles;
  const size_t memory = static_cast<size_t>(sysconf(_SC_PHYS_PAGES)) * static_cast<size_t>(sysconf(_SC_PAGE_SIZE));
  return std::min(byFiles, memory / 2 / LargestConnection);
}

/// Derives the keys of TLS session tickets from the certificate's private key. So all servers with this certificate
/// accept each other's tickets, also after a restart of a server.
void giveTickets(SSL_CTX* tls, const Certificate& certificate) {
  std::array<unsigned char, 80> keys{};
  constexpr unsigned char Purpose[] = "tickets";
  PKCS5_PBKDF2_HMAC(certificate.Key.data(), static_cast<int>(certificate.Key.size()), Purpose, sizeof(Purpose), 1,
                    EVP_sha512(), keys.size(), keys.data());
  SSL_CTX_set_tlsext_ticket_keys(tls, keys.data(), keys.size());
  SSL_CTX_set_session_cache_mode(tls, SSL_SESS_CACHE_OFF);
  SSL_CTX_set_num_tickets(tls, 1);
}

std::string textOf(const net::ip::address& place) {
  const bool isIPv4 = place.is_v6() && place.to_v6().is_v4_mapped();
  return isIPv4 ? net::ip::make_address_v4(net::ip::v4_mapped, place.to_v6()).to_string() : place.to_string();
}

}  // namespace

class WebSocketServer::Listener {
public:
  Listener(uint16_t port, const Certificate& certificate, int threads, Handlers handlers)
      : io(threads), tls(net::ssl::context::tls_server), handlers(std::move(handlers)) {
    // Only TLS 1.3 is allowed, because the keys of session tickets never change. With older versions, somebody who gets
    // these keys could read connections that he has recorded.
    SSL_CTX_set_min_proto_version(tls.native_handle(), TLS1_3_VERSION);
    tls.use_certificate_chain(net::buffer(certificate.Chain));
    tls.use_private_key(net::buffer(certificate.Key), net::ssl::context::pem);
    SSL_CTX_set_mode(tls.native_handle(), SSL_MODE_RELEASE_BUFFERS);  // Halves the memory of idle connections.
    giveTickets(tls.native_handle(), certificate);
    try {
      listen(port);
    } catch (const boost::system::system_error& error) {
      throw std::system_error(error.code());
    }
    accept();
    closeLate();
    for (int i = 0; i < threads; ++i)
      workers.emplace_back([this] {
        while (!DoAlone("a connection", [this] { io.run(); })) {
        }
      });
  }

  ~Listener() {
    net::post(acceptor.get_executor(), [this] { acceptor.close(); });
    std::vector<ConnectionId> open;
    {
      const std::lock_guard lock(mutex);
      for (const auto& [id, socket] : sockets) open.push_back(id);
    }
    for (const auto id : open) Close(id);
    const auto end = Clock::now() + StopTimeout;
    while (Clock::now() < end && !isEmpty()) std::this_thread::sleep_for(5ms);
    io.stop();
    for (auto& worker : workers) worker.join();
  }

  uint16_t Port() const { return acceptor.local_endpoint().port(); }

  void Send(ConnectionId connection, std::shared_ptr<const std::string> message) {
    if (const auto socket = find(connection)) socket->Send(std::move(message));
    updateAdmission([=, this] { admission.StartSilenceTimer(connection, Clock::now()); });
  }

  void Admit(ConnectionId connection, bool isTrusted) {
    if (const auto socket = isTrusted ? find(connection) : nullptr) socket->RaiseMessageLimit(LargestOfTrusted);
    updateAdmission([=, this] { admission.SignIn(connection); });
  }

  void Close(ConnectionId connection) {
    if (const auto socket = find(connection)) socket->Close();
  }

private:
  void listen(uint16_t port) {
    using Tcp = Socket::Tcp;
    // The socket accepts IPv4 and IPv6, where the machine has both.
    boost::system::error_code noIPv6;
    acceptor.open(Tcp::v6(), noIPv6);
    if (!noIPv6) acceptor.set_option(net::ip::v6_only(false));
    if (noIPv6) acceptor.open(Tcp::v4());
    acceptor.set_option(Tcp::acceptor::reuse_address(true));
    acceptor.bind(Tcp::endpoint(noIPv6 ? Tcp::v4() : Tcp::v6(), port));
    acceptor.listen();
  }

  void accept() {
    acceptor.async_accept(net::make_strand(io), [this](boost::system::error_code error, Socket::Tcp::socket socket) {
      if (!acceptor.is_open()) return;
      if (!error) {
        addConnection(std::move(socket));
        return accept();
      }
      pause.expires_after(PauseAfterFailure);
      pause.async_wait([this](boost::system::error_code) { accept(); });
    });
  }

  void addConnection(Socket::Tcp::socket tcp) {
    boost::system::error_code gone;
    const auto place = tcp.remote_endpoint(gone).address();
    if (gone) return;
    const auto address = textOf(place);
    const auto socket = std::make_shared<Socket>(std::move(tcp), tls, LargestMessage);
    const ConnectionId id = ++lastId;
    std::shared_ptr<Socket> surplus;
    updateAdmission([&] {
      sockets[id] = socket;
      if (const auto one = admission.Add(id, NetworkOf(address), Clock::now())) surplus = sockets.at(*one);
    });
    if (surplus) {
      log.Warn(
          "All connections that this machine's memory and file handles (ulimit -n) allow are taken: the network with "
          "most of them has to close some.");
      surplus->Cut();
    }
    // The server's handlers are called only for connections that have opened.
    const auto opened = std::make_shared<bool>(false);
    socket->Listen({
        .OnOpened =
            [this, id, opened, address] {
              *opened = true;
              updateAdmission([=, this] { admission.StartSilenceTimer(id, Clock::now()); });
              handlers.OnOpened(id, address);
            },
        .OnMessage =
            [this, id](std::string message, std::shared_ptr<PendingAnswer> pending) {
              updateAdmission([=, this] { admission.StopSilenceTimer(id); });
              handlers.OnMessage(id, std::move(message), std::move(pending));
            },
        .OnClosed =
            [this, id, opened] {
              if (*opened) handlers.OnClosed(id);
              updateAdmission([=, this] {
                admission.Remove(id);
                sockets.erase(id);
              });
            },
        .OnFirstBytes = [this, id] { updateAdmission([=, this] { admission.QueueHandshake(id); }); },
        .OnTrouble = [this, id](const std::string& what) { handlers.OnTrouble(id, what); },
    });
  }

  /// Calls `change`, which tells `admission` what has happened to a connection. Then starts the handshakes that may
  /// begin now. `change` may use the members that `mutex` guards.
  template <typename Change>
  void updateAdmission(const Change& change) {
    std::vector<std::shared_ptr<Socket>> ready;
    {
      const std::lock_guard lock(mutex);
      change();
      for (const auto id : admission.TakeHandshakes(Clock::now())) ready.push_back(sockets.at(id));
    }
    for (const auto& socket : ready) socket->StartHandshake();
  }

  /// Every 250 ms, closes the connections that AdmissionControl::FindLate returns.
  void closeLate() {
    timer.expires_after(250ms);
    timer.async_wait([this](boost::system::error_code stopped) {
      if (stopped) return;
      std::vector<std::shared_ptr<Socket>> late;
      {
        const std::lock_guard lock(mutex);
        // Clients get more time if this timer was late: then the program was busy, and the clients only seem silent.
        const auto delay = Clock::now() - timer.expiry();
        for (const auto id : admission.FindLate(Clock::now() - 10 * delay)) late.push_back(sockets.at(id));
      }
      for (const auto& socket : late) socket->Cut();
      closeLate();
    });
  }

  std::shared_ptr<Socket> find(ConnectionId connection) {
    const std::lock_guard lock(mutex);
    const auto found = sockets.find(connection);
    return found == sockets.end() ? nullptr : found->second;
  }

  bool isEmpty() {
    const std::lock_guard lock(mutex);
    return sockets.empty();
  }

  net::io_context io;
  net::ssl::context tls;
  Socket::Tcp::acceptor acceptor{net::make_strand(io)};
  /// Runs after a connection couldn't be accepted, before the next one is.
  net::steady_timer pause{acceptor.get_executor()};
  net::steady_timer timer{io};
  Handlers handlers;
  RareLog log;
  std::atomic<ConnectionId> lastId = 0;

  std::mutex mutex;
  std::map<ConnectionId, std::shared_ptr<Socket>> sockets;
  AdmissionControl admission{mostConnections()};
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

void WebSocketServer::Admit(ConnectionId connection, bool isTrusted) {
  listener->Admit(connection, isTrusted);
}

void WebSocketServer::Close(ConnectionId connection) {
  listener->Close(connection);
}

}  // namespace engine
