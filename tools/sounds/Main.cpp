#include <cstdio>
#include <exception>

#include "tools/sounds/Effects.h"

/// make-sounds FOLDER: the build runs it for the sounds that play and test need.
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
