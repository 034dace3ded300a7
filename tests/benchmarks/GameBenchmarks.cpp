#include <benchmark/benchmark.h>

#include "game/ai/driver/UsefulCard.h"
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
  for (auto _ : state) GameModel model(FromJsonToDictionary(saved));
}
BENCHMARK(Load)->Unit(benchmark::kMillisecond);

/// Finds the hints on useful cards for six players late in a game. The program does this between two frames.
void SixHints(benchmark::State& state) {
  const auto map = static_cast<MapName>(state.range(0));
  AIGame game({map, std::vector(6, PlayerType::AIEasy), PlainRules(), 1});
  while (game.Rounds() < 15 && game.PlayDecision()) {
  }
  for (auto _ : state) {
    for (int32_t seat = 0; seat < 6; ++seat) benchmark::DoNotOptimize(ai::FindUsefulCards(game.Model(), seat));
  }
  state.SetLabel(std::string(NameOf(map)));
}
BENCHMARK(SixHints)->DenseRange(1, 15, 2)->Unit(benchmark::kMillisecond);

}  // namespace
