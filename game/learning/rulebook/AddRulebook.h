#pragma once

namespace engine {
class Node;
class Templates;
}  // namespace engine

namespace game {

class Samples;

/// Adds the template of the rulebook's windows, which the menus build.
void AddRulebook(engine::Templates& templates);

/// Adds the window that explains the special rules of a game before it begins.
void AddHintRulesWindow(engine::Node& screen);

void AddRulebookSamples(Samples& samples);

}  // namespace game
