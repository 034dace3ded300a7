#include "engine/graphics/Stage.h"

#include "engine/graphics/Pictures.h"
#include "engine/graphics/Screen.h"
#include "engine/scene/Scene.h"

namespace engine {

Stage::Stage(Scene& scene) : scene(scene), list(scene.Service<Pictures>()), shown(&list.Finish()) {}

bool Stage::Collect() {
  const glm::vec2 screen = scene.Service<Screen>().Size();
  if (seenRevision == scene.Revision() && seenScreen == screen) return false;
  seenRevision = scene.Revision();
  seenScreen = screen;
  list.Begin(screen);
  Collecting(list);
  shown = &list.Finish();
  // Movements outside of the screen, or of fully transparent objects, need no new frame.
  return !list.IsRepeated();
}

}  // namespace engine
