#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "engine/graphics/Display.h"
#include "engine/scene/Scene.h"
#include "game/foundation/FreshSettings.h"
#include "game/windows/samples/Samples.h"

namespace engine {
class Window;
}

namespace game {

class GameModel;

/// Everything that can be seen alone, in the order of the paths.
std::vector<Sample> AllSamples();

/// For views that the game itself does not know. To be called before anybody asks for a view.
void AlsoShow(void (*addSamples)(Samples&));

/// One view in one state, in a scene of its own. The user's settings and saved games are out of its reach.
class ViewStage {
public:
  /// Without a window nothing is drawn. The scale is the user's setting: the larger, the smaller all texts.
  explicit ViewStage(const Sample& sample, Language language = Language::English, engine::Window* window = nullptr,
                     float scale = 1);
  ~ViewStage();

  /// Lets everything that moves arrive.
  void Settle();
  /// What is seen then, or in the middle of a motion. For a stage with a window.
  engine::Image Picture(bool settled = true);
  engine::Scene& Scene() { return scene; }
  /// None without a window.
  engine::Display* Display() { return display ? &*display : nullptr; }

private:
  engine::Node& addScreen();

  const FreshSettings settings;
  std::unique_ptr<GameModel> model;
  engine::Scene scene;
  engine::Window* const window;
  std::optional<engine::Display> display;
};

}  // namespace game
