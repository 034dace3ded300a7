/*
 * Keeps the colours in a constant table and finds a row by comparing its God field. Callers get a
 * pointer into that table, so it stays valid for the whole run and must not be freed.
 */
#include "game/catalogue/GodColors.h"

#include <algorithm>
#include <iterator>

namespace game {

namespace {

// Scales channels from 0..255 to 0..1, with full opacity: 51 becomes 0.2.
constexpr glm::vec4 bytes(float red, float green, float blue) {
  return {red / 255, green / 255, blue / 255, 1};
}

constexpr GodColors Gods[] = {
    {ScoringType::Vesta, bytes(227, 142, 217), bytes(149, 84, 135), bytes(149, 84, 135)},
    {ScoringType::Jupiter, bytes(128, 199, 244), bytes(97, 161, 196), bytes(85, 149, 206)},
    {ScoringType::Saturnus, bytes(228, 182, 72), bytes(225, 170, 70), bytes(255, 194, 61)},
    {ScoringType::Mercurius, bytes(204, 150, 110), bytes(154, 98, 50), bytes(188, 98, 0)},
    {ScoringType::Mars, bytes(249, 158, 96), bytes(255, 141, 82), bytes(245, 145, 102)},
    {ScoringType::Minerva, bytes(196, 191, 63), bytes(196, 191, 63), bytes(196, 191, 63)},
    {ScoringType::Venus, bytes(141, 195, 111), bytes(82, 120, 57), bytes(42, 164, 87)},
};

}  // namespace

const GodColors* GodColors::Find(ScoringType source) {
  const auto* found = std::ranges::find(Gods, source, &GodColors::God);
  return found == std::end(Gods) ? nullptr : found;
}

}  // namespace game
