#pragma once

#include <vector>

#include "engine/interface/PictureView.h"

namespace game {

/// Something on the screen that the player has to look at or to press.
struct Spotlight {
  engine::Node* Target = nullptr;
  bool IsToPress = false;
  /// A node that covers the right side of the target, such as the next card of a hand. Null if there is none.
  engine::Node* Cover = nullptr;
  /// The node where the target is seen now, if it was raised from its place; otherwise null. A raised target gets no
  /// arrow, because there are texts above it.
  engine::Node* Raised = nullptr;
  /// Whether there are texts above and below the target, which an arrow would cover. Only a frame then shows what to
  /// press.
  bool IsAmongWords = false;
};

std::vector<Spotlight> operator+(std::vector<Spotlight> left, const std::vector<Spotlight>& right);

/// Draws frames of light around targets anywhere in the scene, also on the board, and an arrow beside each one that has
/// to be pressed. Show() has to be called in every frame, because targets may move.
class Spotlights : public engine::Element {
public:
  void Show(const std::vector<Spotlight>& lights);
  /// Whether a target was clicked in this frame.
  bool WereClicked();
  /// The middle of the visible part of a target, in pixels of the screen.
  glm::vec2 MiddleOf(const Spotlight& light) const;
  /// The targets of the last call of Show().
  const std::vector<Spotlight>& Shown() const { return shown; }

private:
  struct Frame {
    engine::Ref<engine::PictureView> Light;
    engine::Ref<engine::PictureView> Arrow;
  };

  Frame addFrame();
  void place(Frame& frame, const Spotlight& light) const;
  /// Swings between -1 and 1. The light's brightness and the arrow's place follow it.
  float swing() const;
  void placeArrow(engine::PictureView& arrow, const Spotlight& light, const engine::Rect& area) const;

  std::vector<Frame> frames;
  std::vector<Spotlight> shown;
  glm::vec2 pressed{0};
};

}  // namespace game
