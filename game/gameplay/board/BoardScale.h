#pragma once

namespace game {

/// One board unit in units of the board's canvas, on which everything on the board is drawn.
constexpr float UnitsPerBoardUnit = 40;

/// The sort order of the board's canvas. It is drawn behind all other canvases.
constexpr int BoardSortOrder = -100;
/// The sort order of everything on the board that wooden pieces must not cover.
constexpr int BoardTopOrder = BoardSortOrder + 1;

}  // namespace game
