#include <SDL_mixer.h>

#include "engine/graphics/Camera.h"
#include "game/foundation/FreshSettings.h"
#include "game/gameplay/panels/player/PlayerGoodsAnimationManager.h"
#include "tests/engine/interface/CanvasTest.h"

using namespace game;

struct PlayerGoods : engine::CanvasTest {
  const FreshSettings settings;
};

TEST_F(PlayerGoods, AreHeardOneByOneAsTheyFallIntoTheStorehouse) {
  scene.AddRoot("camera").Add<engine::Camera>();
  auto& goods = add("goods", {0, 0}, {300, 300}).GetNode().Add<PlayerGoodsAnimationManager>();
  for (const double time : {0.7, 0.8, 0.9}) goods.Add(GoodType::BRICK, {}, goods.GetNode(), time, 1, {});
  scene.RunFrame(0.65);
  for (int landed = 0; landed < 4; ++landed) {
    EXPECT_EQ(Mix_Playing(-1), landed);
    scene.RunFrame(0.1);
  }
}
