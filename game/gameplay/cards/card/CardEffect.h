#pragma once

#include <glm/vec4.hpp>

#include "game/rules/model/CardTypes.h"

namespace engine {
class Node;
}

namespace game {

constexpr float EffectHeight = 40;

/// The background colour of a personality's name and effect: parchment, tinted with the colour of its badge.
glm::vec4 HeadColorOf(PersonalityType personality);
/// Adds the icons that tell what a personality does. "/" separates actions of which the player chooses one.
void AddCardEffect(engine::Node& header, PersonalityType personality);
/// Scales the icons of a header so that they fit into this height and into the width of the card's visible part.
void FitCardEffect(const engine::Node& header, float width, float height);

}  // namespace game
