#pragma once

#include <optional>
#include <vector>

#include "game/cartography/Field.h"
#include "game/rules/maps/BoardFile.h"

namespace game {

/// Whose land each point of a board is. At sea it is that of the nearest coast, so that coasts are no borders.
class Territories {
public:
  Territories() = default;
  /// `coast` tells how far points lie within land.
  Territories(const BoardFile& board, const Field& coast);

  /// How far a border is felt, in board units.
  static constexpr float Reach = 1.2f;

  struct Place {
    /// As counted in the file of the board; nobody's land has none.
    std::optional<size_t> Province;
    /// How far its province goes on around it, and how far the nearest border of any is.
    float Inside = 0;
    float Border = Reach;
  };

  /// The provinces that a part of the board touches.
  class Part {
  public:
    Place At(const glm::vec2& point) const;

  private:
    friend Territories;
    const Territories* all = nullptr;
    std::vector<size_t> provinces;
  };
  Part Within(const glm::vec2& low, const glm::vec2& high) const;

  /// The corners of the area around a province.
  const glm::vec2& LowOf(size_t province) const { return provinces.at(province).Low; }
  const glm::vec2& HighOf(size_t province) const { return provinces.at(province).High; }

private:
  struct Province {
    glm::vec2 Low{};
    glm::vec2 High{};
    /// From its borders, negative outside.
    Field Inside;
  };

  std::vector<Province> provinces;
};

}  // namespace game
