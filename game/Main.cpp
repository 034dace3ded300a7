#include <fmt/core.h>

#include <cstdlib>
#include <exception>

#include "game/shell/Application.h"
#include "game/shell/Options.h"

int main(int count, char** arguments) {
  try {
    const auto options = game::ReadOptions(count, arguments);
    game::Application program(options);
    if (options.Picture) {
      program.WritePicture(*options.Picture);
    } else {
      program.Run();
    }
    return EXIT_SUCCESS;
  } catch (const std::exception& error) {
    fmt::print(stderr, "{}\n", error.what());
    return EXIT_FAILURE;
  }
}
