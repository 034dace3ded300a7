#include <fmt/core.h>

#include <cstdlib>
#include <exception>

#include "game/shell/Application.h"

int main() {
  try {
    game::Application().Run();
    return EXIT_SUCCESS;
  } catch (const std::exception& error) {
    fmt::print(stderr, "{}\n", error.what());
    return EXIT_FAILURE;
  }
}
