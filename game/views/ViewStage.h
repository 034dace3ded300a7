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

/// The samples of all views that can be shown alone, sorted by path.
std::vector<Sample> AllSamples();

/// Registers samples of views that the game itself doesn't contain. To be called before AllSamples.
void RegisterSamples(void (*addSamples)(Samples&));

/// Shows one view in one state, in a scene of its own. The user's settings and saved games aren't used or changed.
class ViewStage {
public:
  /// Builds the scene that shows the view. Without a window nothing is drawn. `scale` is the user's setting for the
  /// size of the interface: a larger value makes all texts smaller.
  explicit ViewStage(const Sample& sample, Language language = Language::English, engine::Window* window = nullptr,
                     float scale = 1);
  ~ViewStage();

  /// Runs the scene until all animations have ended.
  void Settle();
  /// A picture of the view, after all animations have ended or as it is now. Needs a window.
  engine::Image Picture(bool settled = true);
  engine::Scene& Scene() { return scene; }
  /// The display that draws the scene. Null without a window.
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
