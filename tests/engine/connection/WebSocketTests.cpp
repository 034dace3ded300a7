#include <gtest/gtest.h>

#include <mutex>
#include <thread>

#include "engine/connection/WebSocketLine.h"
#include "engine/connection/WebSocketServer.h"

namespace engine {

namespace {

using namespace std::chrono_literals;

/// Sends everything back, and admits whoever asks for it.
class EchoServer {
public:
  EchoServer()
      : server(0, certificate, 2,
               {.OnOpened = [](int64_t, const std::string& address) { EXPECT_EQ(address, "127.0.0.1"); },
                .OnMessage =
                    [this](int64_t connection, std::string message) {
                      if (message == "admit") server.Admit(connection);
                      server.Send(connection, std::make_shared<const std::string>(std::move(message)));
                    },
                .OnClosed = [this](int64_t) { ++Closed; }}) {}

  ServerAddress Address() const { return {"127.0.0.1", server.Port(), MarkOf(certificate)}; }

  std::atomic<int> Closed = 0;

private:
  Certificate certificate = MakeCertificate();
  WebSocketServer server;
};

template <typename Condition>
bool Await(Condition condition) {
  for (int i = 0; i < 2000; ++i) {
    if (condition()) return true;
    std::this_thread::sleep_for(5ms);
  }
  return false;
}

std::string Next(Line& line) {
  std::optional<std::string> message;
  Await([&] { return (message = line.Receive()) || line.GetState() == Line::State::Closed; });
  return message.value_or("(closed)");
}

}  // namespace

TEST(WebSockets, CarryMessagesInTheirOrder) {
  EchoServer server;
  const auto first = OpenWebSocket(server.Address());
  auto second = OpenWebSocket(server.Address());
  for (int i = 0; i < 200; ++i) first->Send(std::to_string(i));
  second->Send("hello");
  for (int i = 0; i < 200; ++i) ASSERT_EQ(Next(*first), std::to_string(i));
  EXPECT_EQ(Next(*second), "hello");
  second.reset();
  EXPECT_TRUE(Await([&] { return server.Closed == 1; }));
}

TEST(WebSockets, OpenOnlyToTheServerThatIsMeant) {
  EchoServer server;
  for (const std::string& mark : {std::string(32, '0'), std::string()}) {
    auto address = server.Address();
    address.Mark = mark;
    const auto line = OpenWebSocket(address);
    line->Send("password");
    EXPECT_EQ(Next(*line), "(closed)");
  }
  EXPECT_EQ(Next(*OpenWebSocket({"127.0.0.1", 1, ""})), "(closed)");
}

TEST(WebSockets, TakeLargeMessagesFromThoseWhoWereAdmitted) {
  EchoServer server;
  const std::string large(1'000'000, 'x');
  const auto stranger = OpenWebSocket(server.Address());
  stranger->Send(large);
  EXPECT_EQ(Next(*stranger), "(closed)");
  const auto known = OpenWebSocket(server.Address());
  known->Send("admit");
  EXPECT_EQ(Next(*known), "admit");
  known->Send(large);
  EXPECT_EQ(Next(*known), large);
}

TEST(ServerAddress, IsReadFromItsText) {
  const std::string mark = "0123456789abcdef0123456789abcdef";
  struct Case {
    std::string Text;
    std::optional<ServerAddress> Address;
  };
  const Case cases[] = {
      {"192.168.1.5:4000/" + mark, ServerAddress{"192.168.1.5", 4000, mark}},
      {"play.example.com", ServerAddress{"play.example.com", ServerAddress::UsualPort, ""}},
      {"[::1]:4000", ServerAddress{"::1", 4000, ""}},
      {"host:0", {}},
      {"host:port", {}},
      {"host/mark", {}},
      {":4000", {}},
      {"a b", {}},
  };
  for (const auto& [text, address] : cases) {
    EXPECT_EQ(ServerAddress::Parse(text), address) << text;
    EXPECT_EQ(address ? ServerAddress::Parse(address->Text()) : address, address) << text;
  }
}

}  // namespace engine
