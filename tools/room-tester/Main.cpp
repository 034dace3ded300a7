// Opens copies of the online games that people play, to find those that no longer load.
#include <fmt/format.h>

#include <cstdlib>
#include <exception>
#include <filesystem>
#include <stdexcept>
#include <string_view>

#include "engine/connection/ServerAddress.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Templates.h"
#include "engine/storage/Disk.h"
#include "game/scene/GameplayScene.h"
#include "game/shell/Application.h"
#include "game/shell/loading/SceneLoader_core.h"
#include "kit/online/records/Json.h"
#include "tools/hands/Hands.h"
#include "tools/room-tester/RoomTesterScene.h"

namespace {

constexpr const char* Usage = R"(Opens copies of the online games that people play, to find those that no longer load.

  room-tester FOLDER [--second-layer] [--hands]

  --second-layer   tests the rooms of the second layer of online play
  --hands          typed lines use its window, as in the program hands

The folder is the tester's own. What became of each room stands there in tolvarine/roomTesterRoomData.json. Its file
servers.json is secret:

  {"main": {"server": "HOST:PORT/MARK", "email": "...", "password": "..."},
   "test": {"server": "HOST:PORT/MARK", "email": "...", "password": "..."},
   "rooms": 3}

People play at the main server. The copies are opened at the test server. Both must know the account as a developer's:
tolvarine-server developer E-MAIL. "rooms" says how many rooms a search tests at most; with 0, it tests all.
Without it, a search tests 3 rooms, and 10 of the second layer.
)";

game::RoomTesterSettings readSettings(const std::filesystem::path& file) {
  const auto text = engine::Disk().Read(file);
  const auto settings = game::online::systems::FromJson<game::RoomTesterSettings>(text.value_or(""));
  if (!settings) throw std::runtime_error(fmt::format("{} names no servers.\n\n{}", file.string(), Usage));
  const auto main = engine::ServerAddress::Parse(settings->main.server);
  const auto test = engine::ServerAddress::Parse(settings->test.server);
  if (!main || !test) throw std::runtime_error("A server is named like 192.168.1.5:28753/MARK.");
  if (main == test) throw std::runtime_error("The copies would stand among the games of the players.");
  return *settings;
}

}  // namespace

int main(int count, char** words) {
  std::filesystem::path folder;
  auto layer = game::RoomLayer::Live;
  bool hands = false;
  bool areOptionsKnown = true;
  for (int i = 1; i < count; ++i) {
    const std::string_view word = words[i];
    if (word == "--second-layer") {
      layer = game::RoomLayer::Matches;
    } else if (word == "--hands") {
      hands = true;
    } else if (!word.starts_with("--")) {
      folder = std::filesystem::absolute(word);
    } else {
      areOptionsKnown = false;
    }
  }
  if (folder.empty() || !areOptionsKnown) {
    fmt::print("{}", Usage);
    return EXIT_SUCCESS;
  }
  try {
    const auto settings = readSettings(folder / "servers.json");
    // Uses a folder of its own, so that the developer's games and settings don't change.
    setenv("XDG_DATA_HOME", folder.c_str(), true);
    engine::Templates scenes;
    game::AddGameplayScene(scenes);
    game::AddRoomTesterScene(scenes, settings, layer);
    game::Application program(std::move(scenes));
    game::SceneLoader_core::Instance().LoadRoomTesterScene();
    if (hands) {
      ShowHands(engine::Scene::Current());
      ObeyTypedLines();
    }
    program.Run();
  } catch (const std::exception& error) {
    fmt::print(stderr, "{}\n", error.what());
    return EXIT_FAILURE;
  }
  if (hands) EndWhileObeying();
  return EXIT_SUCCESS;
}
