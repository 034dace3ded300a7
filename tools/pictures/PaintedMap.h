#pragma once

#include <cairo.h>

#include "game/cartography/MapPainter.h"

/// A board that pictures show parts of.
class PaintedMap {
public:
  explicit PaintedMap(const game::BoardFile& board) : PaintedMap(board, game::Survey(board)) {}
  PaintedMap(const game::BoardFile& board, game::Survey survey);
  PaintedMap(const PaintedMap&) = delete;
  PaintedMap& operator=(const PaintedMap&) = delete;

  const game::BoardFile& Board() const { return board; }

  /// Fills a picture with as much of the board as `extent` around a place, and leaves the pen in board units, y
  /// downwards.
  void Paint(cairo_t* pen, const glm::ivec2& size, const glm::dvec2& extent,
             game::MapPainter::Look look = game::MapPainter::Look::Antique, const glm::vec2& middle = {}) const;

private:
  game::BoardFile board;
  game::Survey survey;
  game::MapPainter antique;
  game::MapPainter strategic;
};
