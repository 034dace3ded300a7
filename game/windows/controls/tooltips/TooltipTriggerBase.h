#pragma once

#include "engine/interface/Element.h"
#include "engine/interface/Handlers.h"

namespace game {

/// Shows the tooltip of its element while the pointer rests there.
class TooltipTriggerBase : public engine::Element,
                           public engine::PointerEnterHandler,
                           public engine::PointerExitHandler,
                           public engine::PointerDownHandler,
                           public engine::PointerUpHandler {
public:
  /// The side of the element at which the tooltip stands.
  enum class Pivot : int32_t { Up, Right, Bottom, Left };
  Pivot TooltipPinnedPivot = Pivot::Up;
  /// How far the element rises under the pointer, in its own units. The tooltip stands that much higher.
  float Rise = 0;

  /// Shows the tooltip. Returns false if it is empty.
  virtual bool Show() = 0;
  void Dissmiss();  // Misspelt: Dismiss.

  void OnPointerEnter(engine::Pointer& pointer) override;
  void OnPointerExit(engine::Pointer& pointer) override;
  void OnPointerDown(engine::Pointer& pointer) override;
  void OnPointerUp(engine::Pointer& pointer) override;

  /// Where the tooltip stands: a pixel of the screen, and the point of the panel that is placed there, from 0 to 1.
  struct PositionParameters {
    glm::vec2 Position{0};
    glm::vec2 Pivot{0.5f};
  };
  virtual PositionParameters getPositionParameters() const;

protected:
  void OnCreated() override;
  void OnEnabled() override;
  void OnDisabled() override { Dissmiss(); }

private:
  bool pointerDown = false;
  int onExitFrameNumber = -2;
};

}  // namespace game
