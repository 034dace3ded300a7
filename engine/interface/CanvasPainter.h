#pragma once

#include <vector>

#include "engine/interface/Canvases.h"

namespace engine {

class DrawList;

/// Puts what a canvas shows on the list of a frame.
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
  /// Places of the masks that hold now, the outermost first.
  std::vector<int> open;
};

}  // namespace engine
