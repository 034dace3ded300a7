#include <fmt/core.h>

#include <cstdlib>
#include <exception>

#include "engine/scene/Templates.h"
#include "engine/storage/Heap.h"
#include "game/gameplay/scene/GameplayScene.h"
#include "game/shell/Application.h"

int main() {
  engine::SpareMemory();
  try {
    engine::Templates scenes;
    game::AddGameplayScene(scenes);
    game::Application(std::move(scenes)).Run();
    return EXIT_SUCCESS;
  } catch (const std::exception& error) {
    fmt::print(stderr, "{}\n", error.what());
    return EXIT_FAILURE;
  }
}
