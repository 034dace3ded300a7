/*
 * Hands the command line to RunServerProgram, whose result becomes the exit code.
 */
#include "game/online/host/ServerProgram.h"

int main(int count, char** words) {
  return game::online::RunServerProgram(count, words);
}
