#pragma once

namespace engine {
class Node;
class Templates;
}  // namespace engine

namespace game {

class Samples;

/// Adds the player's hand and the windows with cards to the screen of a game.
void AddCards(engine::Node& parent);

/// Registers the small pictures that texts about cards contain.
void AddCardTemplates(engine::Templates& templates);

/// Registers states of cards and their windows in a real game, which the program `views` shows to developers.
void AddCardSamples(Samples& samples);

}  // namespace game
