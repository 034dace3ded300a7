#include <cstdio>
#include <exception>

#include "tools/sounds/Effects.h"

/// Usage: make-sounds FOLDER. The build runs this program to make the sound effects.
int main(int count, char** arguments) {
  if (count != 2) {
    std::fputs("usage: make-sounds FOLDER\n", stderr);
    return 2;
  }
  try {
    sounds::RecordEffects(arguments[1]);
  } catch (const std::exception& error) {
    std::fprintf(stderr, "make-sounds: %s\n", error.what());
    return 1;
  }
}
