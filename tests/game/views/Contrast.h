#pragma once

#include <string>
#include <vector>

namespace engine {
class Scene;
class Window;
}  // namespace engine

namespace game {

/// Texts of windows and panels that are hard to read: as the view is, with the pointer on all controls, and with none
/// that can be used. The window is so large that letters are filled with their colour.
std::vector<std::string> PaleTexts(engine::Scene& scene, engine::Window& window);

}  // namespace game
