#pragma once

#include <vector>

#include "engine/interface/PictureView.h"

namespace game {

/// A target on the screen to which the tutorial draws attention.
struct Spotlight {
  const engine::Node* Target = nullptr;
  /// Further nodes that the light encloses. For a row that begins with Target, the last one is enough.
  std::vector<const engine::Node*> Others = {};
  /// Whether an arrow points at the target. Otherwise a frame of light glows around it.
  bool IsArrow = false;

  friend bool operator==(const Spotlight&, const Spotlight&) = default;
};

std::vector<Spotlight> operator+(std::vector<Spotlight> left, const std::vector<Spotlight>& right);

/// Draws frames of light around targets anywhere in the scene, also on the board, and arrows that point at them. Show()
/// has to be called in every frame, because targets may move.
class Spotlights : public engine::Element {
public:
  void Show(const std::vector<Spotlight>& lights);
  /// The targets of the last call of Show().
  const std::vector<Spotlight>& Shown() const { return shown; }

private:
  size_t findSide(const Spotlight& arrow) const;

  std::vector<engine::Ref<engine::PictureView>> pictures;
  std::vector<Spotlight> shown;
  /// Of each shown light, the time in seconds at which it appeared, and the side of the target where its arrow stands.
  struct Appearance {
    double Time = 0;
    size_t Side = 0;
  };
  std::vector<Appearance> appearances;
};

}  // namespace game
