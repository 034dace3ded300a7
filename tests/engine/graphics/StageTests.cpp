#include <gmock/gmock.h>

#include <glm/ext/matrix_clip_space.hpp>

#include "engine/graphics/Camera.h"
#include "engine/graphics/Pictures.h"
#include "engine/graphics/Screen.h"
#include "engine/graphics/Stage.h"
#include "engine/graphics/WorldPicture.h"
#include "engine/scene/Scene.h"
#include "engine/storage/Log.h"

namespace engine {
namespace {

TEST(StageTests, CollectsOnlyWhatHasChanged) {
  Scene scene;
  scene.AddRoot("Camera").Add<Camera>();
  auto& picture = scene.AddRoot("Coin").Add<WorldPicture>();
  picture.SetPicture("ic_coin");
  Stage& stage = scene.Service<Stage>();
  EXPECT_TRUE(stage.Collect());
  EXPECT_EQ(stage.Shown().Vertices.size(), 4);
  scene.RunFrame(0.1);
  EXPECT_FALSE(stage.Collect());

  picture.SetColor(Material::Color, {1, 0, 0, 1});
  EXPECT_TRUE(stage.Collect());
  EXPECT_EQ(stage.Shown().Vertices.front().Color, glm::u8vec4(255, 0, 0, 255));
  scene.Service<Screen>().SetSize({640, 480});
  EXPECT_TRUE(stage.Collect());
  picture.GetNode().SetActive(false);
  EXPECT_TRUE(stage.Collect());
  EXPECT_TRUE(stage.Shown().Vertices.empty());
}

TEST(PicturesTests, StandInForMissingOnesWithOneLine) {
  const LogCapture log;
  Pictures pictures;
  const Picture& missing = pictures.Find("ic_unicorn");
  EXPECT_EQ(&missing, &pictures.Find("ic_unicorn"));
  EXPECT_NE(missing.Surface, nullptr);
  ASSERT_EQ(log.Lines().size(), 1);
  EXPECT_THAT(log.Lines()[0].Text, testing::HasSubstr("ic_unicorn"));
}

TEST(PicturesTests, KeepTheirPlaceAndSizeOnALargerScreen) {
  Pictures pictures;
  const Picture& panel = pictures.Find("panel");
  const Texture* small = panel.Surface;
  const glm::vec2 size = panel.Size;
  pictures.FitTo(2160);
  EXPECT_NE(panel.Surface, small);
  EXPECT_EQ(panel.Size, size);
  EXPECT_EQ(panel.Border, glm::vec4(16));
}

TEST(PicturesTests, HaveMorePixelsForACloseLook) {
  Pictures pictures;
  DrawList list(pictures);
  const Picture& card = pictures.Find("card_Tribune");
  for (const float size : {1.f, 2.f}) {
    list.Begin({1000, 1000});
    list.BeginLayer(DrawList::Space::Screen, 0, glm::ortho(0.f, 1000.f, 0.f, 1000.f));
    list.AddPicture(card, glm::mat4(1), {{0, 0}, card.Size * size});
    const Texture* shown = list.Finish().Calls.back().Textures[0];
    EXPECT_EQ(shown == card.Surface, size == 1);
    EXPECT_EQ(shown == card.Closer->Surface, size == 2);
  }
}

}  // namespace
}  // namespace engine
