#pragma once

#include <vector>

#include "engine/interface/Canvases.h"

namespace engine {

class DrawList;

/// Draws the contents of a canvas into the list of a frame.
class CanvasPainter {
public:
  CanvasPainter(const CanvasContent& content, DrawList& list);

  void Paint();

private:
  glm::mat4 placeOf(const Element& element) const;
  void leaveMasks(int inner);
  void enterMasks(int inner);

  const CanvasContent& content;
  DrawList& list;
  glm::mat4 fromWorld;
  /// Indices of the masks that are active now, the outermost first.
  std::vector<int> open;
};

}  // namespace engine
