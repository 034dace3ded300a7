#pragma once

#include <string>
#include <vector>

namespace engine {
class Scene;
class Window;
}  // namespace engine

namespace game {

/// Finds texts that are hard to read, in three states: as the view is, with the pointer on all controls, and with all
/// controls disabled. The window must be large, so that letters have pixels in their full colour.
std::vector<std::string> PaleTexts(engine::Scene& scene, engine::Window& window);

}  // namespace game
