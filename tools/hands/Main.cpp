// Plays the running program as typed lines say, with a mouse, fingers, keys and a gamepad.
#include <fmt/format.h>

#include <cstdlib>
#include <exception>

#include "engine/scene/Templates.h"
#include "game/gameplay/scene/GameplayScene.h"
#include "game/online/program/OnlinePlay.h"
#include "game/shell/Application.h"
#include "tools/hands/Hands.h"

int main(int count, char**) {
  if (count > 1) {
    fmt::print("Plays the running program as typed lines say. {}", HandsUsage);
    return EXIT_SUCCESS;
  }
  try {
    engine::Templates scenes;
    game::AddGameplayScene(scenes);
    game::AddOnlinePlay(scenes);
    game::Application program(std::move(scenes));
    ObeyTypedLines();
    program.Run();
  } catch (const std::exception& error) {
    fmt::print(stderr, "{}\n", error.what());
    return EXIT_FAILURE;
  }
  EndWhileObeying();
}
