#pragma once

namespace engine {
class Camera;
class CanvasScaler;
class PictureView;
class WorldPicture;
}  // namespace engine

namespace game {

/// Scales a picture of the interface or one in the world, so that both are equally high on the screen. The camera must
/// be orthographic.
class TransformHelper_core {
public:
  static void AdjustScaleOfImageToMatchSpriteRenderer(engine::PictureView& image, const engine::WorldPicture& sprite,
                                                      const engine::Camera& camera, const engine::CanvasScaler& scaler);
  static void AdjustScaleOfSpriteRendererToMatchImage(engine::WorldPicture& sprite, const engine::PictureView& image,
                                                      const engine::Camera& camera, const engine::CanvasScaler& scaler);
};

}  // namespace game
