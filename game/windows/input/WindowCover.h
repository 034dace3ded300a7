#pragma once

namespace game {

class SelectableComponent;

/// Something that can stand over the windows: a pop-up, the loading screen. It enters itself with
/// PadlinkDozezInputManager::AddCover.
struct WindowCover {
  virtual ~WindowCover() = default;
  /// The windows below leave the gamepad's buttons to it now.
  virtual bool CoversWindows() const = 0;
  /// Closes in the place of the window below when Escape is pressed there. False where it isn't open.
  virtual bool CloseByEscape() { return false; }
  /// Also the selection stays where it is.
  virtual bool StopsNavigation() const { return false; }
  /// Whether the selection stays here although something below wants it, which then gets it afterwards. The wanted one
  /// is null where nothing shall be selected.
  virtual bool KeepsSelectionFrom(SelectableComponent* /*wanted*/) { return false; }
};

}  // namespace game
