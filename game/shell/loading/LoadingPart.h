#pragma once

namespace game {

/// A part of a scene that is still being made when the scene is open already, such as the map of a board. The loading
/// screen stays until the part is finished.
struct LoadingPart {
  virtual ~LoadingPart() = default;
  /// Whether the part is still being made. Called after each frame, from the scene's first one on.
  virtual bool IsLoading() const = 0;
};

}  // namespace game
