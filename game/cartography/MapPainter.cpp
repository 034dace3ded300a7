/*
 * Paints any rectangle of the map from a shared survey, without keeping state between calls.
 * PaintPart first lets paintGround colour each pixel as sea or land, then lays rivers and, in the
 * antique look, ripples, compass rose, mountains and woods over it. Borders and the veil over
 * foreign land are only recorded by paintGround and applied at the end, because the scenery would
 * otherwise cover them. An empty `scenery` is what marks the strategic look, both here and in
 * landAt.
 */
#include "game/cartography/MapPainter.h"

#include <cmath>

#include "game/cartography/Canvas.h"
#include "game/cartography/Noise.h"
#include "game/cartography/Ripples.h"
#include "game/cartography/Rivers.h"
#include "game/cartography/Sea.h"

namespace game {
namespace {

const glm::vec3 Sand = ColorOf(0xe9cf9a);
const glm::vec3 Shade = ColorOf(0x84685c);
const glm::vec3 Sunlit = ColorOf(0xfdf6e4);
const glm::vec3 Border = ColorOf(0xfffaea);

constexpr float BorderWidth = 0.1f;
constexpr float CoastWidth = 0.04f;
/// The ground is lighter within WayHalfWidth of the lines on which colonists move, in board units. WayLight is how much
/// lighter it is, from 0 to 1.
constexpr float WayHalfWidth = 0.27f;
constexpr float WayLight = 0.36f;

}  // namespace

// BoardPainter gets the upper left corner and the size of the sheet, which is larger than the map
// by Sheet::Margin on each side.
MapPainter::MapPainter(const Survey& survey, Look look)
    : BoardPainter(glm::vec2(-1, 1) * (survey.MapSize * 0.5f + Sheet::Margin), survey.MapSize + 2 * Sheet::Margin),
      survey(survey),
      sheet(survey.MapSize) {
  if (look == Look::Strategic) return;
  // The woods are laid out around the finished mountains, so the mountains must be built first and
  // moved into `scenery` only afterwards.
  Mountains mountains(survey);
  Woods woods(survey, mountains);
  scenery = Scenery{std::move(mountains), std::move(woods), CompassRose(survey)};
}

engine::Image MapPainter::PaintPart(const glm::vec2& from, float pixelsPerUnit, const glm::ivec2& size) const {
  Canvas canvas(from, 1 / pixelsPerUnit, size);
  const std::vector<Overprint> overprints = paintGround(canvas);
  PaintRivers(canvas, survey);
  if (scenery) {
    PaintRipples(canvas, survey);
    scenery->Rose.Paint(canvas);
    scenery->Heights.Paint(canvas);
    scenery->Trees.Paint(canvas);
  }

  engine::Image image(size);
  canvas.VisitWithin(canvas.Low(), canvas.High(), [&](int x, int y, const glm::vec2& point) {
    const size_t index = canvas.Index(x, y);
    const Overprint& overprint = overprints[index];
    glm::vec3 color = glm::mix(canvas(x, y), survey.Light.Abroad, overprint.Foreign * 0.4f);
    color = glm::mix(color, Border, overprint.Border * 0.85f);
    color = glm::mix(color, Border, WayLight * (1 - Smooth(0.1f, WayHalfWidth, survey.Ways.SmoothAt(point))));
    const glm::vec4 printed = sheet.Print(color, point, canvas.Pixel);
    for (int channel = 0; channel < 4; ++channel) {
      // The colour is premultiplied by alpha, so no channel may exceed it.
      const float value = glm::clamp(printed[channel], 0.0f, printed.a);
      image.Pixels[index * 4 + channel] = static_cast<uint8_t>(value * 255 + 0.5f);
    }
  });
  return image;
}

std::vector<MapPainter::Overprint> MapPainter::paintGround(Canvas& canvas) const {
  std::vector<Overprint> overprints(static_cast<size_t>(canvas.Size.x) * canvas.Size.y);
  const Territories::Part lands = survey.Lands.Within(canvas.Low(), canvas.High());
  canvas.VisitWithin(canvas.Low(), canvas.High(), [&](int x, int y, const glm::vec2& point) {
    // Coast and borders are looked up at the shifted point, but the colours of the ground at the
    // true one. ProvincePainter applies the same shift, which makes its overlays follow the drawn
    // lines.
    const glm::vec2 drawn = DrawnAt(point, canvas.Pixel);
    const float coast = survey.Coast.At(drawn);
    const float land = Coverage(coast, canvas.Pixel);
    glm::vec3 color(0);
    if (land > 0) {
      const Territories::Place place = lands.At(drawn);
      // Ink darkens the land towards the shore: by 22% at the coast, and by 0.22 * exp(-0.9),
      // about 9%, at 0.1 units inland.
      color = glm::mix(landAt(point, place), Ink, 0.22f * std::exp(-9 * coast));
      // `Province` is tested for presence, not for its value, so province 0 is not taken for
      // foreign land. Pixels without land keep zeros and get no overprint.
      overprints[canvas.Index(x, y)] = {land * Coverage(BorderWidth / 2 - place.Border, canvas.Pixel),
                                        place.Province ? 0 : land};
    }
    if (land < 1) color = glm::mix(SeaColorAt(survey.Light, point, -coast, canvas.Pixel), color, land);
    canvas(x, y) = glm::mix(color, Ink, 0.85f * Coverage(CoastWidth / 2 - std::abs(coast), canvas.Pixel));
  });
  return overprints;
}

glm::vec3 MapPainter::landAt(const glm::vec2& point, const Territories::Place& place) const {
  if (!scenery) {
    if (!place.Province) return survey.Light.Abroad;
    // The province's colour has a share of 0.85 at its border and falls towards 0.6 inside.
    return glm::mix(survey.Light.Ground, survey.Colors[*place.Province], 0.6f + 0.25f * std::exp(-4 * place.Inside));
  }
  const float clouds = SoftNoise(point * 0.35f, 20) * 0.6f + SoftNoise(point * 0.9f, 21) * 0.4f;
  glm::vec3 color = place.Province ? survey.Light.Ground : survey.Light.Abroad;
  color = glm::mix(color, Sand, survey.Nature.Sand.At(point) * (place.Province ? 0.3f : 0.6f));
  if (place.Province) {
    // Without clouds the tint has a share of 0.42 + 0.42 = 0.84 at the border and sinks to 0.42
    // far inside. The clouds vary both the share and the width of the rim, and the limit of 0.85
    // lets some ground show through.
    const float rim = std::exp(-3.2f * place.Inside + 0.3f * clouds);
    const glm::vec3 tint = glm::mix(survey.Colors[*place.Province], survey.Light.Ground, 0.12f);
    color = glm::mix(color, tint, glm::clamp(0.42f + 0.06f * clouds + 0.42f * rim, 0.0f, 0.85f));
  }
  const float light = survey.Relief.SmoothAt(point);
  // Negative values are shadow, which approaches full Shade without reaching it: -1 gives 1 -
  // exp(-0.5), about 39%.
  return light < 0 ? glm::mix(color, color * Shade, 1 - std::exp(0.5f * light)) : glm::mix(color, Sunlit, light * 0.5f);
}

}  // namespace game
