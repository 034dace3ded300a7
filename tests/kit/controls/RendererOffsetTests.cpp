/*
 * Checks that shifting one picture through its RendererOffsetChanger leaves a second picture,
 * built from the same components, at offset 0. An offset written to a material that both share
 * would move the two together.
 */
#include <gmock/gmock.h>

#include "engine/graphics/WorldPicture.h"
#include "engine/scene/Scene.h"
#include "kit/controls/pictures/RendererOffsetChanger.h"

using namespace game;

TEST(RendererOffset, OthersStayAsTheyAre) {
  engine::Scene scene;
  const auto add = [&](const char* name) -> engine::Node& {
    return scene.AddRoot(name, [&](engine::Node& node) {
      node.Add<engine::WorldPicture>();
      node.Add<RendererOffsetChanger>();
    });
  };
  auto& moved = add("Moved");
  auto& other = add("Other");
  moved.Find<RendererOffsetChanger>()->ChangeOffset(0.25f);
  EXPECT_EQ(moved.Find<engine::WorldShape>()->Number(engine::Material::OffsetX, 0), 0.25f);
  EXPECT_EQ(other.Find<engine::WorldShape>()->Number(engine::Material::OffsetX, 0), 0);
}
