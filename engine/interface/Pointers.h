#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/events/Event.h"
#include "engine/input/InputEvent.h"
#include "engine/interface/Pointer.h"

namespace engine {

class Scene;

/// Calls the event handlers under mouse and fingers: scene.Service<Pointers>(). Overlay canvases are hit first. Below
/// them, whatever is nearest to the main camera is hit: an element of a canvas in the world, or a HitShape.
class Pointers {
public:
  explicit Pointers(Scene& scene);

  /// The mouse button or finger with this id; null while it isn't used.
  Pointer* Find(int id);
  /// What a press at this pixel would hit.
  Hit HitAt(const glm::vec2& pixel) const;

  /// How far a pressed pointer may move before it counts as a drag, in pixels.
  float DragThreshold = 10;

private:
  struct Entry {
    Pointer Data;
    bool IsHeld = false;
    /// Whether the pointer still exists: false for a finger that was lifted.
    bool IsPresent = true;
    /// The position that was passed to handlers last.
    glm::vec2 KnownPosition{0};
    /// The real time of the frame that answered the last press.
    double AnswerTime = -1;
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
