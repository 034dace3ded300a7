#include <fmt/core.h>

#include <cstdlib>
#include <exception>

#include "engine/scene/Templates.h"
#include "engine/storage/Heap.h"
#include "game/gameplay/scene/GameplayScene.h"
#include "game/online/client/GameServer.h"
#include "game/online/program/OnlinePlay.h"
#include "game/shell/Application.h"

/// Its only argument is the address of the server to play on from now on.
int main(int count, char** words) {
  engine::SpareMemory();
  try {
    engine::Templates scenes;
    game::AddGameplayScene(scenes);
    game::AddOnlinePlay(scenes);
    if (count > 1 && !game::online::ChooseGameServer(words[1])) {
      fmt::print(stderr, "{} is no address of a server, like 192.168.1.5:28753.\n", words[1]);
      return EXIT_FAILURE;
    }
    game::Application(std::move(scenes)).Run();
    return EXIT_SUCCESS;
  } catch (const std::exception& error) {
    fmt::print(stderr, "{}\n", error.what());
    return EXIT_FAILURE;
  }
}
