#pragma once

#include <array>

#include "engine/interface/PictureView.h"
#include "engine/interface/ScrollView.h"

namespace game::look {

/// How far what lies at an edge is hard to read.
constexpr float FadeDepth = 40;

/// Stands on the opening of what is scrolled along one axis. At an end that lies beyond the opening, the content fades
/// into the sheet of parchment around it, so that nothing looks cut off.
class FadingEdges : public engine::Element {
public:
  engine::Ref<engine::ScrollView> View;
  engine::Axis Along = engine::Vertical;
  /// At the lower and the upper end of the axis.
  std::array<engine::Ref<engine::PictureView>, 2> Fades;

protected:
  void OnEnabled() override;

private:
  void show(const glm::vec2& position);
};

/// The content has to be there already: they lie over it. The opening may let so much be seen beyond its edges.
void AddFadingEdges(engine::Node& opening, engine::ScrollView& view, engine::Axis along, float overhang = 0);

}  // namespace game::look
