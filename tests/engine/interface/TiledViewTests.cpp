/*
 * Shows a computed picture of 8000 x 6000 pixels in a tiled view and checks which tiles get
 * painted and what reaches the screen. The colour of each pixel encodes its place in the picture,
 * so a captured screen can be checked without a stored image. Tests choose scale and centre, wait
 * with Finish where sharp tiles matter, and then read paint counters or captured pixels.
 */
#include "engine/interface/TiledView.h"

#define GLM_ENABLE_EXPERIMENTAL
#include <glm/common.hpp>
#include <glm/gtx/component_wise.hpp>
#include <mutex>

#include "CanvasTest.h"
#include "engine/graphics/Renderer.h"
#include "engine/graphics/Stage.h"
#include "engine/graphics/TileSource.h"
#include "engine/graphics/Window.h"

using namespace engine;

namespace {

/// A picture in which red rises to the right and green downwards, on every level of detail.
struct Slope : TileSource {
  static constexpr glm::ivec2 Whole{8000, 6000};
  // Mutable because Paint is const. It guards the counters when several tiles are painted at once.
  mutable std::mutex Guard;
  mutable std::array<int, 4> Painted{};

  glm::ivec2 Size() const override { return Whole; }
  int LevelCount() const override { return 4; }
  Image Paint(int level, const glm::ivec2& corner, const glm::ivec2& size) const override {
    Image image(size);
    for (int y = 0; y < size.y; ++y) {
      for (int x = 0; x < size.x; ++x) {
        // A pixel of level n spans 2^n pixels of the whole, so a place keeps its colour on every
        // level.
        const glm::vec2 part = glm::vec2(corner + glm::ivec2(x, y)) * static_cast<float>(1 << level) / glm::vec2(Whole);
        uint8_t* pixel = &image.Pixels[static_cast<size_t>(y * size.x + x) * 4];
        pixel[0] = static_cast<uint8_t>(glm::clamp(part.x, 0.f, 1.f) * 255);
        pixel[1] = static_cast<uint8_t>(glm::clamp(part.y, 0.f, 1.f) * 255);
        pixel[3] = 255;
      }
    }
    const std::scoped_lock lock(Guard);
    ++Painted[level];
    return image;
  }
  int count() const { return Painted[0] + Painted[1] + Painted[2] + Painted[3]; }
};

struct TiledViewTest : CanvasTest {
  std::shared_ptr<Slope> source = std::make_shared<Slope>();
  TiledView& view = canvas->GetNode().AddChild("map").Add<TiledView>();

  TiledViewTest() { view.SetSource(source); }
  /// Shows the picture at a scale, with the point `part` in the middle of the screen.
  void look(float scale, const glm::vec2& part) {
    const glm::vec2 size = glm::vec2(Slope::Whole) * scale;
    view.GetRectangle().SetSizeDelta(size);
    // Parts count downwards but the canvas upwards, hence the -1. Scale 0.4 with part 0.2, 0.7
    // gives size 3200 x 2400 and position 960, 480.
    view.GetRectangle().SetAnchoredPosition((glm::vec2(0.5f) - part) * size * glm::vec2(1, -1));
  }
  void lookUntilSharp(float scale, const glm::vec2& part) {
    look(scale, part);
    view.Finish();
  }
};

}  // namespace

TEST_F(TiledViewTest, ShowsEveryPartWithoutSeamsAndAsSharpAsTheScreen) {
  Window window({.Size = {800, 600}, .Hidden = true});
  struct Case {
    float Scale;
    glm::vec2 Part;
    int Level;
  };
  // The order matters: coarse levels come first, so the next finer level still has a count of 0
  // when it is checked. Scale 0.4 needs level 1, as level 2 has only a quarter of the full
  // resolution.
  for (const Case& one : {Case{0.1f, {0.5f, 0.5f}, 3}, Case{0.4f, {0.2f, 0.7f}, 1}, Case{1, {0.6f, 0.3f}, 0}}) {
    const int before = source->Painted[one.Level];
    lookUntilSharp(one.Scale, one.Part);
    EXPECT_GT(source->Painted[one.Level], before);
    EXPECT_EQ(one.Level > 0 ? source->Painted[one.Level - 1] : 0, 0);
    const Image image = Renderer().Capture(scene.Service<Stage>().Shown());
    for (int y = 0; y < 600; y += 7) {
      for (int x = 0; x < 800; x += 7) {
        const glm::vec2 part =
            one.Part + (glm::vec2(x, y) + 0.5f - glm::vec2(400, 300)) / one.Scale / glm::vec2(Slope::Whole);
        const glm::ivec2 seen(image.At(x, y));
        ASSERT_LE(glm::compMax(glm::abs(seen - glm::ivec2(part * 255.f))), 2) << x << ", " << y;
      }
    }
  }
}

TEST_F(TiledViewTest, PaintsOnlyWhatIsSeenAndKeepsWhatWasSeenLately) {
  lookUntilSharp(1, {0.5f, 0.5f});
  const int first = source->count();
  EXPECT_LT(first, 60);
  // A shift by 160 pixels, which brings in few new tiles.
  lookUntilSharp(1, {0.52f, 0.5f});
  lookUntilSharp(1, {0.5f, 0.5f});
  const int second = source->count();
  EXPECT_LT(second, first + 12);
  lookUntilSharp(1, {0.52f, 0.5f});
  EXPECT_EQ(source->count(), second);
}

TEST_F(TiledViewTest, ShowsAPartThatWasNeverSeenAtOnce) {
  Window window({.Size = {800, 600}, .Hidden = true});
  lookUntilSharp(1, {0.1f, 0.1f});
  look(1, {0.9f, 0.9f});
  // Without Finish the sharp tiles may still be missing, and a coarser level has to fill the
  // place. The colour stays the same: 0.9 * 255 is about 230.
  scene.Service<Stage>().Collect();
  const glm::ivec2 seen(Renderer().Capture(scene.Service<Stage>().Shown()).At(400, 300));
  EXPECT_LE(glm::compMax(glm::abs(seen - glm::ivec2(230))), 2);
}

TEST_F(TiledViewTest, TellsWhetherAGapIsSeen) {
  scene.Service<Stage>().Collect();
  EXPECT_FALSE(view.IsCovering());
  view.Finish();
  EXPECT_TRUE(view.IsCovering());
}
