#pragma once

#include <bitset>
#include <cstddef>

namespace engine {

/// The state of one device's keys or buttons in one frame. For a key that was pressed and released within the frame,
/// WentDown and WentUp are true and IsHeld is false.
template <size_t Count>
class Buttons {
public:
  bool IsHeld(size_t button) const { return button < Count && held[button]; }
  bool WentDown(size_t button) const { return button < Count && down[button]; }
  bool WentUp(size_t button) const { return button < Count && up[button]; }

  bool IsAnyHeld() const { return held.any(); }
  bool DidAnyGoDown() const { return down.any(); }
  bool DidAnyGoUp() const { return up.any(); }

  void BeginFrame() {
    down.reset();
    up.reset();
  }
  void Set(size_t button, bool isHeld) {
    if (button >= Count || held[button] == isHeld) return;
    held[button] = isHeld;
    (isHeld ? down : up)[button] = true;
  }

private:
  std::bitset<Count> held;
  std::bitset<Count> down;
  std::bitset<Count> up;
};

}  // namespace engine
