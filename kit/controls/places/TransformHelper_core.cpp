/*
 * Converts heights between the world and the interface by one factor, which depends on the screen,
 * the camera and the canvas scaler. Each method works out the height that the other picture has,
 * divides it by the unscaled height of its own picture and sets the result as the local scale.
 */
#include "kit/controls/places/TransformHelper_core.h"

#include "engine/graphics/Camera.h"
#include "engine/graphics/Screen.h"
#include "engine/graphics/WorldPicture.h"
#include "engine/interface/CanvasScaler.h"
#include "engine/interface/PictureView.h"
#include "engine/scene/Scene.h"

namespace game {

namespace {

/// How many units of the interface are as long on the screen as a unit of the world.
float interfaceUnits(const engine::Camera& camera, const engine::CanvasScaler& scaler) {
  // On a screen 1080 pixels high, with a half height of 5 and a scale of 1.5, a world unit is 1080
  // / 10 / 1.5 = 72 interface units long.
  const glm::vec2 screen = scaler.GetScene().Service<engine::Screen>().Size();
  return screen.y / (2 * camera.HalfHeight()) / scaler.ScaleFor(screen);
}

}  // namespace

void TransformHelper_core::AdjustScaleOfImageToMatchSpriteRenderer(engine::PictureView& image,
                                                                   const engine::WorldPicture& sprite,
                                                                   const engine::Camera& camera,
                                                                   const engine::CanvasScaler& scaler) {
  const float height = sprite.Size().y * sprite.GetTransform().LocalScale().y * interfaceUnits(camera, scaler);
  const float own = image.GetRectangle().Height();
  // One factor for all axes keeps the proportions. An image without height keeps its scale, as
  // there is nothing to divide by.
  if (own > 0) image.GetRectangle().SetLocalScale(glm::vec3(height / own));
}

void TransformHelper_core::AdjustScaleOfSpriteRendererToMatchImage(engine::WorldPicture& sprite,
                                                                   const engine::PictureView& image,
                                                                   const engine::Camera& camera,
                                                                   const engine::CanvasScaler& scaler) {
  const float height = image.GetRectangle().Height() * image.GetRectangle().LocalScale().y;
  // The sprite's present scale is left out, because the result replaces it.
  const float own = sprite.Size().y * interfaceUnits(camera, scaler);
  if (own > 0) sprite.GetTransform().SetLocalScale(glm::vec3(height / own));
}

}  // namespace game
