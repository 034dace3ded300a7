#include "game/cartography/Survey.h"

#include <cmath>
#include <glm/geometric.hpp>
#include <iterator>
#include <map>
#include <string>

#include "game/cartography/Canvas.h"
#include "game/cartography/Distances.h"
#include "game/cartography/Noise.h"
#include "game/catalogue/boards/BoardCurve.h"
#include "game/foundation/EnumNames.h"
#include "game/foundation/Enums.h"

namespace game {
namespace {

constexpr float CoastSpacing = 1.0f / 14;
constexpr float CoastReach = 3;
constexpr float BankSpacing = 1.0f / 8;
constexpr float BankReach = 0.5f;
constexpr float CalmSpacing = 0.25f;
constexpr float CalmReach = 0.7f;
/// The width of a letter in the names of cities, in board units.
constexpr float LetterWidth = 0.5f;
constexpr float ReliefSpacing = 0.1f;

constexpr float StraitHalfWidth = 0.2f;
constexpr float WaterwayHalfWidth = 0.2f;
constexpr float WaterwayReach = 1.4f;
constexpr float SeaLaneHalfWidth = 0.45f;

/// The courses of the lines on which colonists move, from place to place. `onlyRivers` leaves out lines that aren't
/// drawn as rivers.
std::vector<std::vector<glm::vec2>> waysOf(const BoardFile& board, bool onlyRivers) {
  std::map<std::string, glm::vec2> places;
  for (const BoardCity* city : board.Cities()) places[city->Name] = city->At;
  for (const BoardTradingPost& post : board.Posts) places[post.Name] = post.At;
  std::vector<std::vector<glm::vec2>> beds;
  for (const BoardLine* line : board.Lines()) {
    if (onlyRivers && line->Draw != PathType::River) continue;
    std::vector<glm::vec2> bed = EvenlySpacedPoints(line->Points, 0.3f);
    bed.insert(bed.begin(), places.at(line->Start));
    bed.push_back(places.at(line->End));
    beds.push_back(std::move(bed));
  }
  return beds;
}

/// Lets the sea reach all lines of ships. Where the map was stretched, some of them lead over a cape or into a city
/// that lies inland. `coast` holds the distance of each point from the coast, negative at sea.
void floodSeaLanes(Field& coast, const BoardFile& board) {
  for (const BoardLine* line : board.Lines()) {
    if (line->Draw != PathType::Sea) continue;
    const auto lane = EvenlySpacedPoints(line->Points, 0.2f);
    for (const glm::vec2& point : lane) {
      // The lane ends beside its cities, so that small islands aren't washed away.
      const float gap = std::min(glm::distance(point, lane.front()), glm::distance(point, lane.back()));
      if (gap < SeaLaneHalfWidth || coast.At(point) < -SeaLaneHalfWidth) continue;
      AddBed(coast, std::array{point, point}, SeaLaneHalfWidth, 1, 0.15f);
    }
  }
}

/// A river, or a part of it between places where it comes near a waterway (a river that is one of the board's lines).
struct RiverPiece {
  Water Course;
  bool StartsAtWaterway = false;
  bool EndsAtWaterway = false;
};

/// Cuts a river wherever it comes near a waterway. `beds` are the points of all waterways; the pieces end and start at
/// the nearest of these points.
std::vector<RiverPiece> cutAtWaterways(const Water& river, const std::vector<glm::vec2>& beds) {
  std::vector<RiverPiece> pieces = {{.Course = {river.Width, {}}}};
  for (const glm::vec2& point : river.Points) {
    const auto distance = [&](const glm::vec2& bed) { return glm::distance(point, bed); };
    const glm::vec2 nearest = *std::ranges::min_element(beds, {}, distance);
    RiverPiece& piece = pieces.back();
    if (distance(nearest) > WaterwayReach) {
      piece.Course.Points.push_back(point);
    } else {
      piece.Course.Points.push_back(nearest);
      piece.EndsAtWaterway = true;
      pieces.push_back({.Course = {river.Width, {nearest}}, .StartsAtWaterway = true});
    }
  }
  return pieces;
}

/// Returns the parts of the rivers that don't belong to a waterway, which is a river that the game draws itself. A
/// piece between two points of a waterway is left out, because it is a bend of the same river.
std::vector<Water> tributariesOf(const std::vector<std::vector<glm::vec2>>& waterways,
                                 const std::vector<Water>& rivers) {
  std::vector<glm::vec2> beds;
  for (const auto& bed : waterways) std::ranges::copy(bed, std::back_inserter(beds));
  if (beds.empty()) return rivers;
  std::vector<Water> tributaries;
  for (const Water& river : rivers) {
    for (const RiverPiece& piece : cutAtWaterways(river, beds)) {
      const bool isBend = piece.StartsAtWaterway && piece.EndsAtWaterway;
      if (!isBend && piece.Course.Points.size() > 1) tributaries.push_back(piece.Course);
    }
  }
  return tributaries;
}

Field calmOf(const BoardFile& board, const glm::vec2& corner) {
  Field field(corner, -corner, CalmSpacing, CalmReach);
  const auto keep = [&](const glm::vec2& point, float radius) {
    AddBed(field, std::array{point, point}, radius, CalmReach);
  };
  for (const BoardCity* city : board.Cities()) {
    keep(city->At, 1);
    const glm::vec2 name = city->At - glm::vec2(0, 1.5f);
    const glm::vec2 half(LetterWidth / 2 * static_cast<float>(city->Name.size()), 0);
    AddBed(field, std::array{name - half, name + half}, 0.6f, CalmReach);
  }
  for (const BoardSeaStart& place : board.SeaStarts) keep(place.At, 1);
  for (const BoardTradingPost& post : board.Posts) keep(post.At, 1.1f);
  for (const BoardProvince& province : board.Provinces) keep(province.Header, 1);
  if (board.BonusCoins) keep(*board.BonusCoins, 1);
  for (const BoardLine* line : board.Lines()) AddBed(field, EvenlySpacedPoints(line->Points, 0.5f), 0.15f, CalmReach);
  field.Change([](const glm::vec2&, float distance) { return 1 - Smooth(0, CalmReach, distance); });
  return field;
}

/// The height of the ground at a point, for the relief.
float heightAt(const Survey& survey, const glm::vec2& point) {
  const float massif = survey.Nature.Mountains.SmoothAt(point) * Smooth(0.1f, 0.9f, survey.Coast.At(point));
  if (massif < 0.05f) return 0;
  const glm::vec2 bent = point + glm::vec2(Noise(point * 0.9f, 1), Noise(point * 0.9f, 2)) * 0.35f;
  float height = 0;
  float weight = 1;
  for (int octave = 0; octave < 3; ++octave) {
    const float scale = std::exp2(static_cast<float>(octave));
    const float ridge = std::max(0.0f, 1 - 1.6f * std::abs(Noise(bent * 0.7f * scale, 10 + octave)));
    height += ridge * ridge * weight / scale;
    weight = ridge;
  }
  return height * Smooth(0.08f, 0.9f, massif) * (1 - 0.9f * survey.Calm.SmoothAt(point));
}

/// The brightness of the ground in light from the north-west, relative to flat land.
Field reliefOf(const Survey& survey, const glm::vec2& corner) {
  Field heights(corner, -corner, ReliefSpacing);
  heights.Change([&](const glm::vec2& point, float) { return heightAt(survey, point); });
  const glm::vec3 sun = glm::normalize(glm::vec3(-0.7f, 0.5f, 0.8f));
  Field light(corner, -corner, ReliefSpacing);
  for (int row = 1; row + 1 < heights.Rows(); ++row) {
    for (int column = 1; column + 1 < heights.Columns(); ++column) {
      const glm::vec2 slope(heights(column + 1, row) - heights(column - 1, row),
                            heights(column, row + 1) - heights(column, row - 1));
      const glm::vec3 normal = glm::normalize(glm::vec3(-slope * (0.28f / ReliefSpacing), 1));
      light(column, row) = glm::dot(normal, sun) - sun.z;
    }
  }
  return light;
}

}  // namespace

Survey::Survey(const BoardFile& board) : Survey(board, ReadLandscape(NameOf(board.Map), MapSizeOf(board.Size))) {}

Survey::Survey(const BoardFile& board, Landscape nature)
    : MapSize(MapSizeOf(board.Size)), Nature(std::move(nature)), Light(ClimateOf(board.Map)) {
  const glm::vec2 corner = -MapSize * 0.5f - Nature.Margin;
  const auto waterways = waysOf(board, true);
  Nature.Rivers = tributariesOf(waterways, Nature.Rivers);

  Coast = DistancesWithin(Nature.Coast, Field(corner, -corner, CoastSpacing), CoastReach);
  for (const auto& strait : Nature.Straits) AddBed(Coast, strait, StraitHalfWidth, CoastReach);
  for (const auto& bed : waterways) AddBed(Coast, bed, WaterwayHalfWidth, 1);
  floodSeaLanes(Coast, board);
  for (const Water& lake : Nature.Lakes) AddBed(Coast, lake.Points, lake.Width / 2, 1, lake.Width * 0.3f);
  Banks = Field(corner, -corner, BankSpacing, BankReach);
  for (const Water& river : Nature.Rivers) AddBed(Banks, river.Points, 0, BankReach);
  Ways = Field(corner, -corner, BankSpacing, BankReach);
  for (const auto& way : waysOf(board, false)) AddBed(Ways, way, 0, BankReach);
  Calm = calmOf(board, corner);
  Relief = reliefOf(*this, corner);
  Lands = Territories(board, Coast);
  for (const BoardProvince& province : board.Provinces) Colors.push_back(ColorOf(province.Colors[0]));
}

glm::vec2 DrawnAt(const glm::vec2& point, float pixel) {
  glm::vec2 off = SoftNoises(point * 1.9f, 3) + SoftNoises(point * 4.7f, 5) * 0.55f;
  if (pixel < 0.05f) off += SoftNoises(point * 12.1f, 7) * 0.28f;
  return point + off * 0.055f;
}

}  // namespace game
