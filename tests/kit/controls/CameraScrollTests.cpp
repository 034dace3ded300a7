/*
 * Tests that the camera follows a target until the player drags the board, and that a material
 * property keeps up with the zoom. The fixture puts the camera and its scroller on one node and
 * sets a board of 60 by 40. Both tests run frames until the movement has settled and then read the
 * result.
 */
#include "game/foundation/FreshSettings.h"
#include "kit/controls/camera/CameraScroll.h"
#include "kit/controls/camera/ChangeMaterialBasedOnCamera_core.h"
#include "tests/engine/interface/CanvasTest.h"

using namespace game;

struct CameraScrollTest : engine::CanvasTest {
  const FreshSettings settings;
  engine::Node& eye = scene.AddRoot("Eye");
  CameraScroll& camera = eye.Add<CameraScroll>();

  CameraScrollTest() {
    camera.Camera = eye.Add<engine::Camera>();
    camera.SetBoard({60, 40}, false);
  }
};

TEST_F(CameraScrollTest, FollowsUntilThePlayerMovesTheBoard) {
  engine::Node& ship = scene.AddRoot("Ship");
  camera.TargetObject = ship;
  camera.StartFollowing();
  const auto sail = [&] {
    for (int frame = 0; frame < 500; ++frame) scene.RunFrame(0.02);
    return eye.GetTransform().Position().x;
  };
  ship.GetTransform().SetPosition({5, 2, 0});
  EXPECT_NEAR(sail(), 8, 0.1f);

  camera.Drag({400, 300}, {410, 300});
  // Ten more seconds let the drag run out, so that the exact comparison below shows even a slight
  // pull from the ship.
  const float left = sail();
  ship.GetTransform().SetPosition({-5, 2, 0});
  EXPECT_EQ(sail(), left);
}

TEST_F(CameraScrollTest, AMaterialFollowsItsDistance) {
  struct Outline : ChangeMaterialBasedOnCamera_core {
    void onCameraDragged(const CameraControllerBase_core&) override {}
    void onCameraZoomChanged(const CameraControllerBase_core& from) override {
      setMaterialProperty(engine::Material::OutlineWidth, from.Camera->HalfHeight());
    }
  };
  const auto material = std::make_shared<engine::Material>();
  scene.AddRoot("Outline", [&](engine::Node& node) {
    auto& outline = node.Add<Outline>();
    outline.Material = material;
    outline.CameraControllerBase = camera;
  });
  camera.AnimateCameraSize(12);
  // 50 frames of 0.02 make one second, in which the zoom has to reach 12 and be passed on to the
  // material.
  for (int frame = 0; frame < 50; ++frame) scene.RunFrame(0.02);
  EXPECT_NEAR(material->Find(engine::Material::OutlineWidth)->x, 12, 0.01f);
}
