/*
 * Tests the connections between clients and a server over real loopback sockets, and the rules of
 * admission without any. Most WebSockets tests start a server on a free port, open lines to it
 * with the mark of its certificate and poll with await, as the handlers of the server run on other
 * threads than the test. The AdmissionControl tests pass in the time themselves, so 30 seconds go
 * by without waiting. The last test reads addresses from text.
 */
#include <gtest/gtest.h>

#include <algorithm>
#include <mutex>
#include <thread>

#include "engine/connection/AdmissionControl.h"
#include "engine/connection/Socket.h"
#include "engine/connection/WebSocketLine.h"
#include "engine/connection/WebSocketServer.h"

namespace engine {

namespace {

using namespace std::chrono_literals;

/// A server that returns every message. Clients ask it by messages to be admitted or trusted.
class EchoServer {
public:
  EchoServer()
      : server({0}, certificate, 2,
               {.OnOpened = [](int64_t, const std::string& address) { EXPECT_EQ(address, "127.0.0.1"); },
                .OnMessage =
                    [this](int64_t connection, std::string message, const std::shared_ptr<PendingAnswer>&) {
                      // Admits before it answers, so a client that has its echo knows that the
                      // wish is already in force.
                      if (message == "admit" || message == "trust") server.Admit(connection, message == "trust");
                      server.Send(connection, std::make_shared<const std::string>(std::move(message)));
                    },
                .OnClosed = [this](int64_t) { ++Closed; },
                .OnTrouble = [](int64_t, const std::string&) {}}) {}

  ServerAddress Address() const { return {"127.0.0.1", server.Port(), MarkOf(certificate)}; }

