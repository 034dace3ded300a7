#include <gtest/gtest.h>

#include <thread>

#include "engine/connection/WebSocketLine.h"
#include "engine/storage/TemporaryFolder.h"
#include "game/online/client/Connection.h"
#include "game/online/host/Host.h"

namespace game::online {

namespace {

using namespace std::chrono_literals;

/// Somebody at another machine.
struct Player {
  explicit Player(uint16_t& port, const std::string& mark)
      : Line(
            [&port, mark] {
              return engine::OpenWebSocket({"127.0.0.1", port, mark});
            },
            [] { return std::chrono::steady_clock::now().time_since_epoch() / 1ms; }) {}

  template <typename T>
  typename T::Answer Ask(const T& request) {
    std::optional<typename T::Answer> got;
    Line.Ask(request, [&got](const Error& error, const typename T::Answer& answer) {
      EXPECT_EQ(error.Message, "");
      got = answer;
    });
    Await([&got] { return got.has_value(); });
    return got.value_or(typename T::Answer{});
  }

  template <typename Condition>
  void Await(Condition condition) {
    for (int i = 0; i < 4000 && !condition(); ++i) {
      Line.Serve();
      std::this_thread::sleep_for(5ms);
    }
    EXPECT_TRUE(condition());
  }

  Connection Line;
};

}  // namespace

TEST(Host, KeepsAccountsAndSessionsThroughARestart) {
  const engine::TemporaryFolder folder;
  auto host = std::make_unique<Host>(Host::Settings{0, folder.Path()});
  uint16_t port = host->Port();
  Player anna(port, host->Mark());
  const auto account = anna.Ask(SignUp{"anna", "anna@example.com", "a good password", "Anna"}).Account;
  EXPECT_EQ(account.DisplayName, "Anna");

  bool hasReturned = false;
  const auto returned = anna.Line.OnReturned.Subscribe([&] { hasReturned = true; });
  host.reset();
  host = std::make_unique<Host>(Host::Settings{0, folder.Path()});
  port = host->Port();
  anna.Await([&] { return hasReturned; });

  Player elsewhere(port, host->Mark());
  EXPECT_EQ(elsewhere.Ask(SignIn{"anna@example.com", "a good password"}).Account.UserId, account.UserId);
  std::optional<Error> refusal;
  elsewhere.Line.Ask(SignIn{"anna", "a bad password"}, [&](const Error& error, const SignedIn&) { refusal = error; });
  elsewhere.Await([&] { return refusal.has_value(); });
  EXPECT_EQ(refusal->Code, static_cast<int32_t>(AccountError::InvalidPassword));
}

}  // namespace game::online
