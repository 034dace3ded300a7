#pragma once

namespace game {

/// Units of the board's canvas for one board unit. Everything on the board is drawn on this canvas.
constexpr float UnitsPerBoardUnit = 40;

/// Sort order of the board's canvas: behind everything else.
constexpr int BoardSortOrder = -100;
/// Sort order of everything on the board that wooden pieces must not cover.
constexpr int BoardTopOrder = BoardSortOrder + 1;

}  // namespace game
