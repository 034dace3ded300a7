#pragma once

namespace game {

class SelectableComponent;

/// Something that can lie over the windows and take their input: a pop-up, for example, or the loading screen. It
/// registers itself with PadlinkDozezInputManager::AddCover.
struct WindowCover {
  virtual ~WindowCover() = default;
  /// Whether the windows below have to ignore buttons now.
  virtual bool CoversWindows() const = 0;
  /// Closes the cover when Escape is pressed, instead of the window below. Returns false if the cover isn't open.
  virtual bool CloseByEscape() { return false; }
  /// Whether the selection can't be moved now.
  virtual bool StopsNavigation() const { return false; }
  /// Whether the selection stays in this cover although `wanted`, which is below, is to be selected. If so, the cover
  /// selects `wanted` when it closes. Null means that nothing is to be selected.
  virtual bool KeepsSelectionFrom(SelectableComponent* /*wanted*/) { return false; }
};

}  // namespace game
