#pragma once

namespace game {

/// The number of units of the board's canvas in one board unit. Board units are those of the positions in a board's
/// file; everything on the board is drawn on the canvas.
constexpr float UnitsPerBoardUnit = 40;

/// The sort order of the board's canvas. It is drawn behind all other canvases.
constexpr int BoardSortOrder = -100;
/// The sort order of everything on the board that wooden pieces must not cover.
constexpr int BoardTopOrder = BoardSortOrder + 1;

}  // namespace game
