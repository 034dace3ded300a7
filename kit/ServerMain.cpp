#include "game/online/host/ServerProgram.h"
#include "kit/online/server/SecondLayer.h"

int main(int count, char** words) {
  return game::online::RunServerProgram(count, words, {game::online::systems::SecondLayer::Make});
}
