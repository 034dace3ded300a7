#include <gmock/gmock.h>

#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <sstream>

#include "Allocations.h"
#include "engine/graphics/Display.h"
#include "engine/graphics/Frame.h"
#include "engine/graphics/Image.h"
#include "engine/graphics/Stage.h"
#include "engine/graphics/Window.h"
#include "engine/scene/Scene.h"
#include "engine/storage/Log.h"
#include "tests/engine/interface/RandomUser.h"
#include "tools/gallery/pages/Gallery.h"
#include "tools/gallery/pages/Pages.h"

namespace gallery {
namespace {

using engine::Image;

constexpr size_t MostDrawCalls = 19;
/// The pictures to compare with are so many times smaller than the screen. Letters and edges may differ by a little.
constexpr int Shrinking = 5;
constexpr int LargestDifference = 40;
constexpr double LargestMeanDifference = 1.5;

/// Each pixel is the mean of a square, in 32 steps for each colour so that the files stay small.
Image shrink(const Image& large) {
  Image small(large.Size / Shrinking);
  for (int place = 0; place < small.Size.x * small.Size.y; ++place) {
    const glm::ivec2 corner = glm::ivec2(place % small.Size.x, place / small.Size.x) * Shrinking;
    glm::ivec4 sum(0);
    for (int pixel = 0; pixel < Shrinking * Shrinking; ++pixel) {
      sum += glm::ivec4(large.At(corner.x + pixel % Shrinking, corner.y + pixel / Shrinking));
    }
    for (int channel = 0; channel < 4; ++channel) {
      small.Pixels[place * 4 + channel] = sum[channel] / (Shrinking * Shrinking) & 0xF8;
    }
  }
  return small;
}

Image readPicture(const std::filesystem::path& file) {
  std::ostringstream bytes;
  bytes << std::ifstream(file, std::ios::binary).rdbuf();
  return engine::ReadPng(bytes.str());
}

bool looksLike(const Image& now, const Image& before) {
  if (now.Size != before.Size) return false;
  int largest = 0;
  double sum = 0;
  for (size_t byte = 0; byte < now.Pixels.size(); ++byte) {
    const int difference = std::abs(now.Pixels[byte] - before.Pixels[byte]);
    largest = std::max(largest, difference);
    sum += difference;
  }
  const double mean = sum / static_cast<double>(now.Pixels.size());
  if (largest <= LargestDifference && mean <= LargestMeanDifference) return true;
  ADD_FAILURE() << "colours differ by up to " << largest << ", " << mean << " on average";
  return false;
}

TEST(PageTests, LookAsTheyDid) {
  engine::Window window({.Size = {1280, 720}, .Hidden = true});
  engine::Scene scene;
  engine::Display display(scene, window);
  Gallery gallery(scene);
  for (const Page& page : Pages) {
    gallery.Show(page.Name);
    gallery.LetMove();
    const Image now = shrink(display.Capture());
    const size_t drawCalls = scene.Service<engine::Stage>().Shown().Calls.size();
    EXPECT_LE(drawCalls, MostDrawCalls) << page.Name;

    const std::string name = std::string(page.Name) + ".png";
    const auto wanted = std::filesystem::path(SOURCE_FOLDER) / "tests/tools/gallery/pages/pictures" / name;
    if (exists(wanted) && looksLike(now, readPicture(wanted))) continue;
    const auto seen = std::filesystem::path(testing::TempDir()) / name;
    engine::WritePng(seen, now);
    ADD_FAILURE() << "If " << page.Name << " shall look as it does now: cp '" << seen.string() << "' '"
                  << wanted.string() << "'";
  }
}

TEST(PageTests, StandWhateverTheUserDoes) {
  const engine::LogCapture log;
  for (const Page& page : Pages) {
    engine::Scene scene;
    Gallery gallery(scene);
    gallery.Show(page.Name);
    engine::RandomUser user(scene, page.Name.size());
    for (int frame = 0; frame < 200; ++frame) {
      user.Act();
      scene.RunFrame(0.05);
      scene.Service<engine::Stage>().Collect();
    }
  }
  EXPECT_THAT(log.Errors(), testing::IsEmpty());
}

TEST(PageTests, RestWhileNothingMoves) {
  engine::Scene scene;
  Gallery gallery(scene);
  auto& stage = scene.Service<engine::Stage>();
  gallery.Show("Layouts");
  gallery.LetMove();
  EXPECT_TRUE(stage.Collect());

  const size_t before = CountAllocations();
  gallery.LetMove();
  const bool isDrawnAgain = stage.Collect();
  EXPECT_EQ(CountAllocations(), before);
  EXPECT_FALSE(isDrawnAgain);
}

}  // namespace
}  // namespace gallery
