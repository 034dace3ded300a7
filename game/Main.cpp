/*
 * Runs the game's client from its command line. A lone --help or --version is answered at once;
 * otherwise the scene templates are filled, a given server address is handed to ChooseGameServer,
 * and the Application takes over until Run returns. A std::exception from these later steps is
 * printed to stderr and becomes a failure code.
 */
#include <fmt/core.h>

#include <cstdlib>
#include <exception>
#include <string_view>

#include "engine/scene/Templates.h"
#include "engine/storage/Heap.h"
#include "game/foundation/ClientAppVersion.h"
#include "game/online/client/GameServer.h"
#include "game/program/OnlinePlay.h"
#include "game/scene/GameplayScene.h"
#include "game/shell/Application.h"

namespace {

constexpr const char* Help =
    "Trade and expand in the Roman Mediterranean.\n"
    "\n"
    "  tolvarine          starts the game\n"
    "  tolvarine ADDRESS  plays on this server from now on: the whole line that it shows, like 192.168.1.5:28753/...\n";

}  // namespace

int main(int count, char** words) {
  // Options count only when they stand alone: in `tolvarine x --help`, count is 3 and --help is
  // checked as a server address below.
  if (count == 2 && std::string_view(words[1]) == "--help") {
    fmt::print("{}", Help);
    return EXIT_SUCCESS;
  }
  if (count == 2 && std::string_view(words[1]) == "--version") {
    fmt::print("tolvarine {}\n", game::ClientAppVersion());
    return EXIT_SUCCESS;
  }
  engine::SpareMemory();
  try {
    engine::Templates scenes;
    game::AddGameplayScene(scenes);
    game::AddOnlinePlay(scenes);
    // Users may copy the whole line that a server shows, with the command before the address, so only the last word
    // counts.
    if (count >= 2 && !game::online::ChooseGameServer(words[count - 1])) {
      fmt::print(stderr, "This is not the whole address of a server.\n\n{}", Help);
      return EXIT_FAILURE;
    }
    game::Application(std::move(scenes)).Run();
    return EXIT_SUCCESS;
  } catch (const std::exception& error) {
    fmt::print(stderr, "{}\n", error.what());
    return EXIT_FAILURE;
  }
}
