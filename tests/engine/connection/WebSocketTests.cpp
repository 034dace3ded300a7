#include <gtest/gtest.h>

#include <algorithm>
#include <mutex>
#include <thread>

#include "engine/connection/Entrance.h"
#include "engine/connection/WebSocketLine.h"
#include "engine/connection/WebSocketServer.h"

namespace engine {

namespace {

using namespace std::chrono_literals;

/// Sends everything back, and admits or trusts whoever asks for it.
class EchoServer {
public:
  EchoServer()
      : server({0}, certificate, 2,
               {.OnOpened = [](int64_t, const std::string& address) { EXPECT_EQ(address, "127.0.0.1"); },
                .OnMessage =
                    [this](int64_t connection, std::string message, const std::shared_ptr<void>&) {
                      if (message == "admit" || message == "trust") server.Admit(connection, message == "trust");
                      server.Send(connection, std::make_shared<const std::string>(std::move(message)));
                    },
                .OnClosed = [this](int64_t) { ++Closed; },
                .OnTrouble = [](int64_t, const std::string&) {}}) {}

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
  Await([&] { return (message = line.Receive()) || line.GetState() >= Line::State::Closed; });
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
    EXPECT_EQ(line->GetState(), Line::State::Unproven);
  }
  const auto nowhere = OpenWebSocket({"127.0.0.1", 1, ""});
  EXPECT_EQ(Next(*nowhere), "(closed)");
  EXPECT_EQ(nowhere->GetState(), Line::State::Closed);
}

TEST(WebSockets, TakeLongMessagesFromThoseWhoAreTrusted) {
  EchoServer server;
  const std::string large(1'000'000, 'x');
  for (const std::string wish : {"nothing", "admit", "trust"}) {
    const auto line = OpenWebSocket(server.Address());
    line->Send(wish);
    EXPECT_EQ(Next(*line), wish);
    line->Send(large);
    EXPECT_EQ(Next(*line), wish == "trust" ? large : "(closed)") << wish;
  }
}

TEST(WebSockets, ReadNoMoreFromWhomTheyHaveNotAnswered) {
  const auto certificate = MakeCertificate();
  std::mutex mutex;
  std::vector<std::shared_ptr<void>> asked;
  size_t heard = 0;
  WebSocketServer server({0}, certificate, 2,
                         {.OnOpened = [](int64_t, const std::string&) {},
                          .OnMessage =
                              [&](int64_t, const std::string&, std::shared_ptr<void> question) {
                                const std::lock_guard lock(mutex);
                                asked.push_back(std::move(question));
                                ++heard;
                              },
                          .OnClosed = [](int64_t) {},
                          .OnTrouble = [](int64_t, const std::string&) {}});
  const auto hasHeard = [&](size_t count) {
    const std::lock_guard lock(mutex);
    return heard >= count;
  };
  const auto line = OpenWebSocket({"127.0.0.1", server.Port(), MarkOf(certificate)});
  constexpr size_t Questions = 40;
  for (size_t i = 0; i < Questions; ++i) line->Send("?");
  EXPECT_TRUE(Await([&] { return hasHeard(16); }));
  std::this_thread::sleep_for(100ms);
  EXPECT_FALSE(hasHeard(17));
  EXPECT_TRUE(Await([&] {
    std::vector<std::shared_ptr<void>> answered;
    const std::lock_guard lock(mutex);
    answered.swap(asked);
    return heard == Questions;
  }));
}

TEST(Entrance, LeavesRoomForOthers) {
  Entrance entrance(1'000);
  const Entrance::Time now{};
  // One network: a quarter of all connections, and 128 that talk at once.
  for (int i = 1; i <= 250; ++i) EXPECT_EQ(entrance.Arrive(i, "crowd", now), Entrance::Answer::Welcome);
  EXPECT_EQ(entrance.Arrive(251, "crowd", now), Entrance::Answer::NetworkFull);
  EXPECT_EQ(entrance.Arrive(252, "guest", now), Entrance::Answer::Welcome);
  for (int i = 1; i <= 200; ++i) entrance.Knock(i);
  EXPECT_EQ(entrance.TakeNext(now).size(), 128U);
  entrance.Knock(252);
  EXPECT_EQ(entrance.TakeNext(now), std::vector<Entrance::Id>{252});
  entrance.Admit(5);
  entrance.Leave(6);
  EXPECT_EQ(entrance.TakeNext(now), (std::vector<Entrance::Id>{200, 199}));

  // Who hasn't signed in has to go after a while, or when too many others come.
  for (int i = 1; i <= 200; ++i) entrance.OurTurn(i);
  EXPECT_TRUE(entrance.TakeLate(now).empty());
  for (int i = 1'001; i <= 1'250; ++i) entrance.Arrive(i, "second crowd", now + 20s);
  for (int i = 2'001; i <= 2'020; ++i) entrance.Arrive(i, "third crowd", now + 20s);
  EXPECT_EQ(entrance.TakeLate(now + 20s).size(), 19U);
  EXPECT_EQ(entrance.TakeLate(now + 30s).size(), 249U);
}

TEST(Entrance, IsNotBlockedByThoseWhoSayNothing) {
  Entrance entrance(10'000);
  Entrance::Time now{};
  for (int i = 1; i <= 600; ++i) {
    entrance.Arrive(i, "home", now);
    entrance.Knock(i);
  }
  const auto first = entrance.TakeNext(now);
  entrance.OurTurn(first[0]);  // He has asked something, and waits himself.
  entrance.Arrive(601, "home", now);
  entrance.Knock(601);
  EXPECT_TRUE(entrance.TakeLate(now + 500ms).empty());
  now += 1'100ms;
  const auto late = entrance.TakeLate(now);
  ASSERT_EQ(late.size(), 8U);
  EXPECT_FALSE(std::ranges::count(late, first[0]) || std::ranges::count(late, 601));
  entrance.Leave(late[0]);
  EXPECT_EQ(entrance.TakeNext(now), std::vector<Entrance::Id>{601});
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
      {"./play 192.168.1.5:4000/" + mark + " ", ServerAddress{"192.168.1.5", 4000, mark}},
      {"a\tb", {}},
  };
  for (const auto& [text, address] : cases) {
    EXPECT_EQ(ServerAddress::Parse(text), address) << text;
    EXPECT_EQ(address ? ServerAddress::Parse(address->Text()) : address, address) << text;
  }
}

}  // namespace engine
