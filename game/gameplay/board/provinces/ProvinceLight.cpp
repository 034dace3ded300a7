/*
 * Paints a soft highlight for one province's land and draws it as a textured rectangle. OnUpdate
 * waits for the map's land, starts the painting in the background, and in a later frame turns the
 * finished image into a texture. Draw shows nothing until that texture exists, and from then on
 * OnUpdate returns at once.
 */
#include "game/gameplay/board/provinces/ProvinceLight.h"

#include <chrono>
#include <glm/common.hpp>

#include "engine/graphics/DrawList.h"
#include "game/gameplay/board/BoardScale.h"

namespace game {

namespace {

/// The resolution of the texture, in pixels per board unit. It can be low, because the highlight has no sharp edges.
constexpr float Sharpness = 24;

}  // namespace

void ProvinceLight::OnUpdate() {
  if (texture) return;
  if (!painting.valid()) {
    const auto land = Map->Land();
    if (!land) return;
    const ProvincePainter painter(*land, Province, Part);
    GetRectangle().SetSizeDelta(painter.Extent() * UnitsPerBoardUnit);
    // The painter's y axis points up: with the upper left corner at (2, 5) and an extent of (4,
    // 2), the middle is (4, 4).
    GetRectangle().SetAnchoredPosition((painter.UpperLeft() + painter.Extent() * glm::vec2(0.5f, -0.5f)) *
                                       UnitsPerBoardUnit);
    // The task has its own copies of land and painter and doesn't touch this element. Destroying
    // the future waits until the task ends.
    painting = std::async(std::launch::async, [land, painter] {
      return painter.PaintPart(painter.UpperLeft(), Sharpness, glm::ivec2(glm::ceil(painter.Extent() * Sharpness)));
    });
  }
  // A wait of zero seconds only asks for the state, so the frame isn't held up.
  if (painting.wait_for(std::chrono::seconds(0)) != std::future_status::ready) return;
  const engine::Image light = painting.get();
  // The four channels of the picture are equal, so copy only one of them.
  std::vector<uint8_t> strengths(light.Pixels.size() / 4);
  for (size_t pixel = 0; pixel < strengths.size(); ++pixel) strengths[pixel] = light.Pixels[pixel * 4];
  texture = std::make_unique<engine::Texture>(light.Size, engine::Texture::Format::Coverage);
  texture->Write({0, 0}, light.Size, strengths.data());
  markChanged();
}

void ProvinceLight::Draw(engine::DrawList& list, const glm::mat4& place, const glm::vec4& tint) {
  if (!texture) return;
  const engine::Rect area = GetRectangle().LocalRect();
  const glm::vec4 color = Color() * tint;
  // Texture rows run downwards but y runs upwards, so corner (0, 0) is the upper left one, at
  // Min.y + Size.y.
  const auto corner = [&](float x, float y) {
    return engine::DrawList::Corner{place * glm::vec4(area.Min + area.Size * glm::vec2(x, 1 - y), 0, 1), {x, y}, color};
  };
  const engine::DrawList::Corner corners[] = {corner(0, 0), corner(1, 0), corner(1, 1), corner(0, 1)};
  constexpr uint16_t Indices[] = {0, 1, 2, 0, 2, 3};
  list.AddMesh(texture.get(), corners, Indices, engine::DrawList::Blend::Glow);
}

}  // namespace game
