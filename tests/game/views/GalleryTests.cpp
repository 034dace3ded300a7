/*
 * Tests the gallery pages in three ways. Each page is drawn, shrunk and compared with a stored
 * reference picture, and its draw calls are counted. Then a random user acts on each page while
 * the log is watched for errors. Finally, one settled page must neither allocate memory nor ask to
 * be drawn again.
 */
#include <gmock/gmock.h>

#include <algorithm>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <sstream>

#include "engine/graphics/Frame.h"
#include "engine/graphics/Image.h"
#include "engine/graphics/Stage.h"
#include "engine/graphics/Window.h"
#include "engine/storage/Log.h"
#include "game/views/ViewStage.h"
#include "tests/engine/interface/RandomUser.h"
#include "tests/game/views/Allocations.h"

namespace game {
namespace {

using engine::Image;

constexpr glm::ivec2 ScreenSize{1920, 1080};
constexpr size_t MostDrawCalls = 25;
/// The reference pictures are smaller than the screen by this factor. Letters and edges may differ slightly.
constexpr int Shrinking = 6;
// Counted in colour values from 0 to 255. One step of the reduced colours is 8, so a single value
// may be off by five steps.
constexpr int LargestDifference = 40;
constexpr double LargestMeanDifference = 1.5;

std::vector<Sample> pages() {
  auto samples = AllSamples();
  std::erase_if(samples, [](const Sample& sample) { return !sample.View.starts_with("Gallery/"); });
  return samples;
}

/// Shrinks a picture by averaging, and reduces it to 32 steps for each colour to keep the files small.
Image shrink(const Image& large) {
  Image small(large.Size / Shrinking);
  for (int place = 0; place < small.Size.x * small.Size.y; ++place) {
    // The first pixel of the block that is averaged. In a picture 320 wide, place 321 is column 1
    // of row 1, so its block starts at (6, 6).
    const glm::ivec2 corner = glm::ivec2(place % small.Size.x, place / small.Size.x) * Shrinking;
    glm::ivec4 sum(0);
    for (int pixel = 0; pixel < Shrinking * Shrinking; ++pixel) {
      sum += glm::ivec4(large.At(corner.x + pixel % Shrinking, corner.y + pixel / Shrinking));
    }
    for (int channel = 0; channel < 4; ++channel) {
      // The division comes before the mask: a sum of 7380 over 36 pixels gives 205, which becomes
      // 200.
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
  // The loop below reads both pictures with one index, so their sizes must agree.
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

TEST(GalleryTests, PagesLookAsTheyDid) {
  engine::Window window({.Size = ScreenSize, .Hidden = true});
  for (const Sample& page : pages()) {
    ViewStage stage(page, Language::English, &window);
    const Image now = shrink(stage.Picture());
    // With a graphics card, a draw call can use several textures.
    auto& frames = stage.Scene().Service<engine::Stage>();
    // Set after the picture has been taken. The page is then marked as changed so that Collect
    // builds its frame anew with this limit.
    frames.SetTexturesPerCall(engine::Frame::TexturesAtOnce);
    stage.Scene().MarkChanged();
    frames.Collect();
    EXPECT_LE(frames.Shown().Calls.size(), MostDrawCalls) << page.View;

    const std::string name = page.View.substr(page.View.find('/') + 1) + ".png";
    const auto wanted = std::filesystem::path("tests/game/views/pictures") / name;
    // A missing reference is treated like a different one: the current picture is written to the
    // temporary directory, and the test fails with the command that accepts it.
    if (exists(wanted) && looksLike(now, readPicture(wanted))) continue;
    const auto seen = std::filesystem::path(testing::TempDir()) / name;
    engine::WritePng(seen, now);
    ADD_FAILURE() << "If " << page.View << " shall look as it does now: cp '" << seen.string() << "' '"
                  << wanted.string() << "'";
  }
}

TEST(GalleryTests, PagesStandWhateverTheUserDoes) {
  const engine::LogCapture log;
  for (const Sample& page : pages()) {
    ViewStage stage(page);
    engine::RandomUser user(stage.Scene(), page.View.size());
    for (int frame = 0; frame < 200; ++frame) {
      user.Act();
      stage.Scene().RunFrame(0.05);
      stage.Scene().Service<engine::Stage>().Collect();
    }
  }
  EXPECT_THAT(log.Errors(), testing::IsEmpty());
}

TEST(GalleryTests, ARestingPageAsksForNothing) {
  const auto all = pages();
  ViewStage stage(*std::ranges::find(all, "Gallery/Layouts", &Sample::View));
  auto& shown = stage.Scene().Service<engine::Stage>();
  // Settling and collecting once lets one-time work happen before allocations are counted.
  stage.Settle();
  EXPECT_TRUE(shown.Collect());

  const size_t before = CountAllocations();
  stage.Settle();
  // Kept in a variable so that Collect runs before the count is compared.
  const bool isDrawnAgain = shown.Collect();
  EXPECT_EQ(CountAllocations(), before);
  EXPECT_FALSE(isDrawnAgain);
}

}  // namespace
}  // namespace game
