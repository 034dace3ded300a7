#pragma once

namespace game {

/// The number of canvas units in one board unit. Positions in the files of boards are in board units. Everything on the
/// board is drawn on its canvas, in canvas units.
constexpr float UnitsPerBoardUnit = 40;

/// The sort order of the board's canvas. It is drawn behind all other canvases.
constexpr int BoardSortOrder = -100;
/// The sort order of everything on the board that wooden pieces must not cover.
constexpr int BoardTopOrder = BoardSortOrder + 1;

}  // namespace game
