/*
 * Paints a landscape pixel by pixel and lays the vector drawing of a town over it. paintLandscape
 * goes from back to front: sky, sun and sea, then clouds, mountains and waves. This order matters,
 * because each step mixes its colors into what the canvas already holds. Shapes are given in units
 * of the picture, and the size of a pixel in these units goes along, so that edges and pen lines
 * suit any resolution. PaintHarbour reads the town at once, but the landscape is computed only
 * when the drawing is painted.
 */
#include "tools/pictures/Harbour.h"

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>
#include <stdexcept>

#include "engine/storage/Assets.h"
#include "game/cartography/Canvas.h"
#include "game/cartography/Noise.h"

namespace {

using game::Canvas;
using game::ColorOf;
using game::Coverage;
using game::Ink;
using game::Smooth;

// With a width of 16 units this is 9 units high, the upper edge that skyAt counts on.
constexpr glm::ivec2 Size{1920, 1080};
constexpr const char* TownFile = "landscapes/Harbour.svg";

/// The width of the picture in the units of all lengths below. Points are measured from the lower left corner.
constexpr float Width = 16;
// Sky, sea, waves and the feet of all mountains meet at this height.
constexpr float Horizon = 3.75f;
constexpr glm::vec2 Sun{6.75f, 4.8f};

const glm::vec3 Dawn = ColorOf(0xfbe6b4);
const glm::vec3 Paper = ColorOf(0xf0e0bf);
const glm::vec3 HighSky = ColorOf(0x9cc0ba);
const glm::vec3 CloudLight = ColorOf(0xfffaea);
const glm::vec3 CloudShade = ColorOf(0xc7b49c);
const glm::vec3 FarSea = ColorOf(0x79a8a8);
const glm::vec3 NearSea = ColorOf(0x3f757d);
const glm::vec3 SeaInk = ColorOf(0x2b5660);
const glm::vec3 Sunlit = ColorOf(0xfdf3d8);

/// Noise that is summed over octaves, each about twice as fine and half as strong as the one before.
float layeredNoise(const glm::vec2& point, uint32_t seed, int octaves) {
  // The parts are 1/2, 1/4, 1/8 and so on, so their sum stays below 1. Octave i uses `seed` + i,
  // so the seeds of different callers must lie at least `octaves` apart, as 262 with four octaves
  // and 266 do.
  float sum = 0;
  float part = 0.5f;
  glm::vec2 at = point;
  for (int i = 0; i < octaves; ++i) {
    sum += game::SoftNoise(at, seed + i) * part;
    at *= 2.03f;
    part *= 0.5f;
  }
  return sum;
}

/// How much of a pixel a pen line covers, at the distance `away` from the middle of the line. Lines that are thinner
/// than a pixel get paler.
float stroke(float away, float width, float pixel) {
  const float drawn = std::max(width, pixel);
  return Coverage(drawn / 2 - away, pixel) * width / drawn;
}

glm::vec3 skyAt(const glm::vec2& point, float pixel) {
  // 0 at the horizon, 1 at the upper edge.
  const float rise = (point.y - Horizon) / (9 - Horizon);
  const float wash = layeredNoise(point * 0.4f, 230, 3);
  glm::vec3 color = glm::mix(Paper, HighSky, Smooth(0.16f, 1.05f, rise + 0.14f * wash) * 0.95f);
  const glm::vec2 toSun = point - Sun;
  // Sideways distances count less, so the glow is wider than it is high.
  const float away = glm::length(toSun * glm::vec2(0.62f, 1));
  color = glm::mix(color, Dawn, std::exp(-away * 0.75f));

  // rays of the sun, as in an engraving
  const float angle = std::atan2(toSun.y, toSun.x) * 26;
  const float ray = std::abs(angle - std::round(angle)) / 26 * glm::length(toSun);
  // Rays begin at some distance from the sun and fade outwards. Without this they would crowd
  // together at its middle, where their distances shrink to nothing.
  const float reach = Smooth(0.75f, 1.1f, away) * std::exp(-away * 0.42f);
  // Broad light bands lie on every second ray: the value is 0 on even rays and 1 on odd ones.
  color = glm::mix(color, Sunlit, Smooth(0.5f, 0, std::abs(angle / 2 - std::round(angle / 2)) * 2) * reach * 0.35f);
  return glm::mix(color, Ink, stroke(ray, 0.009f, pixel) * reach * 0.3f);
}

glm::vec3 sunAt(glm::vec3 color, const glm::vec2& point, float pixel) {
  const float away = glm::distance(point, Sun);
  // The disc and the ring around it share the radius 0.62 and must change together.
  color = glm::mix(color, ColorOf(0xfff4cf), Coverage(0.62f - away, pixel));
  return glm::mix(color, ColorOf(0xb5763a), stroke(std::abs(away - 0.62f), 0.014f, pixel) * 0.8f);
}

/// A cloud of round puffs with a flat lower edge.
struct Cloud {
  // Its height is that of the flat lower edge, from which the puffs rise, and not the middle of
  // the cloud's height.
  glm::vec2 Middle;
  float Width;
  float Height;
  int Seed;
};
constexpr Cloud Clouds[] = {
    {{9.3f, 4.75f}, 1.5f, 0.24f, 1}, {{3.4f, 5.0f}, 2.0f, 0.34f, 2}, {{12.0f, 5.95f}, 2.7f, 0.42f, 3},
    {{15.4f, 5.3f}, 2.5f, 0.6f, 4},  {{0.9f, 6.3f}, 3.2f, 0.85f, 5}, {{15.3f, 7.3f}, 2.6f, 0.6f, 6},
};

// Paints the upper row first, so that lower puffs overlap it. `level` goes from 2/3 down to 0.
void paint(Canvas& canvas, const Cloud& cloud) {
  constexpr int Rows = 3;
  constexpr int Puffs = 7;
  for (int row = 0; row < Rows; ++row) {
    for (int puff = 0; puff < Puffs; ++puff) {
      // Each puff has its own place in the random numbers, as long as a row has no more than 20:
      // puff 3 of row 1 is 23.
      const auto chance = [&](uint32_t which) { return game::RandomAt({puff + 20 * row, cloud.Seed}, 240 + which); };
      // From -1 at the left end to 1 at the right: puff 3 with a chance of 0.5 is at 3.5 / 7 * 2 -
      // 1 = 0.
      const float along = (static_cast<float>(puff) + chance(0)) / Puffs * 2 - 1;
      // 1 in the middle and 0 at the ends, where puffs are therefore smaller and the rows draw
      // together.
      const float swell = 1 - along * along;
      const float level = static_cast<float>(Rows - 1 - row) / Rows;
      const float radius = cloud.Height * (0.3f + 0.42f * swell) * (0.75f + 0.5f * chance(1));
      const glm::vec2 middle =
          cloud.Middle + glm::vec2(along * cloud.Width / 2 * (1 - 0.45f * level), cloud.Height * level * swell);
      canvas.VisitWithin(middle - radius, middle + radius, [&](int x, int y, const glm::vec2& point) {
        const glm::vec2 off = (point - middle) / radius;
        const float away = glm::length(off) + 0.06f * game::SoftNoise(point * 9.0f, 250);
        // Fades the puff out below the lower edge of the cloud, which makes it flat.
        const float ground = Smooth(-0.1f, 0.22f, (point.y - cloud.Middle.y) / cloud.Height + 0.1f * off.x * off.x);
        const float cover = Coverage((1 - away) * radius, canvas.Pixel) * ground * Smooth(-0.55f, 0.35f, off.y);
        if (cover <= 0) return;
        // The light comes from a point 3.2 above the sun, at height 8. From the sun itself, the
        // higher clouds would be lit from below.
        const float lit = Smooth(-0.9f, 0.55f, glm::dot(off, glm::normalize(Sun + glm::vec2(0, 3.2f) - middle)));
        glm::vec3 color = glm::mix(CloudShade, CloudLight, lit);
        color = glm::mix(color, Dawn, 0.35f * std::exp(-0.5f * glm::distance(point, Sun)));
        // Only the upper side of a puff gets an outline, so that no circles show within the cloud.
        const float rim = stroke(std::abs(1 - away) * radius, 0.014f, canvas.Pixel) * Smooth(-0.3f, 0.5f, off.y);
        color = glm::mix(color, Ink, rim * 0.34f);
        canvas(x, y) = glm::mix(canvas(x, y), color, cover * 0.94f);
      });
    }
  }
}

// Mountains, drawn as on the maps: light on the left, strokes that run down from the summit.

struct Mountain {
  // The summit stands about here, before noise moves it.
  float Middle;
  float Foot;
  float HalfWidth;
  float Height;
  /// How much the mountain fades into the air, from 0 to 1.
  float Haze;
  // Used as a coordinate of the noise, not as its seed. The factors 7, 3 and 5 in `paint` take
  // outline, ridge and spurs from different places.
  float Seed;
};
// Painted in this order, so later mountains cover earlier ones. The hazy ones therefore come
// first.
constexpr Mountain Mountains[] = {
    {8.4f, Horizon, 2.3f, 0.55f, 0.78f, 1},  {10.7f, Horizon, 2.4f, 0.8f, 0.72f, 2},
    {3.2f, Horizon, 2.6f, 0.6f, 0.75f, 3},   {14.4f, Horizon, 2.9f, 1.5f, 0.6f, 4},
    {0.4f, Horizon, 2.4f, 1.05f, 0.62f, 5},  {12.3f, Horizon, 2.7f, 2.05f, 0.5f, 6},
    {10.3f, Horizon, 1.4f, 0.62f, 0.45f, 7}, {15.9f, Horizon, 2.3f, 1.25f, 0.4f, 8},
    {13.9f, Horizon, 1.7f, 0.85f, 0.34f, 9},
};

void paint(Canvas& canvas, const Mountain& mountain) {
  const glm::vec2 foot(mountain.Middle, mountain.Foot);
  // A little more than the nominal size, because noise can push the outline beyond it.
  const glm::vec2 reach(mountain.HalfWidth * 1.1f, mountain.Height * 1.2f);
  canvas.VisitWithin(foot - glm::vec2(reach.x, 0), foot + reach, [&](int x, int y, const glm::vec2& point) {
    // Across, -1 and 1 are the ends of the foot. Upwards, 0 is the foot and 1 the summit.
    const glm::vec2 at = (point - foot) / glm::vec2(mountain.HalfWidth, mountain.Height);
    const float part = std::abs(at.x + 0.06f * layeredNoise({at.x * 3, mountain.Seed}, 260, 2));
    // The exponent makes the slopes hollow: halfway out, the height is 0.42 and not 0.5. The
    // maximum is needed because a negative base with this exponent gives no number. The noise
    // weakens towards the foot.
    const float outline = std::pow(std::max(0.0f, 1 - part), 1.25f) +
                          0.16f * layeredNoise({at.x * 4.5f, mountain.Seed * 7}, 262, 4) * (1.1f - part);
    // Height below the outline, in units of the picture. It is shortened because on a slope the
    // nearest point of the outline is closer than the one straight above.
    const float within = (outline - at.y) * mountain.Height * 0.8f;
    const float cover = Coverage(within, canvas.Pixel);
    if (cover <= 0) return;
    const float down = 1 - at.y;
    // The ridge wanders more the further it comes down. Both terms are 0 at the summit, so it
    // starts there.
    const float ridge =
        0.1f * down + layeredNoise({at.y * 2.6f, mountain.Seed * 3}, 266, 3) * 0.55f * std::min(1.0f, down * 2);
    const float side = at.x - ridge;
    const float spurs = layeredNoise({at.x * 5 + at.y * 1.5f, at.y * 2.2f + mountain.Seed * 5}, 270, 4);
    // What lies right of the ridge is in shade, and the spurs vary this on both sides.
    const float shade = std::clamp(Smooth(-0.05f, 0.07f, side) * 0.8f + spurs * 0.75f, 0.0f, 1.0f);
    glm::vec3 color = glm::mix(ColorOf(0xf2e0b4), ColorOf(0x6b6560), shade);
    color = glm::mix(color, ColorOf(0x8fa072), 0.45f * Smooth(0.55f, 0.1f, at.y + 0.3f * spurs));
    // The strokes fan out from a point 0.15 above the summit, which also avoids a division by zero
    // there. The next line undoes the same scale to get a distance in units of the picture, so
    // both must use the same 0.15 and 13.
    const float fan = side / (down + 0.15f) * 13 + spurs * 2.2f;
    const float line = std::abs(fan - std::round(fan)) * (down + 0.15f) / 13 * mountain.HalfWidth;
    color = glm::mix(color, Ink, stroke(line, 0.008f, canvas.Pixel) * (shade > 0.4f ? 0.4f : 0.13f));
    color = glm::mix(color, Ink, stroke(std::abs(within), 0.022f, canvas.Pixel) * 0.75f);
    // The air is thickest at the foot: a haze of 0.5 becomes 0.85 there and about 0.51 at the
    // summit. The limit matters for pale mountains, where 0.78 + 0.35 would exceed 1.
    const float air = std::min(1.0f, mountain.Haze + 0.35f * std::exp(-3.5f * at.y));
    const glm::vec3 behind = glm::mix(ColorOf(0xcfd2bd), Dawn, std::exp(-0.25f * std::abs(point.x - Sun.x)));
    canvas(x, y) = glm::mix(canvas(x, y), glm::mix(color, behind, air), cover);
  });
}

/// How near to the viewer a height below the horizon is: 0 far away, 1 at the lower edge.
float nearness(float y) {
  return (Horizon - y) / Horizon;
}

glm::vec3 seaAt(const glm::vec2& point) {
  const float near = nearness(point.y);
  // Distance on a flat sea grows as the inverse of nearness. The small addend keeps it finite at
  // the horizon, where it is about 22, against 0.96 at the lower edge.
  const float depth = 1 / (near + 0.045f);
  // The point on the water that is seen here, measured from the middle of the picture. Noise taken
  // at it gets finer towards the horizon, as real waves seem to.
  const glm::vec2 ground((point.x - 8) * depth * 0.45f, depth * 3.2f);
  const float swell = layeredNoise(ground * glm::vec2(0.55f, 1), 280, 4);
  glm::vec3 color = glm::mix(FarSea, NearSea, Smooth(0.05f, 1.05f, near + 0.28f * swell));
  color = glm::mix(color, Dawn, 0.72f * std::exp(-near * 13));

  // the reflection of the sun
  const float aside = std::abs(point.x - Sun.x - 0.2f * near) / (0.5f + 2.1f * near);
  const float glitter = layeredNoise(ground * glm::vec2(1.5f, 2.6f), 290, 3);
  const float light = std::exp(-aside * aside * 1.4f);
  color = glm::mix(color, Dawn, light * 0.38f);
  color = glm::mix(color, Sunlit, light * Smooth(0.02f, 0.12f, glitter) * (0.85f - 0.4f * near));
  return color;
}

/// Paints rows of small waves, each with one pen stroke.
void paintWaves(Canvas& canvas) {
  constexpr int Rows = 46;
  for (int row = 2; row < Rows; ++row) {
    // The power crowds the rows towards the horizon: the middle row, 23, has a nearness of only
    // 0.31.
    const float near = std::pow(static_cast<float>(row) / Rows, 1.7f);
    const float size = 0.09f + near * 0.75f;
    const int count = static_cast<int>(Width / (size * 2.1f));
    // Starts one column outside, so that waves also run across the left edge.
    for (int column = -1; column <= count; ++column) {
      const auto chance = [&](uint32_t which) { return game::RandomAt({column, row}, 300 + which); };
      // Leaves out waves at random, so that the columns do not show as a grid.
      if (chance(0) < 0.42f) continue;
      const float length = size * (0.5f + 0.7f * chance(1));
      const glm::vec2 middle((static_cast<float>(column) + chance(2)) * size * 2.1f,
                             Horizon * (1 - near) + (chance(3) - 0.5f) * size * 0.3f);
      const float height = length * 0.045f;
      canvas.VisitWithin(middle - length * 0.55f, middle + length * 0.55f, [&](int x, int y, const glm::vec2& point) {
        // Waves are painted after the mountains and must not run over their feet.
        if (point.y > Horizon - 0.03f) return;
        const float along = (point.x - middle.x) / length;
        // Beyond the ends, the taper below would become negative and with it the width of the
        // stroke.
        if (std::abs(along) > 0.5f) return;
        // One and a quarter periods of a sine over the length of the wave.
        const float arc = std::sin((along + 0.5f) * 3.1416f * 2.5f) * height;
        const float taper = 1 - 4 * along * along;
        const float cover = stroke(std::abs(point.y - middle.y - arc), 0.02f * (0.4f + near) * taper, canvas.Pixel);
        glm::vec3& color = canvas(x, y);
        color = glm::mix(color, SeaInk, cover * 0.5f);
        // A light line directly above the dark one, offset by its full width in the middle.
        const float above = stroke(std::abs(point.y - middle.y - arc - 0.02f * (0.4f + near)),
                                   0.016f * (0.4f + near) * taper, canvas.Pixel);
        color = glm::mix(color, Sunlit, above * 0.4f);
      });
    }
  }
}

engine::Image paintLandscape(const glm::ivec2& size) {
  // The width always spans 16 units, and the height follows from the shape of the image: 960 by
  // 540 gives pixels of 1/60 and a height of 9.
  const float pixel = Width / static_cast<float>(size.x);
  Canvas canvas({0, static_cast<float>(size.y) * pixel}, pixel, size);
  canvas.VisitWithin(canvas.Low(), canvas.High(), [&](int x, int y, const glm::vec2& point) {
    // Strictly between 0 and 1 only along the horizon, where both colors are mixed. Elsewhere one
    // of them is enough, and the black that stands in for the sky has no weight.
    const float water = Coverage(Horizon - point.y, pixel);
    const glm::vec3 sky = water < 1 ? sunAt(skyAt(point, pixel), point, pixel) : glm::vec3(0);
    canvas(x, y) = water > 0 ? glm::mix(sky, seaAt(point), water) : sky;
  });
  for (const Cloud& cloud : Clouds) paint(canvas, cloud);
  for (const Mountain& mountain : Mountains) paint(canvas, mountain);
  paintWaves(canvas);

  engine::Image image(size);
  canvas.VisitWithin(canvas.Low(), canvas.High(), [&](int x, int y, const glm::vec2& point) {
    const float grain = game::SoftNoise(point * glm::vec2(70, 110), 31);
    // The grain can lift light colors above 1. They must be limited before the conversion to
    // bytes, which is undefined for values out of range.
    const glm::vec3 color = glm::clamp(canvas(x, y) * (1 + 0.014f * grain), 0.0f, 1.0f);
    uint8_t* bytes = &image.Pixels[canvas.Index(x, y) * 4];
    for (int channel = 0; channel < 3; ++channel) bytes[channel] = static_cast<uint8_t>(color[channel] * 255 + 0.5f);
    bytes[3] = 255;
  });
  return image;
}

}  // namespace

Drawing PaintHarbour() {
  const auto source = engine::ReadAsset(TownFile);
  if (!source) throw std::runtime_error(std::string(TownFile) + " is missing");
  const Drawing town{"town", {}, *source, TownFile, Size, {}};
  Drawing drawing{"title_harbour", {}, {}, {}, Size, {0, 0, 0, 0}};
  // Keeps its own copy of the town, because it runs after this function has returned.
  drawing.Painted = [town](cairo_t* pen, const glm::ivec2& pixels) {
    PutImage(pen, paintLandscape(pixels));
    // Over the landscape, and stretched to the same pixels, so that both fit together.
    town.Paint(pen, {0, 0}, pixels);
  };
  drawing.IsPainting = true;
  return drawing;
}
