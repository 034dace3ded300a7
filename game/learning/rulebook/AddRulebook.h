#pragma once

namespace engine {
class Node;
class Templates;
}  // namespace engine

namespace game {

class Samples;

/// Gives the menus their rulebook.
void AddRulebook(engine::Templates& templates);

/// The window that explains what is special in a game before it begins.
void AddHintRulesWindow(engine::Node& screen);

void AddRulebookSamples(Samples& samples);

}  // namespace game
