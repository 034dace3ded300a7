#pragma once

#include <glm/vec4.hpp>

#include "game/rules/model/ScoringType.h"

namespace game {

/// The colours of a god. Each of them suits the ground on which it lies.
struct GodColors {
  ScoringType God;
  /// Behind the god's name on a card.
  glm::vec4 OnCard;
  /// Behind the icon of a card in the summary of the card bank.
  glm::vec4 InCardsBank;
  /// Behind the god's points.
  glm::vec4 InScores;

  /// The colours of a source of points; null if it isn't a god.
  static const GodColors* Find(ScoringType source);
};

}  // namespace game
