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

/// Registers samples, which the program `views` shows to developers: cards and their windows in real games.
void AddCardSamples(Samples& samples);

}  // namespace game
