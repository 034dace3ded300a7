/*
 * Times single operations on a game in its last round: ending a turn, undoing it, copying, saving
 * and loading. Each benchmark grows its own game before its loop, so the thousands of entities
 * cost no measured time.
 */
#include <benchmark/benchmark.h>

#include "game/foundation/EnumNames.h"
#include "game/foundation/JsonDictionary.h"
#include "game/workbench/AIGame.h"
#include "tests/game/rules/Games.h"

namespace {

using namespace game;

/// A game of six players with as many entities as a long game has in its last round.
std::unique_ptr<GameModel> lastRound() {
  auto model = std::make_unique<GameModel>(NewGame(6), 7);
  while (model->World().EntityCount() < 12'000) EndTurn(*model);
  return model;
}

void Move(benchmark::State& state) {
  const auto model = lastRound();
  for (auto _ : state) EndTurn(*model);
}
// The game moves on with every iteration, so a fixed count keeps runs comparable: each covers the
// same number of turns.
BENCHMARK(Move)->Unit(benchmark::kMicrosecond)->Iterations(2000);

void MoveAndUndo(benchmark::State& state) {
  const auto model = lastRound();
  for (auto _ : state) {
    EndTurn(*model);
    model->Revert(-1);
  }
}
BENCHMARK(MoveAndUndo)->Unit(benchmark::kMicrosecond);

void FiveCopies(benchmark::State& state) {
  const auto model = lastRound();
  for (auto _ : state) {
    for (int i = 0; i < 5; ++i) benchmark::DoNotOptimize(model->GetCopy());
  }
}
BENCHMARK(FiveCopies)->Unit(benchmark::kMillisecond);

void Save(benchmark::State& state) {
  const auto model = lastRound();
  for (auto _ : state) benchmark::DoNotOptimize(FromDictionaryToJson(model->toDict()));
}
BENCHMARK(Save)->Unit(benchmark::kMillisecond);

void Load(benchmark::State& state) {
  const std::string saved = FromDictionaryToJson(lastRound()->toDict());
  // The text is made once, so the loop times the parsing, the building of the model and its
  // destruction.
  for (auto _ : state) GameModel model(FromJsonToDictionary(saved));
}
BENCHMARK(Load)->Unit(benchmark::kMillisecond);

}  // namespace
