#pragma once

#include <vector>

#include "engine/interface/Graphic.h"

namespace engine {

/// The caret of a text field and what is selected, in the space of its text.
class CaretView : public Graphic {
public:
  Rect Caret;
  bool ShowsCaret = false;
  glm::vec4 CaretColor{0.2f, 0.2f, 0.2f, 1};
  std::vector<Rect> Selection;
  /// The colour of the selection. The selection is drawn over the letters, so the colour has to be transparent.
  glm::vec4 SelectionColor{0.25f, 0.55f, 1, 0.35f};

  void Refresh() { markChanged(); }
  void Draw(DrawList& list, const glm::mat4& place, const glm::vec4& tint) override;
};

}  // namespace engine
