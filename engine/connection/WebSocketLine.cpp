#include "engine/connection/WebSocketLine.h"

#include <algorithm>
#include <boost/asio/strand.hpp>
#include <deque>
#include <map>
#include <mutex>
#include <random>
#include <thread>

#include "engine/connection/Socket.h"

namespace engine {

namespace {

using namespace std::chrono_literals;

/// The limit for received messages, in bytes. It is high because servers send whole games.
constexpr size_t LargestServerMessage = size_t{64} << 20;
/// How long the destructor of a line waits until the last messages are sent.
constexpr auto ForLastWords = 300ms;

/// The state and the received messages of a line. The line shares this object with its socket, which may live longer
/// than the line.
struct Inbox {
  std::mutex Mutex;
  Line::State State = Line::State::Opening;
  std::deque<std::string> Messages;
};

}  // namespace

struct LineThreads::Context {
  net::io_context Io;
  net::ssl::context Tls{net::ssl::context::tls_client};
  net::executor_work_guard<net::io_context::executor_type> Working = net::make_work_guard(Io);
  std::vector<std::thread> Threads;
  std::string From;

  std::mutex Mutex;
  /// The newest TLS session ticket of each server, by its address.
  std::map<std::string, std::string> Tickets;
};

LineThreads::LineThreads(int count, std::string from) : context(std::make_shared<Context>()) {
  context->From = std::move(from);
  context->Tls.set_default_verify_paths();
  for (int i = 0; i < count; ++i) context->Threads.emplace_back([context = context.get()] { context->Io.run(); });
}

LineThreads::~LineThreads() {
  context->Io.stop();
  for (auto& thread : context->Threads) thread.join();
}

class WebSocketLine : public Line {
public:
  WebSocketLine(const ServerAddress& server, std::shared_ptr<LineThreads> given) : threads(std::move(given)) {
    const auto& context = threads->context;
    Socket::Tcp::socket own(net::make_strand(context->Io));
    if (!context->From.empty()) own = {own.get_executor(), {net::ip::make_address(context->From), 0}};
    socket = std::make_shared<Socket>(std::move(own), context->Tls, LargestServerMessage);
    std::string ticket;
    {
      const std::lock_guard lock(context->Mutex);
      ticket = context->Tickets[server.Text()];
    }
    const Socket::Handlers handlers{
        .OnOpened = [inbox = inbox] { setState(*inbox, State::Open); },
        .OnMessage =
            [inbox = inbox](std::string message, const std::shared_ptr<PendingAnswer>&) {
              const std::lock_guard lock(inbox->Mutex);
              inbox->Messages.push_back(std::move(message));
            },
        .OnClosed = [inbox = inbox] { setState(*inbox, State::Closed); },
        .OnUnproven = [inbox = inbox] { setState(*inbox, State::Unproven); },
        // The threads that call this handler end before the context is destroyed.
        .OnTicket =
            [context = context.get(), to = server.Text()](std::string given) {
              const std::lock_guard lock(context->Mutex);
              context->Tickets[to] = std::move(given);
            },
    };
    boost::system::error_code isName;
    const auto address = net::ip::make_address(server.Host, isName);
    if (!isName) {
      socket->Connect({{address, server.Port}}, server, ticket, handlers);
      return;
    }
    // The host name is looked up on a detached thread, because that can take many seconds. The thread shares or copies
    // all objects that it needs.
    std::thread([context, server, ticket, handlers, socket = socket] {
      net::io_context own;
      boost::system::error_code error;
      std::vector<Socket::Tcp::endpoint> endpoints;
      for (const auto& found : Socket::Tcp::resolver(own).resolve(server.Host, std::to_string(server.Port), error)) {
        endpoints.push_back(found.endpoint());
      }
      // The endpoints are tried in random order, so that not all players try the same server first.
      std::ranges::shuffle(endpoints, std::random_device());
      socket->Connect(endpoints, server, ticket, handlers);
    }).detach();
  }

  ~WebSocketLine() override {
    for (auto wait = 0ms; wait < ForLastWords && GetState() == State::Open && !socket->IsWritten(); wait += 1ms) {
      std::this_thread::sleep_for(1ms);
    }
    socket->Close();
  }

  State GetState() const override {
    const std::lock_guard lock(inbox->Mutex);
    return inbox->State == State::Closed && !inbox->Messages.empty() ? State::Open : inbox->State;
  }

  void Send(std::string message) override { socket->Send(std::make_shared<const std::string>(std::move(message))); }

  std::optional<std::string> Receive() override {
    const std::lock_guard lock(inbox->Mutex);
    if (inbox->Messages.empty()) return {};
    auto message = std::move(inbox->Messages.front());
    inbox->Messages.pop_front();
    return message;
  }

private:
  static void setState(Inbox& inbox, State now) {
    const std::lock_guard lock(inbox.Mutex);
    if (inbox.State != State::Unproven) inbox.State = now;
  }

  std::shared_ptr<LineThreads> threads;
  std::shared_ptr<Inbox> inbox = std::make_shared<Inbox>();
  std::shared_ptr<Socket> socket;
};

std::unique_ptr<Line> OpenWebSocket(const ServerAddress& server, std::shared_ptr<LineThreads> threads) {
  return std::make_unique<WebSocketLine>(server, threads ? std::move(threads) : std::make_shared<LineThreads>(1));
}

}  // namespace engine