  // Counted by the handlers of the server, so it is atomic, and it stands before the server to
  // outlive it.
  std::atomic<int> Closed = 0;

private:
  // Must stand before the server, whose constructor takes it.
  Certificate certificate = MakeCertificate();
  WebSocketServer server;
};

// Asks up to 2,000 times with 5 ms between, which gives the condition at least 10 seconds. A
// condition may have effects of its own, as in nextMessage, because no further call follows once
// it has returned true.
template <typename Condition>
bool await(Condition condition) {
  for (int i = 0; i < 2000; ++i) {
    if (condition()) return true;
    std::this_thread::sleep_for(5ms);
  }
  return false;
}

std::string nextMessage(Line& line) {
  std::optional<std::string> message;
  // Looks for a message before it looks at the state, so one that arrived ahead of the closing is
  // still returned. A timeout gives the same answer as a closed line.
  await([&] { return (message = line.Receive()) || line.GetState() >= Line::State::Closed; });
  return message.value_or("(closed)");
}

}  // namespace

TEST(WebSockets, CarryMessagesInTheirOrder) {
  EchoServer server;
  const auto first = OpenWebSocket(server.Address());
  auto second = OpenWebSocket(server.Address());
  for (int i = 0; i < 200; ++i) first->Send(std::to_string(i));
  second->Send("hello");
  for (int i = 0; i < 200; ++i) ASSERT_EQ(nextMessage(*first), std::to_string(i));
  EXPECT_EQ(nextMessage(*second), "hello");
  second.reset();
  EXPECT_TRUE(await([&] { return server.Closed == 1; }));
}

TEST(WebSockets, OpenOnlyToTheServerThatIsMeant) {
  EchoServer server;
  for (const std::string& mark : {std::string(32, '0'), std::string()}) {
    auto address = server.Address();
    address.Mark = mark;
    const auto line = OpenWebSocket(address);
    line->Send("password");
    // No echo comes back. The state tells a server that did not prove itself from one that cannot
    // be reached, which gives Closed below.
    EXPECT_EQ(nextMessage(*line), "(closed)");
    EXPECT_EQ(line->GetState(), Line::State::Unproven);
  }
  const auto nowhere = OpenWebSocket({"127.0.0.1", 1, ""});
  EXPECT_EQ(nextMessage(*nowhere), "(closed)");
  EXPECT_EQ(nowhere->GetState(), Line::State::Closed);
}

TEST(WebSockets, OpenWhereOneOfSeveralPlacesAnswers) {
  EchoServer server;
  net::io_context io;
  net::ssl::context tls(net::ssl::context::tls_client);
  const auto home = net::ip::make_address("127.0.0.1");
  const Socket::Tcp::endpoint sound(home, server.Address().Port);
  const Socket::Tcp::endpoint closed(home, 1);
  // A port where connections are never accepted. After the first one, the queue is full, and further ones get no
  // answer.
  Socket::Tcp::acceptor acceptor(io, {home, 0});
  acceptor.listen(0);
  const auto silent = acceptor.local_endpoint();
  Socket::Tcp::socket first(io);
  first.connect(silent);
  // A port where connections open, but messages get no answer.
  const Socket::Tcp::acceptor frozen(io, {home, 0});

  // The first list hides the one sound place behind a silent one and in front of others that fail.
  // The other two have no place that answers: one has only closed ports, one is empty.
  for (const auto& places :
       {std::vector{silent, sound, frozen.local_endpoint(), closed, silent}, std::vector{closed, closed}, {}}) {
    std::string events;
    const auto socket = std::make_shared<Socket>(Socket::Tcp::socket(io), tls, 1'000);
    socket->Connect(places, server.Address(), {},
                    {.OnOpened =
                         [&] {
                           events += "opened ";
                           socket->Close();
                         },
                     .OnMessage = {},
                     .OnClosed = [&events] { events += "closed"; }});
    io.restart();
    io.run();
    EXPECT_EQ(events, places.size() == 5 ? "opened closed" : "closed");
  }
}

TEST(WebSockets, NoticeSoonWhoVanishesBehindALongMessage) {
  EchoServer server;
  net::io_context io;
  net::ssl::context tls(net::ssl::context::tls_client);
  // A bare socket on the test's own context, instead of a line: it reads and answers only while
  // the test runs that context.
  const auto socket = std::make_shared<Socket>(Socket::Tcp::socket(io), tls, 100'000);
  int heard = 0;
  socket->Connect({{net::ip::make_address("127.0.0.1"), server.Address().Port}}, server.Address(), {},
                  {.OnOpened =
                       [&socket] {
                         socket->Send(std::make_shared<const std::string>("admit"));
                         socket->Send(std::make_shared<const std::string>(40'000, 'x'));
                       },
                   .OnMessage = [&heard](const std::string&, const std::shared_ptr<PendingAnswer>&) { ++heard; },
                   .OnClosed = [] {}});
  while (heard < 2 && io.run_one() > 0) continue;
  ASSERT_EQ(heard, 2);
  io.run_for(2s);
  // From now on, the client answers nothing.
  const auto isGone = [&server] { return server.Closed == 1; };
  // Each await lasts about 10 seconds, so the two together allow 20.
  EXPECT_TRUE(await(isGone) || await(isGone)) << "within 20 seconds";
}

TEST(WebSockets, TakeLongMessagesFromThoseWhoAreTrusted) {
  EchoServer server;
  const std::string large(1'000'000, 'x');
  for (const std::string wish : {"nothing", "admit", "trust"}) {
    const auto line = OpenWebSocket(server.Address());
    line->Send(wish);
    // The echo proves that the wish has been handled before the long message is sent.
    EXPECT_EQ(nextMessage(*line), wish);
    line->Send(large);
    EXPECT_EQ(nextMessage(*line), wish == "trust" ? large : "(closed)") << wish;
  }
}

// A question counts as unanswered as long as its PendingAnswer exists. The test keeps them all in
// a vector and thereby holds back the reading, then lets go of them.
TEST(WebSockets, ReadNoMoreFromWhomTheyHaveNotAnswered) {
  const auto certificate = MakeCertificate();
  std::mutex mutex;
  std::vector<std::shared_ptr<PendingAnswer>> asked;
  size_t heard = 0;
  WebSocketServer server({0}, certificate, 2,
                         {.OnOpened = [](int64_t, const std::string&) {},
                          .OnMessage =
                              [&](int64_t, const std::string&, std::shared_ptr<PendingAnswer> question) {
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
  EXPECT_TRUE(await([&] { return hasHeard(16); }));
  std::this_thread::sleep_for(100ms);
  EXPECT_FALSE(hasHeard(17));
  // Takes all held questions out and destroys them, which lets the server read on. At most 16 are
  // held at a time, so 40 questions take several passes.
  EXPECT_TRUE(await([&] {
    // Declared before the lock and so destroyed after it: the questions are released when the
    // mutex is free again for the handler.
    std::vector<std::shared_ptr<PendingAnswer>> answered;
    const std::lock_guard lock(mutex);
    answered.swap(asked);
    return heard == Questions;
  }));
}

TEST(WebSockets, ReadThoseSlowlyWhoAskForTooMuch) {
  const auto certificate = MakeCertificate();
  const auto answer = std::make_shared<const std::string>(1'000'000, 'x');
  std::atomic<bool> isSlow = false;
  // The handler needs the server that is only being constructed here. The pointer is set before a
  // client connects, thus before the first message.
  WebSocketServer* self = nullptr;
  WebSocketServer server({0}, certificate, 2,
                         {.OnOpened = [](int64_t, const std::string&) {},
                          .OnMessage = [&](int64_t connection, const std::string&,
                                           const std::shared_ptr<PendingAnswer>&) { self->Send(connection, answer); },
                          .OnClosed = [](int64_t) {},
                          .OnTrouble = [&](int64_t, const std::string&) { isSlow = true; }});
  self = &server;
  const auto line = OpenWebSocket({"127.0.0.1", server.Port(), MarkOf(certificate)});
  int answers = 0;
  // Each answer of 1,000,000 characters is read in full before the next question. The server must
  // report trouble by the twelfth answer, but not before the eighth.
  for (; answers < 12 && !isSlow; ++answers) {
    line->Send("?");
    ASSERT_EQ(nextMessage(*line).size(), answer->size());
  }
  EXPECT_TRUE(isSlow);
  EXPECT_GT(answers, 7) << "players get some long lists and games in a row";
}

TEST(WebSockets, LetPlayersReadThousandsOfNewsAtOnce) {
  constexpr int News = 5'000;
  const auto certificate = MakeCertificate();
  const auto news = std::make_shared<const std::string>("news");
  WebSocketServer* self = nullptr;
  WebSocketServer server({0}, certificate, 2,
                         {.OnOpened = [](int64_t, const std::string&) {},
                          .OnMessage =
                              [&](int64_t connection, const std::string&, const std::shared_ptr<PendingAnswer>&) {
                                for (int i = 0; i < News; ++i) self->Send(connection, news);
                              },
                          .OnClosed = [](int64_t) {},
                          .OnTrouble = [](int64_t, const std::string&) {}});
  self = &server;
  const auto line = OpenWebSocket({"127.0.0.1", server.Port(), MarkOf(certificate)});
  line->Send("?");
  int heard = 0;
  EXPECT_TRUE(await([&] {
    while (line->Receive()) ++heard;
    return heard == News;
  })) << heard;
}

TEST(AdmissionControl, LetsFewOfOneNetworkSignInAtOnce) {
  AdmissionControl admission(1'000);
  const AdmissionControl::Time now{};
  for (int i = 1; i <= 250; ++i) admission.Add(i, "crowd", now);
  admission.Add(252, "guest", now);
  for (int i = 1; i <= 200; ++i) admission.QueueHandshake(i);
  // One network gets 128 handshakes at a time, and 72 of its 200 keep waiting. The guest is from
  // another network and is served at once.
  EXPECT_EQ(admission.TakeHandshakes(now).size(), 128U);
  admission.QueueHandshake(252);
  EXPECT_EQ(admission.TakeHandshakes(now), std::vector<AdmissionControl::Id>{252});
  admission.SignIn(5);
  admission.Remove(6);
  // A sign-in and a removal free one place each, and the places go to the newest of those who
  // wait.
  EXPECT_EQ(admission.TakeHandshakes(now), (std::vector<AdmissionControl::Id>{200, 199}));

  // Connections without a user are closed after a while, or when there are too many of them.
  for (int i = 1; i <= 200; ++i) admission.StopSilenceTimer(i);
  EXPECT_TRUE(admission.FindLate(now).empty());
  for (int i = 1'001; i <= 1'250; ++i) admission.Add(i, "second crowd", now + 20s);
  for (int i = 2'001; i <= 2'020; ++i) admission.Add(i, "third crowd", now + 20s);
  // Without a user are 248 of the first crowd (5 signed in, 6 is gone), the guest, 250 and 20: 519
  // in all. Beyond 500, half of the limit, 19 are too many.
  EXPECT_EQ(admission.FindLate(now + 20s).size(), 19U);
  // Now the 248 and the guest, all added 30 seconds ago, have used up their time. The 270 later
  // ones have not.
  EXPECT_EQ(admission.FindLate(now + 30s).size(), 249U);
}

TEST(AdmissionControl, GivesNewcomersTimeWhileOthersOpenThousandsOfConnections) {
  AdmissionControl admission(1'000);
  admission.Add(1, "home", {});
  // Of these 899 connections, 300 belong to the second enemy and 599 to the first. With the one
  // from home they are 900, which is 400 above the 500 that may stay without a user.
  for (int i = 2; i <= 900; ++i) admission.Add(i, i % 3 == 0 ? "second enemy" : "enemy", {});
  const auto late = admission.FindLate({});
  EXPECT_EQ(late.size(), 400U);
  EXPECT_EQ(std::ranges::count(late, 1), 0);
}

TEST(AdmissionControl, ClosesSilentConnectionsThatOthersWaitFor) {
  AdmissionControl admission(10'000);
  AdmissionControl::Time now{};
  for (int i = 1; i <= 600; ++i) {
    admission.Add(i, "home", now);
    admission.QueueHandshake(i);
  }
  const auto first = admission.TakeHandshakes(now);
  admission.StopSilenceTimer(first[0]);  // This client waits for an answer of the server.
  admission.Add(601, "home", now);
  admission.QueueHandshake(601);
  EXPECT_TRUE(admission.FindLate(now + 500ms).empty());
  now += 1'100ms;
  const auto late = admission.FindLate(now);
  // Eight go at once; neither the client whose timer was stopped nor the newcomer is among them.
  ASSERT_EQ(late.size(), 8U);
  EXPECT_FALSE(std::ranges::count(late, first[0]) || std::ranges::count(late, 601));
  admission.Remove(late[0]);
  // The one free place goes to the newest connection, ahead of older ones in the queue.
  EXPECT_EQ(admission.TakeHandshakes(now), std::vector<AdmissionControl::Id>{601});
}

TEST(AdmissionControl, MakesRoomInTheLargestNetwork) {
  constexpr int Most = 800;
  for (const int enemies : {1, 2, 4, 7, 50, 300}) {
    AdmissionControl admission(Most);
    int64_t last = 0;
    const auto add = [&](const std::string& network) {
      const auto id = ++last;
      const auto surplus = admission.Add(id, network, {});
      admission.SignIn(id);
      return surplus;
    };
    const auto besiege = [&](int count) {
      for (int i = 0; i < count; ++i) add("enemy " + std::to_string(i % enemies));
    };
    // Adds three times as many as there is room for, so every later connection needs another one
    // to go.
    besiege(3 * Most);
    // One connection less than the share of each hostile network.
    const auto firstGuest = last + 1;
    // With 4 enemies this is 800 / 5 - 1 = 159 guests, with 300 it is 800 / 301 - 1 = 1, as the
    // division rounds down. Every guest must push out an earlier connection of an enemy and none
    // of the other guests.
    for (int i = 0; i < Most / (enemies + 1) - 1; ++i) {
      const auto surplus = add("home");
      EXPECT_TRUE(surplus && *surplus < firstGuest) << enemies;
    }
    const auto lastGuest = last;
    for (int i = 0; i < Most; ++i) {
      const auto surplus = add("enemy " + std::to_string(i % enemies));
      EXPECT_TRUE(surplus && (*surplus < firstGuest || *surplus > lastGuest)) << enemies;
    }
  }
}

TEST(ServerAddress, IsReadFromItsText) {
  const std::string mark = "0123456789abcdef0123456789abcdef";
  struct Case {
    std::string Text;
    std::optional<ServerAddress> Address;
  };
  // An empty address stands for a text that must be refused, such as port 0 or a missing host. A
  // text with several words, like a pasted command, yields the address in it.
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
    // An address written as text must be read back as the same. A refused text has nothing to
    // write, so its empty value is compared with itself.
    EXPECT_EQ(address ? ServerAddress::Parse(address->Text()) : address, address) << text;
  }
}

}  // namespace engine
