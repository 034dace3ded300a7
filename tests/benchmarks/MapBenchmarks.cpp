#include <benchmark/benchmark.h>

#include "engine/graphics/Image.h"
#include "game/cartography/MapPainter.h"
#include "game/foundation/Enums.h"

using namespace game;

namespace {

void surveyABoard(benchmark::State& state) {
  const BoardFile board = ReadBoard(MapName::Italy);
  for (auto _ : state) benchmark::DoNotOptimize(Survey(board));
}
BENCHMARK(surveyABoard)->Unit(benchmark::kMillisecond);

/// Paints a tile of the map around Florentia. The argument is the level of detail.
void paintATile(benchmark::State& state) {
  const Survey survey(ReadBoard(MapName::Italy));
  const MapPainter painter(survey, MapPainter::Look::Antique);
  const auto level = static_cast<int>(state.range(0));
  for (auto _ : state) benchmark::DoNotOptimize(painter.Paint(level, glm::ivec2(3900, 3700) >> level, {512, 512}));
}
BENCHMARK(paintATile)->DenseRange(0, 4)->Unit(benchmark::kMillisecond);

}  // namespace
