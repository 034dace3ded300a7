#pragma once

namespace game {

/// What lies on the board stands on a canvas that is so much finer than the board's own units.
constexpr float UnitsPerBoardUnit = 40;

}  // namespace game
