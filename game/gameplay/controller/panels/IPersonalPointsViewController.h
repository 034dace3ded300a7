#pragma once

namespace game {

/// What the viewing player would score now.
class IPersonalPointsViewController {
public:
  virtual ~IPersonalPointsViewController() = default;

  /// The tutorial draws the eyes there.
  virtual void SetTutorialGlow(bool /*enable*/) {}
};

}  // namespace game
