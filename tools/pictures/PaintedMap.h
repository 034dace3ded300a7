#pragma once

#include <cairo.h>

#include "game/cartography/MapPainter.h"

/// Paints parts of a board into pictures.
class PaintedMap {
public:
  explicit PaintedMap(const game::BoardFile& board) : PaintedMap(board, game::Survey(board)) {}
  PaintedMap(const game::BoardFile& board, game::Survey survey);
  PaintedMap(const PaintedMap&) = delete;
  PaintedMap& operator=(const PaintedMap&) = delete;

  const game::BoardFile& Board() const { return board; }

  /// Fills a picture of `size` pixels with the part of the board that is `extent` large around `middle`. Afterwards the
  /// pen uses board units, with y downwards.
  void Paint(cairo_t* pen, const glm::ivec2& size, const glm::dvec2& extent,
             game::MapPainter::Look look = game::MapPainter::Look::Antique, const glm::vec2& middle = {}) const;

private:
  game::BoardFile board;
  game::Survey survey;
  game::MapPainter antique;
  game::MapPainter strategic;
};
