/*
 * Scatters mountains over the board once, in the constructor, and then draws them or tells whether
 * they cover a point. Candidates come from a jittered grid; they are sorted by size for placing,
 * and the accepted ones again by their feet. Both Paint and Hide rely on that last order. The
 * random values depend on the grid cell alone, so separately painted parts of a map show the same
 * mountains. outlineAt is shared by drawing and Hide, which keeps the two in agreement.
 */
#include "game/cartography/Mountains.h"

#include <algorithm>
#include <cmath>
#include <functional>
#include <glm/geometric.hpp>

#include "game/cartography/Noise.h"

namespace game {
namespace {

constexpr float MountainSpacing = 0.35f;
constexpr float SmallestMountain = 0.5f;
constexpr float LargestMountain = 1.75f;
constexpr float LowApart = 1.1f;
constexpr float HighApart = 0.5f;

const glm::vec3 MountainInk = ColorOf(0x4f3626);
const glm::vec3 MountainLight = ColorOf(0xfbf1da);
const glm::vec3 MountainShade = ColorOf(0x87695c);
const glm::vec3 Snow = ColorOf(0xfefcf6);
const glm::vec3 SnowShade = ColorOf(0xa9b3bb);

/// The size of mountains at a point, from 0 to 1. It is 0 near water, places and lines.
float massifAt(const Survey& survey, const glm::vec2& point) {
  const float mountains = survey.Nature.Mountains.At(point);
  // Ends early to save the three other lookups on flat ground. The factors below are multiplied,
  // so a single 0 is enough to rule out a mountain.
  if (mountains < 0.22f) return 0;
  return Smooth(0.2f, 0.95f, mountains) * Smooth(0.3f, 0.9f, survey.Coast.At(point)) *
         Smooth(0.15f, 0.4f, survey.Banks.At(point)) * (1 - Smooth(0.0f, 0.75f, survey.Calm.At(point)));
}

}  // namespace

/// The height of a mountain's outline at `x`, from -1 to 1, as a share of the mountain's height.
float Mountains::outlineAt(const Mountain& mountain, float x) {
  // `part` rises evenly from 0 at either end to 1 at the summit: with the summit at -0.2, x = -0.6
  // gives 0.4 / 0.8 = 0.5. Summits lie between -0.3 and 0.2, so neither divisor can become 0.
  const float part = x < mountain.Summit ? (x + 1) / (mountain.Summit + 1) : (1 - x) / (1 - mountain.Summit);
  if (part <= 0) return 0;
  const float crags = SoftNoise({x * 2.7f + mountain.Seed, mountain.Seed}, 70) * 0.16f +
                      SoftNoise({x * 7.0f, mountain.Seed}, 71) * 0.07f;
  // The crags fade out towards the ends, where the outline must meet the ground, and shrink to
  // 0.15 of their size at the summit, so that the peak stays near 1.
  return std::pow(part, 1.12f) + crags * std::min(1.0f, part * 3) * (1.15f - part);
}

void Mountains::paint(Canvas& canvas, const Canvas& ground, const Mountain& mountain) {
  // Crags can lift the outline slightly above the nominal height, so the visited area is a tenth
  // higher.
  const glm::vec2 reach(mountain.HalfWidth, mountain.Height * 1.1f);
  canvas.VisitWithin(
      mountain.Foot - glm::vec2(reach.x, 0), mountain.Foot + reach, [&](int x, int y, const glm::vec2& point) {
        const glm::vec2 at = (point - mountain.Foot) / glm::vec2(mountain.HalfWidth, mountain.Height);
        // Turns the vertical gap to the outline into an approximate distance from the slope. With
        // a half width of 0.8 of the height the slope is 1.25, and 1 / sqrt(1 + 1.25 * 1.25) is
        // about 0.62.
        const float within = (outlineAt(mountain, at.x) - at.y) * mountain.Height * 0.62f;
        const float cover = Coverage(within, canvas.Pixel);
        if (cover <= 0) return;
        // Taken from the copy without mountains. The canvas may already hold a mountain farther
        // north, whose ink and snow would tint this one.
        const glm::vec3 base = ground(x, y);
        // the ridge winds down from the summit, between the light and the dark side
        const float down = 1 - at.y;
        const float ridge = mountain.Summit + down * 0.16f +
                            SoftNoise({at.y * 3.1f, mountain.Seed}, 72) * 0.34f * std::min(1.0f, down * 2.5f);
        // Positive to the right of the ridge, which is the dark side.
        const float side = at.x - ridge;
        const float shade = Coverage(side * mountain.HalfWidth, std::max(canvas.Pixel, 0.02f));
        glm::vec3 lit = glm::mix(base, MountainLight, 0.42f);
        glm::vec3 dark = base * glm::mix(MountainShade, glm::vec3(1), 0.42f + 0.3f * Smooth(0.0f, 1.1f, side));
        const float snow =
            mountain.Snow * Smooth(-0.03f, 0.03f, at.y - 0.62f - SoftNoise({at.x * 5.0f, mountain.Seed}, 73) * 0.16f);
        lit = glm::mix(lit, Snow, snow * 0.9f);
        dark = glm::mix(dark, SnowShade, snow * 0.8f);
        glm::vec3 color = glm::mix(lit, dark, shade);
        // strokes that run down from the summit
        const float fan = side / (down + 0.12f) * 9 + SoftNoise({at.x * 4, at.y * 4 + mountain.Seed}, 74) * 0.9f;
        const float stroke = std::abs(fan - std::round(fan)) * (down + 0.12f) / 9 * mountain.HalfWidth;
        // Strokes are 0.014 units wide. Where a pixel is larger they grow paler instead of wider:
        // at 0.028 units per pixel they have half their strength.
        const float strokes = Coverage(0.007f - stroke, canvas.Pixel) * std::min(1.0f, 0.014f / canvas.Pixel) *
                              Smooth(0.0f, 0.12f, std::abs(side));
        color = glm::mix(color, MountainInk, strokes * (shade > 0.5f ? 0.28f : 0.1f) * (1 - 0.5f * snow));
        const float line = Coverage(0.02f - within, canvas.Pixel) * std::min(1.0f, 0.02f / canvas.Pixel + 0.3f);
        color = glm::mix(color, MountainInk, line * 0.5f);
        // The lowest part fades into the ground, with a ragged edge, so that no base line shows.
        const float foot = Smooth(0.0f, 0.3f, at.y * (1 + 0.5f * SoftNoise(point * 5.0f, 75)));
        canvas(x, y) = glm::mix(canvas(x, y), color, cover * foot);
      });
}

Mountains::Mountains(const Survey& survey) {
  const Field& ground = survey.Nature.Mountains;
  const glm::vec2 low = ground.PointAt(0, 0);
  const glm::vec2 high = ground.PointAt(ground.Columns() - 1, ground.Rows() - 1);
  const glm::ivec2 from(glm::floor(low / MountainSpacing));
  const glm::ivec2 to(glm::ceil(high / MountainSpacing));
  struct Place {
    glm::ivec2 Cell;
    glm::vec2 Foot;
    float Size;
  };
  std::vector<Place> places;
  for (int row = from.y; row <= to.y; ++row) {
    for (int column = from.x; column <= to.x; ++column) {
      const glm::ivec2 cell(column, row);
      const glm::vec2 foot = (glm::vec2(cell) + glm::vec2(RandomAt(cell, 81), RandomAt(cell, 82))) * MountainSpacing;
      const float massif = massifAt(survey, foot);
      if (massif < 0.1f) continue;
      // A massif of 0.5 and a random value of 0.5 give a size of 0.5 + 1.25 * 0.5 * 0.925, about
      // 1.08.
      places.push_back(
          {cell, foot,
           SmallestMountain + (LargestMountain - SmallestMountain) * massif * (0.7f + 0.45f * RandomAt(cell, 84))});
    }
  }
  // The highest mountains are placed first; lower ones fill the gaps.
  std::ranges::sort(places, std::greater(), &Place::Size);
  for (const Place& place : places) {
    // High mountains stand close together as ranges, low ones apart.
    const float apart = glm::mix(LowApart, HighApart, Smooth(SmallestMountain, LargestMountain, place.Size));
    const bool isFree = std::ranges::none_of(mountains, [&](const Mountain& other) {
      // North-south distances count 1.5 times, so mountains may stand closer behind each other
      // than side by side: a required distance of 1.5 units shrinks to 1 unit in that direction.
      return glm::length((place.Foot - other.Foot) * glm::vec2(1, 1.5f)) < (place.Size + other.Height) * apart;
    });
    // A mountain is drawn northwards from its foot, so land at the foot is not enough: the points
    // behind its middle and its top must also be at least 0.1 units inland.
    const bool hidesWater = survey.Coast.At(place.Foot + glm::vec2(0, place.Size * 0.6f)) < 0.1f ||
                            survey.Coast.At(place.Foot + glm::vec2(0, place.Size)) < 0.1f;
    if (!isFree || hidesWater) continue;
    const auto chance = [&](uint32_t seed) { return RandomAt(place.Cell, seed); };
    mountains.push_back({place.Foot, place.Size, place.Size * (0.7f + 0.2f * chance(85)), chance(86) * 0.5f - 0.3f,
                         Smooth(1.35f, 1.6f, place.Size), chance(87) * 30});
  }
  // Hide's binary search needs this order, as does the overlap of southern mountains over northern
  // ones.
  std::ranges::sort(mountains, std::greater(), [](const Mountain& mountain) { return mountain.Foot.y; });
}

bool Mountains::Hide(const glm::vec2& point) const {
  // Finds the first mountain whose foot is not north of the point; those before it rise away from
  // the point and cannot cover it. The walk then goes south until the feet are too far away.
  const auto first =
      std::ranges::lower_bound(mountains, point.y, std::greater(), [](const Mountain& each) { return each.Foot.y; });
  for (auto each = first; each != mountains.end() && each->Foot.y > point.y - LargestMountain; ++each) {
    const glm::vec2 at = (point - each->Foot) / glm::vec2(each->HalfWidth, each->Height);
    if (std::abs(at.x) < 1 && at.y < outlineAt(*each, at.x) + 0.02f) return true;
  }
  return false;
}

void Mountains::Paint(Canvas& canvas) const {
  // Must be copied before the first mountain is drawn, see paint.
  const Canvas ground = canvas;
  for (const Mountain& mountain : mountains) {
    if (mountain.Foot.y > canvas.High().y || mountain.Foot.y + LargestMountain * 1.2f < canvas.Low().y) continue;
    if (mountain.Foot.x + LargestMountain < canvas.Low().x || mountain.Foot.x - LargestMountain > canvas.High().x)
      continue;
    paint(canvas, ground, mountain);
  }
}

}  // namespace game
