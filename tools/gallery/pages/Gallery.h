#pragma once

#include <string_view>

#include "engine/events/Event.h"
#include "engine/scene/Object.h"

namespace engine {
class CanvasScaler;
class Node;
class Scene;
}  // namespace engine

namespace gallery {

struct Page;

/// Shows one page at a time, and the tabs that lead to the others. The keys Page Up and Page Down turn the pages.
class Gallery {
public:
  explicit Gallery(engine::Scene& scene);

  /// False where there is no page of that name.
  bool Show(std::string_view name);
  /// Until what moves on the page is under way, always equally far: for pictures of it.
  void LetMove();

private:
  void buildFrame();
  void show(const Page& page);
  void turn(int step);
  void readKeys();
  void fitScreen();

  engine::Scene& scene;
  engine::Ref<engine::CanvasScaler> scaler;
  engine::Ref<engine::Node> tabs;
  /// Everything below the tabs.
  engine::Ref<engine::Node> body;
  engine::Ref<engine::Node> world;
  size_t shown = 0;
  engine::Subscription resizing;
  engine::Subscription keys;
};

}  // namespace gallery
