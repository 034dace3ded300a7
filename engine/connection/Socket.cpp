#include "engine/connection/Socket.h"

#include <openssl/ssl.h>
#include <openssl/x509v3.h>

#include <algorithm>

#include "engine/connection/CertificateMark.h"

namespace engine {

namespace beast = boost::beast;

namespace {

using namespace std::chrono_literals;
using Timeout = beast::websocket::stream_base::timeout;

constexpr auto HandshakeTimeout = 10s;
/// How long a client tries to reach one endpoint of the server, if there are others to try.
constexpr auto EndpointTimeout = 3s;
/// The time limit of the client for the TLS handshake. It is long because after a restart of the server, thousands of
/// clients wait for their handshakes. A client that gave up earlier would have to wait again.
constexpr auto TlsTimeout = 25s;
/// The time limit for the TLS handshake if there are other endpoints to try, because the server at this endpoint may
/// have frozen. A slow line that loses some packets needs up to 7 seconds.
constexpr auto ShortTlsTimeout = 8s;
/// The usual time limit for silence: the connection is closed if nothing has been received for 14 seconds. After half
/// of this time, a ping asks the other end for an answer.
const Timeout SilenceTimeout{HandshakeTimeout, 14s, true};
/// The time limit for silence, in place of SilenceTimeout, while the server can't notice signs of a client: while it
/// doesn't read the client's messages, and while a long message is on its way to the client. On a slow line, a long
/// message can take half a minute.
const Timeout BusyTimeout{HandshakeTimeout, 120s, true};
/// The size in bytes above which a message counts as long. BusyTimeout applies while such a message is sent.
constexpr size_t LongMessage = 32'000;
/// How many bytes may wait to be sent to the other end. If there are more, the connection is closed.
constexpr size_t MostUnwritten = size_t{16} << 20;

// The server stops reading from a client while more than MostUnread bytes wait to be sent to it, or while it has
// MostUnanswered unanswered requests.
constexpr size_t MostUnread = size_t{256} << 10;
constexpr size_t MostUnanswered = 16;

// The server's rate limit for the messages of a client. A client may send MessagesAtOnce messages or BytesAtOnce bytes
// in a burst. After that, the server reads only as many per second as the other two values say. Bytes that the server
// sends count, too.
constexpr double MessagesAtOnce = 300;
constexpr double MessagesPerSecond = 60;
constexpr double BytesAtOnce = 8e6;
constexpr double BytesPerSecond = 1e6;

/// The size in bytes above which a receive buffer is made smaller again after its message.
constexpr size_t LargeBuffer = 4096;

}  // namespace

PendingAnswer::PendingAnswer(const std::shared_ptr<Socket>& socket) : socket(socket) {
  ++socket->unanswered;
}

PendingAnswer::~PendingAnswer() {
  if (const auto open = socket.lock()) open->countAnswer();
}

Socket::Socket(Tcp::socket socket, net::ssl::context& tls, size_t largestMessage)
    : arrived(std::move(socket)),
      tls(tls),
      largestMessage(largestMessage),
      pause(arrived.get_executor()),
      messagesLeft(MessagesAtOnce),
      bytesLeft(BytesAtOnce),
      lastMessage(std::chrono::steady_clock::now()) {}

void Socket::makeStream() {
  stream.emplace(std::move(arrived), tls);
  stream->binary(true);
  stream->read_message_max(largestMessage);
  stream->set_option(SilenceTimeout);
}

void Socket::Listen(Handlers wanted) {
  net::post(pause.get_executor(), [self = shared_from_this(), wanted = std::move(wanted)]() mutable {
    self->handlers = std::move(wanted);
    if (self->isClosed) return self->handlers.OnClosed();
    self->arrived.async_wait(Tcp::socket::wait_read, [self](Result error) {
      if (error) {
        self->cut();
      } else {
        self->handlers.OnFirstBytes();
      }
    });
  });
}

void Socket::StartHandshake() {
  net::post(pause.get_executor(), [self = shared_from_this()] {
    if (self->isClosed) return;
    self->isServer = true;
    self->makeStream();
    beast::get_lowest_layer(*self->stream).expires_after(HandshakeTimeout);
    self->stream->next_layer().Handshake(net::ssl::stream_base::server, [self](Result error) {
      if (error) return self->cut();
      self->leaveTimeToWebSocket();
      self->stream->async_accept([self](Result refused) { self->open(refused); });
    });
  });
}

void Socket::Connect(const std::vector<Tcp::endpoint>& endpoints, const ServerAddress& server,
                     const std::string& ticket, Handlers wanted) {
  net::post(pause.get_executor(), [=, self = shared_from_this(), wanted = std::move(wanted)]() mutable {
    self->handlers = std::move(wanted);
    if (self->isClosed) return self->handlers.OnClosed();
    self->connect(endpoints, server, ticket);
  });
}

void Socket::connect(const std::vector<Tcp::endpoint>& endpoints, const ServerAddress& server,
                     const std::string& ticket) {
  makeStream();
  reach(endpoints, [=, self = shared_from_this()](const std::vector<Tcp::endpoint>& others) {
    beast::get_lowest_layer(*self->stream).expires_after(others.empty() ? TlsTimeout : ShortTlsTimeout);
    auto& stream = self->stream->next_layer();
    SSL_set_tlsext_host_name(stream.native_handle(), server.Host.c_str());
    stream.UseTicket(ticket);
    stream.Handshake(net::ssl::stream_base::client, [=](Result error) {
      if (error && !others.empty() && !self->isClosed) return self->connect(others, server, ticket);
      const bool isUnproven = !error && !self->isWanted(server);
      if (isUnproven) self->handlers.OnUnproven();
      if (error || isUnproven) return self->cut();
      self->leaveTimeToWebSocket();
      self->stream->async_handshake(server.Host, "/", [self](Result refused) { self->open(refused); });
    });
  });
}

void Socket::reach(std::vector<Tcp::endpoint> endpoints, ReachedHandler onReached) {
  if (endpoints.empty() || isClosed) return cut();
  const auto endpoint = endpoints.back();
  endpoints.pop_back();
  auto& tcp = beast::get_lowest_layer(*stream);
  tcp.expires_after(endpoints.empty() ? HandshakeTimeout : EndpointTimeout);
  tcp.async_connect(endpoint, [=, self = shared_from_this()](Result unreachable) {
    if (!unreachable) return onReached(endpoints);
    beast::get_lowest_layer(*self->stream).close();  // The next endpoint may be IPv6 instead of IPv4.
    self->reach(endpoints, onReached);
  });
}

void Socket::leaveTimeToWebSocket() {
  beast::get_lowest_layer(*stream).expires_never();
  Result ignored;
  beast::get_lowest_layer(*stream).socket().set_option(Tcp::no_delay(true), ignored);
}

bool Socket::isWanted(const ServerAddress& server) {
  auto* const shownBy = stream->next_layer().native_handle();
  const std::unique_ptr<X509, void (*)(X509*)> shown(SSL_get1_peer_certificate(shownBy), X509_free);
  if (!shown) return false;
  if (!server.Mark.empty()) return MarkOf(*shown) == server.Mark;
  const bool isForHost = X509_check_host(shown.get(), server.Host.data(), server.Host.size(), 0, nullptr) == 1 ||
                         X509_check_ip_asc(shown.get(), server.Host.c_str(), 0) == 1;
  return isForHost && SSL_get_verify_result(shownBy) == X509_V_OK;
}

void Socket::open(Result error) {
  if (error || isClosed) return cut();
  isOpen = true;
  if (handlers.OnTicket) handlers.OnTicket(stream->next_layer().Ticket());
  // A ping or pong shows that the client can be heard again, so SilenceTimeout replaces BusyTimeout. The pong to a ping
  // after an earlier long message doesn't count, because another long message is on its way.
  stream->control_callback([this](auto, auto text) {
    const bool isOfEarlierMessage = !text.empty() && text != std::to_string(longMessages);
    if (!isOfEarlierMessage) stream->set_option(SilenceTimeout);
  });
  handlers.OnOpened();
  write();
  read();
}

bool Socket::mustWait() const {
  // Only the server stops reading until the other end has read its messages. If both ends did that, neither would go
  // on.
  return isServer && (unwritten > MostUnread || unanswered >= MostUnanswered);
}

void Socket::read() {
  if (isClosed || isClosing) return;
  isWaiting = mustWait();
  if (isWaiting) return stream->set_option(BusyTimeout);
  stream->async_read(received, [self = shared_from_this()](Result error, size_t) { self->takeMessage(error); });
}

void Socket::takeMessage(Result error) {
  if (error || isClosed) return cut();
  if (isClosing) return;
  auto message = beast::buffers_to_string(received.data());
  received.consume(message.size());
  if (received.capacity() > LargeBuffer) received.shrink_to_fit();
  // Only messages of clients are read with a rate limit. Clients must read all that the server sends, because the
  // answers that they wait for come after news of other players.
  const auto wait = isServer ? pauseAfter(message.size()) : 0ms;
  handlers.OnMessage(std::move(message), std::make_shared<PendingAnswer>(shared_from_this()));
  if (wait <= 0ms) return read();
  complain("sends or asks for more than anybody who plays: he is read slowly");
  stream->set_option(BusyTimeout);
  pause.expires_after(wait);
  pause.async_wait([self = shared_from_this()](Result stopped) {
    if (!stopped) self->read();
  });
}

void Socket::countAnswer() {
  if (--unanswered != MostUnanswered - 1) return;
  net::post(pause.get_executor(), [self = shared_from_this()] {
    if (self->isWaiting) self->read();
  });
}

std::chrono::milliseconds Socket::pauseAfter(size_t size) {
  const auto now = std::chrono::steady_clock::now();
  const double seconds = std::chrono::duration<double>(now - std::exchange(lastMessage, now)).count();
  messagesLeft = std::min(MessagesAtOnce, messagesLeft + seconds * MessagesPerSecond) - 1;
  bytesLeft = std::min(BytesAtOnce, bytesLeft + seconds * BytesPerSecond) - static_cast<double>(size);
  const double wait = std::max(-messagesLeft / MessagesPerSecond, -bytesLeft / BytesPerSecond);
  return std::chrono::milliseconds(static_cast<int64_t>(wait * 1000));
}

void Socket::Send(std::shared_ptr<const std::string> message) {
  unwritten += message->size() + 1;
  net::post(pause.get_executor(), [self = shared_from_this(), message = std::move(message)]() mutable {
    if (self->isClosing || self->isClosed) return;
    if (self->unwritten > MostUnwritten) {
      self->complain("doesn't read what is sent to him: the connection is cut off");
      return self->cut();
    }
    self->queue.push_back(std::move(message));
    self->write();
  });
}

void Socket::write() {
  if (!isOpen || isWriting || isClosed) return;
  if (queue.empty()) {
    if (!isClosing) return;
    isWriting = true;
    stream->async_close(beast::websocket::close_code::normal, [self = shared_from_this()](Result) { self->cut(); });
    return;
  }
  isWriting = true;
  const bool isLong = isServer && queue.front()->size() > LongMessage;
  if (isLong) {
    stream->set_option(BusyTimeout);
    ++longMessages;
  }
  stream->async_write(net::buffer(*queue.front()), [isLong, self = shared_from_this()](Result error, size_t) {
    self->isWriting = false;
    if (error || self->isClosed) return self->cut();
    const auto size = self->queue.front()->size();
    self->queue.pop_front();
    self->unwritten -= size + 1;
    // The number of bytes doesn't fall below a limit. Otherwise, a pause could get longer than the time after which a
    // silent connection is closed.
    if (self->isServer) self->bytesLeft = std::max(self->bytesLeft - static_cast<double>(size), -BytesAtOnce);
    if (isLong) {
      self->pingAfterLongMessage();
    } else {
      self->write();
    }
    if (self->isWaiting) self->read();
  });
}

void Socket::pingAfterLongMessage() {
  isWriting = true;
  const auto number = std::to_string(longMessages);
  stream->async_ping({number.data(), number.size()}, [self = shared_from_this()](Result error) {
    self->isWriting = false;
    if (error || self->isClosed) return self->cut();
    self->write();
  });
}

void Socket::complain(const char* what) const {
  if (handlers.OnTrouble) handlers.OnTrouble(what);
}

void Socket::Close() {
  net::post(pause.get_executor(), [self = shared_from_this()] {
    self->isClosing = true;
    if (!self->isOpen) return self->cut();
    self->write();
  });
}

void Socket::RaiseMessageLimit(size_t largest) {
  net::post(pause.get_executor(), [self = shared_from_this(), largest] { self->stream->read_message_max(largest); });
}

void Socket::Cut() {
  net::post(pause.get_executor(), [self = shared_from_this()] { self->cut(); });
}

void Socket::cut() {
  if (std::exchange(isClosed, true)) return;
  pause.cancel();
  Result ignored;
  if (stream) {
    beast::get_lowest_layer(*stream).close();
  } else {
    arrived.close(ignored);
  }
  if (handlers.OnClosed) handlers.OnClosed();
}

}  // namespace engine
