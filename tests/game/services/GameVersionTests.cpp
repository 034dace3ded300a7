/*
 * Walks GameVersionManager through an unreadable answer, a valid one and a check that comes too
 * early. The manager sends its first request by itself in the first frame, and later ones follow a
 * call. Online play stays open until a valid answer closes it.
 */
#include <gmock/gmock.h>

#include "engine/scene/Scene.h"
#include "engine/storage/Log.h"
#include "game/foundation/FreshSettings.h"
#include "game/foundation/SaveDataHandler_core.h"
#include "game/services/web/GameVersionManager.h"
#include "tests/engine/network/FakeHttpClient.h"

using namespace game;

TEST(GameVersion, TheServerMayCloseOnlinePlay) {
  const FreshSettings settings;
  const engine::LogCapture log;
  engine::FakeHttpClient http;
  engine::Scene scene;
  // Client and address are set while the node is being built, so they are in place when the first
  // frame sends the request.
  scene.AddRoot("Version", [&](engine::Node& node) {
    auto& manager = node.Add<GameVersionManager>();
    manager.Http = &http;
    EXPECT_EQ(std::exchange(manager.ServerAddress, "https://maker.example"), "") << "this build asks nobody";
  });
  auto& manager = GameVersionManager::Instance();
  int checks = 0;
  const auto subscription = manager.OnVersionDataCheckedWithServer.Subscribe([&] { ++checks; });

  scene.RunFrame(0);
  ASSERT_EQ(http.Requests.size(), 1U);
  const auto& form = http.Requests[0].Form;
  EXPECT_EQ(form[0], std::pair(std::string("platform"), std::string("2")));
  EXPECT_EQ(form[2], std::pair(std::string("language"), std::string("English")));
  // An answer that can't be read raises no event and doesn't start the ten minutes of waiting, so
  // the next check may ask again at once.
  http.Answer({200, "no json", ""});
  scene.RunFrame(0);
  EXPECT_TRUE(manager.IsOnlinePlayAvailable()) << "open until the server says otherwise";
  EXPECT_EQ(checks, 0);

  manager.CheckVersionWithServer();
  // State 3 closes online play and has the title "Maintenance". The second frame shows that the
  // event isn't raised again.
  http.Answer({200, R"({"OnlineMultiplayerState": 3, "CurrentVersion": "2.0.1"})", ""});
  scene.RunFrame(0);
  scene.RunFrame(0);
  EXPECT_FALSE(manager.IsOnlinePlayAvailable());
  EXPECT_EQ(manager.VersionData().CurrentVersion, "2.0.1");
  EXPECT_EQ(VersionData::GetOnlineMultiplayerMessageTitleForState(manager.OnlineMultiplayerState()), "Maintenance");
  EXPECT_EQ(checks, 1);

  manager.CheckVersionWithServer();
  EXPECT_EQ(http.Requests.size(), 2U) << "not again within ten minutes";
}
