#pragma once

#include <optional>
#include <vector>

#include "game/cartography/Field.h"
#include "game/rules/maps/BoardFile.h"

namespace game {

/// Knows the province of each point of a board. A point at sea belongs to the province of the nearest coast, so that
/// coasts aren't borders.
class Territories {
public:
  Territories() = default;
  /// Finds the provinces of a board. `coast` holds the distance of each point from the coast in board units, negative
  /// at sea.
  Territories(const BoardFile& board, const Field& coast);

  /// The greatest distance from a border that is computed, in board units.
  static constexpr float Reach = 1.2f;

  struct Place {
    /// The index of the province in the board's file; nullopt for land outside all provinces.
    std::optional<size_t> Province;
    /// The distances in board units from the border of the point's own province, and from the nearest border of any
    /// province.
    float Inside = 0;
    float Border = Reach;
  };

  /// The provinces in a part of the board, for faster queries there.
  class Part {
  public:
    Place At(const glm::vec2& point) const;

  private:
    friend Territories;
    const Territories* all = nullptr;
    std::vector<size_t> provinces;
  };
  Part Within(const glm::vec2& low, const glm::vec2& high) const;

  /// The corners of the bounding box of a province.
  const glm::vec2& LowOf(size_t province) const { return provinces.at(province).Low; }
  const glm::vec2& HighOf(size_t province) const { return provinces.at(province).High; }

private:
  struct Province {
    glm::vec2 Low{};
    glm::vec2 High{};
    /// The distance from the province's borders, negative outside.
    Field Inside;
  };

  std::vector<Province> provinces;
};

}  // namespace game
