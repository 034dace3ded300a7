#pragma once

#include <array>

#include "engine/interface/PictureView.h"
#include "engine/interface/ScrollView.h"

namespace game::look {

/// The length of a fade along its axis, in units of the canvas.
constexpr float FadeDepth = 40;

/// Stands on the viewport of a scroll view that scrolls along one axis. At an end where more follows, the content fades
/// into the sheet of parchment around it, so that nothing looks cut off. If the content consists of sheets, it fades
/// into the one at this end.
class FadingEdges : public engine::Element {
public:
  engine::Ref<engine::ScrollView> View;
  engine::Axis Along = engine::Vertical;
  /// The fades at the lower and the upper end of the axis.
  std::array<engine::Ref<engine::PictureView>, 2> Fades;

protected:
  void OnEnabled() override;

private:
  void show(const glm::vec2& position);
};

/// Adds the fades to a viewport. They lie over the content, which must have been added before. `overhang` is how far
/// contents are seen beyond the edges of the scroll view.
FadingEdges& AddFadingEdges(engine::Node& viewport, engine::ScrollView& view, engine::Axis along, float overhang = 0);

}  // namespace game::look
