#include "game/windows/look/Line.h"

#include "game/windows/look/Look.h"

namespace game::look {

engine::Node& AddLine(engine::Node& parent, float height) {
  auto& line = AddSurface(parent, "Line", ColorExtender::ModifyAlpha(Ink, 0.15f));
  line.GetRectangle().SetAnchors({0, height}, {1, height});
  line.GetRectangle().SetSizeDelta({0, 1.3f});  // No thinner than a pixel on small screens.
  return line.GetNode();
}

}  // namespace game::look
