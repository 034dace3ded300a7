#include "game/overlays/Testing_TextureToMonochromatic_Core.h"

#include <algorithm>
#include <glm/common.hpp>

#include "engine/graphics/Image.h"
#include "engine/graphics/Pictures.h"
#include "engine/graphics/Texture.h"
#include "engine/scene/Scene.h"

namespace game {

namespace {

/// The grey of a pixel. It divides by alpha, since the colours of textures are premultiplied.
glm::u8vec4 greyOf(const uint8_t* pixel) {
  if (pixel[3] == 0) return glm::u8vec4(0);
  const float light = 0.299f * pixel[0] + 0.587f * pixel[1] + 0.114f * pixel[2];
  return {glm::u8vec3(static_cast<uint8_t>(std::min(light * 255 / pixel[3], 255.f))), pixel[3]};
}

}  // namespace

void Testing_TextureToMonochromatic_Core::ChangeToMonochromatic() {
  const engine::Picture* picture = Image ? Image->GetPicture() : nullptr;
  if (!picture) return;
  const glm::ivec2 surface = picture->Surface->Size();
  const glm::ivec2 from(glm::round(picture->Place.Min * glm::vec2(surface)));
  const auto pixels = picture->Surface->Load();
  engine::Image grey(glm::ivec2(glm::round(picture->Place.Size * glm::vec2(surface))));
  for (int place = 0; place < grey.Size.x * grey.Size.y; ++place) {
    const glm::ivec2 at = from + glm::ivec2(place % grey.Size.x, place / grey.Size.x);
    const glm::u8vec4 color = greyOf(&pixels[(static_cast<size_t>(at.y) * surface.x + at.x) * 4]);
    for (int channel = 0; channel < 4; ++channel) grey.Pixels[place * 4 + channel] = color[channel];
  }
  const glm::vec4 border = picture->Border;
  Image->SetPicture(&GetScene().Service<engine::Pictures>().Add(picture->Name + " (grey)", std::move(grey), border));
}

}  // namespace game
