#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/events/Event.h"
#include "engine/input/InputEvent.h"
#include "engine/interface/Pointer.h"

namespace engine {

class Scene;

/// Turns mouse and fingers into calls of the handlers under them: scene.Service<Pointers>(). Overlays come
/// first; below them, what is nearest to the main camera: an element of a canvas in the world, or a shape before it.
class Pointers {
public:
  explicit Pointers(Scene& scene);

  /// The mouse button or finger of that id, none while it is not used.
  Pointer* Find(int id);
  /// What a press at that place would meet.
  Hit HitAt(const glm::vec2& pixel) const;

  /// Pixels that a press may move without being a drag.
  float DragThreshold = 10;

private:
  struct Entry {
    Pointer Data;
    bool IsHeld = false;
    /// A finger that is lifted is nowhere.
    bool IsPresent = true;
    /// Where it was when the handlers heard of it last.
    glm::vec2 KnownPosition{0};
    double PressTime = -1;
    Ref<Node> LastPressed;
  };

  Entry& get(int id);
  void aimFinger(Pointer& finger) const;
  void runFrame();
  void take(const PointerEvent& event);
  void moveAll();
  void move(Entry& entry);
  void press(Entry& entry);
  void release(Entry& entry);
  void hover(Pointer& pointer, Node* target);
  void drag(Entry& entry);

  Scene& scene;
  std::vector<std::unique_ptr<Entry>> entries;
  uint64_t seenRevision = 0;
  bool showsCursor = true;
  Subscription frames;
};

}  // namespace engine
