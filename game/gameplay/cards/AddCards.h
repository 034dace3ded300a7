#pragma once

namespace engine {
class Node;
class Templates;
}  // namespace engine

namespace game {

class Samples;

/// Puts the player's hand and the windows of cards, goods and forum tiles on the screen of a game.
void AddCards(engine::Node& parent);

/// The small pictures within the texts of cards.
void AddCardTemplates(engine::Templates& templates);

/// Cards and their windows in some moments of real games, for a look at them alone.
void AddCardSamples(Samples& samples);

}  // namespace game
