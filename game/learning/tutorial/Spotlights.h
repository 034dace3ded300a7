#pragma once

#include <vector>

#include "engine/interface/PictureView.h"

namespace game {

/// Something on the screen that the player shall look at, or press.
struct Spotlight {
  engine::Node* Target = nullptr;
  bool IsToPress = false;
  /// Lies over its right side, as in a hand of cards.
  engine::Node* Cover = nullptr;
  /// What has left its place and is seen here now, with words above it.
  engine::Node* Raised = nullptr;
  /// An arrow would cover what stands above and below it: the light alone shows what to press.
  bool IsAmongWords = false;
};

std::vector<Spotlight> operator+(std::vector<Spotlight> left, const std::vector<Spotlight>& right);

/// Frames of light around things anywhere in the scene, also on the board. An arrow hops over what is to be pressed.
/// They follow what moves, so they are told anew in every frame.
class Spotlights : public engine::Element {
public:
  void Show(const std::vector<Spotlight>& lights);
  /// Whether the user has clicked on something that it points at, in this frame.
  bool WereClicked();
  /// The pixel in the middle of what is seen of it.
  glm::vec2 MiddleOf(const Spotlight& light) const;
  /// Those of this frame.
  const std::vector<Spotlight>& Shown() const { return shown; }

private:
  struct Frame {
    engine::Ref<engine::PictureView> Light;
    engine::Ref<engine::PictureView> Arrow;
  };

  Frame addFrame();
  void place(Frame& frame, const Spotlight& light) const;

  std::vector<Frame> frames;
  std::vector<Spotlight> shown;
  glm::vec2 pressed{0};
};

}  // namespace game
