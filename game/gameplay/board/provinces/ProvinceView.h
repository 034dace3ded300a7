#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Routine.h"
#include "game/gameplay/controller/board/IProvinceView.h"
#include "game/rules/maps/BoardFile.h"
#include "game/rules/model/Entity.h"
#include "game/windows/controls/effects/GraphicFader.h"

namespace game {

class PaintedBoard;

/// The land of a province. It is highlighted while the player can choose the province, and glows while it is chosen or
/// under the pointer.
class ProvinceView : public engine::Component, public IProvinceView {
public:
  game::Entity Province;
  BoardOutlines Area;
  engine::Ref<GraphicFader> Light;
  engine::Ref<GraphicFader> SelectGlow;

  /// Whether the province ignores the gamepad's cursor.
  bool IgnoresHover() const { return ignoresHover; }

  void FadeIn(ProvinceOffer offer) override;
  void FadeOut() override { Light->Hide(); }
  void FadeInSelectAnimate() override;
  void FadeInSelectHover() override;
  void FadeOutSelect() override;
  void SetIgnoreHoverTrigger(bool ignore) override { ignoresHover = ignore; }
  std::vector<glm::vec3> Bounds() const override;

private:
  engine::Routine pulse();

  bool ignoresHover = true;
  engine::RoutineHandle pulsing;
};

/// Adds the land of a province with its highlights to the node `lights`. `index` is the index of the province in the
/// board's file.
ProvinceView& AddProvinceView(engine::Node& lights, PaintedBoard& map, size_t index, const BoardProvince& province,
                              Entity entity);

}  // namespace game
