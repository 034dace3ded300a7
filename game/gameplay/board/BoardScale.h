#pragma once

namespace game {

/// What lies on the board stands on a canvas that is so much finer than the board's own units.
constexpr float UnitsPerBoardUnit = 40;

/// The board lies behind everything else. What shall cover it has a higher order.
constexpr int BoardSortOrder = -100;
/// Of what wooden pieces must not hide.
constexpr int BoardTopOrder = BoardSortOrder + 1;

}  // namespace game
