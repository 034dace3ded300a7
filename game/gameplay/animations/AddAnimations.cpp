/*
 * Puts the AnimationsManager on a child node of its own, named "Animations".
 */
#include "game/gameplay/animations/AddAnimations.h"

#include "engine/scene/Node.h"
#include "game/gameplay/animations/AnimationsManager.h"

namespace game {

void AddAnimations(engine::Node& parent) {
  parent.AddChild("Animations").Add<AnimationsManager>();
}

}  // namespace game
